// The settings screen, in the main menu and in the game: sound, look, language and graphics.
//
// Every value is in the save hub. The screen shows it when opened, writes each change at once and saves when
// it closes; LoadSetting applies all of them at the start. The graphics half is in GraphicsSettings.cpp.
#pragma once

#include "core/SceneInstance.h"
#include "core/language/Language.h"
#include "engine/render/Palette.h"
#include "ui/IUIScreen.h"

namespace engine {
class Button;
class Graphic;
class Slider;
}  // namespace engine
class AnimationOpenClose;
class OpenClosePopUp;
class RebindSaveLoad;
class UISelectionOption;
class UISelectionSwitch;

/// What a graphics preset has of its own.
struct QualityPreset {
    RECORD(QualityPreset);
    float shadowDistance = 40;  ///< metres
};

class SettingsScript : public SceneInstance<SettingsScript>, public IUIScreen {
    COMPONENT(SettingsScript, SceneInstance);

  public:
    /// A preference, set once this device has its first settings.
    static constexpr const char* kSettingData = "SettingData";

    // --- the parts of the screen
    std::vector<Ref<AnimationOpenClose>> anims;
    Ref<Slider> bgmSlider, sfxSlider, sensSlider, renderScaleSlider;
    float bgmBtnChange = 0.5f, sfxBtnChange = 0.5f, sensBtnChange = 0.5f, renderScaleBtnChange = 0.5f;  ///< per press
    std::vector<Ref<Object>> _objectDeactive;  ///< hidden in a game while the screen is open
    Ref<UISelectionOption> languageOption, graphicQualityOption, textureQualityOption, fpsLimitOption,
        antialiasingOption, shadowOption, viewDistanceOption, npcComplexityOption, windowedOption, resolutionOption;
    Ref<UISelectionSwitch> lightingSwitch, effectSwitch, vsyncSwitch;
    QualityPreset highGraphicQualityMobile, medGraphicQualityMobile;
    float camFarClipHighMobile = 250, camFarClipLowMobile = 150, camFarClipSuperLowMobile = 90;  ///< metres
    Paint selectColor, deselectColor;  ///< of the tab buttons
    std::vector<Ref<Object>> selectionPanels;
    std::vector<Ref<Button>> selectionButton;
    std::vector<Ref<Graphic>> selectionButtonImage;
    float bgmDefault = 0.5f, sfxDefault = 0.5f, sensitiyDefault = 0.5f;  ///< at the first start on a device
    Language languageDefault = Language::English;
    int graphicQualityDefault = 0;  ///< devices with little memory begin with 0 all the same
    Ref<RebindSaveLoad> rebindSaveLoadScript;
    Ref<Object> customizeControlBtn;  ///< not in the main menu
    std::string mainMenuScene;
    Ref<OpenClosePopUp> npcComplexityPopup;

    Event<> OnViewDistanceChanged;
    Event<Language> OnLanguageChanged;  ///< picked by the player
    Event<> OnSettingsChanged;          ///< the screen closed

    // --- the screen
    void OpenMenu() override;
    void CloseMenu() override;
    virtual void CloseUI();
    /// Applies every saved setting.
    void LoadSetting();
    /// What a new player begins with.
    void ResetData();
    void SelectSettingPanel(int index);
    void OnClickOpenCustomizeControlBtn();

    // --- sound, look, language
    void SetBGMVol(float value);
    void SetSFXVol(float value);
    void SetSens(float value);
    void ChangeBGMVol(bool isAdd);
    void ChangeSFXVol(bool isAdd);
    void ChangeSens(bool isAdd);
    void LanguageOptionChanged(int selected, bool isSetByPlayer);
    void LanguageDropDownChanged(int selected) { LanguageOptionChanged(selected, true); }
    void SetManualNPCComplexity(int value, bool isSetByPlayer);

    // --- graphics: presets 0 low, 1 medium, 2 high; 3 is the player's own choice
    void SetGraphicsQuality(int graphicSettings, bool isSetByPlayer);
    void SetAllSetting(int graphicQuality);
    void SetCostomSetting(bool costum);
    // Of the rows: a change by the player leaves the preset.
    void SetManualTextureQuality(int value, bool isSetByPlayer);
    void SetManualAntialiasing(int value, bool isSetByPlayer);
    void SetManualLighting(int value, bool isSetByPlayer);
    void SetManualPostProcess(int value, bool isSetByPlayer);
    void SetManualShadowQuality(int value, bool isSetByPlayer);
    void SetManualViewDistance(int value, bool isSetByPlayer);
    void SetTextureQuality(int value);
    void SetAntialiasing(int value);
    void SetLighting(int value);
    void SetPostProcess(int value);
    void SetShadowQuality(int value);
    void SetViewDistance(int value);
    void SetRenderScale(float value);
    void SetRenderScaleCustom(float value);  ///< the slider, moved by the player
    void ChangeRenderScale(bool isAdd);
    void SetFPSLimit(int val, bool isSetByPlayer);
    // The window, on devices where games have one. It is remembered by the machine, not by the save.
    void SetVSync(int val, bool isSetByPlayer);
    void SetWindowed(int value, bool isSetByPlayer);  ///< 0: fills the screen
    void SetResolution(int value, bool isSetByPlayer);
    /// For the view distance 0 near, 1 medium, 2 far; none for others.
    std::optional<float> FarClip(int viewDistance) const;

  protected:
    void OnStarted() override;

  private:
    using RowListener = void (SettingsScript::*)(int, bool);
    void SetSettingsDisplay();
    void ChangeLanguage(Language);
    /// Gives a row its entries: keys of texts, or plain texts that are no keys.
    void SetupRow(const Ref<UISelectionOption>& row, const std::vector<std::string>& entries, int selected,
                  RowListener listener);
    void SetupRows();
    void SetupWindowRows();
    void ManualChange(bool isSetByPlayer);

    bool hasChangedNPCComplexity = false;  ///< the notice was shown during this opening
    bool isCostum = false;                 ///< no preset
};
