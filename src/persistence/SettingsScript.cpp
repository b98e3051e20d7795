/*
 * Shows the settings held by the OfflineDataManager and writes each change back to it.
 * SetSettingsDisplay fills the controls, and SetupRows ties each row to the method that takes the
 * player's pick; LoadSetting goes further and applies the stored values. Closing the screen saves,
 * either everything through SaveAllData or, when progress isn't kept, just the settings through
 * SaveSettingsAlone. The hub must therefore exist before the screen is opened or loaded.
 */
#include "persistence/SettingsScript.h"

#include <algorithm>

#include "core/animation/AnimationOpenClose.h"
#include "core/language/LanguageLibraryManager.h"
#include "engine/Preferences.h"
#include "engine/ui/Button.h"
#include "engine/ui/Slider.h"
#include "game/AtlasPerPerangkat.h"
#include "game/Rehearsal.h"
#include "persistence/LocalSaveFile.h"
#include "persistence/OfflineDataManager.h"
#include "player/PlayerScript.h"
#include "player/controller/RebindSaveLoad.h"
#include "ui/GameUIScreensManager.h"
#include "ui/OpenClosePopUp.h"
#include "ui/UISelectionOption.h"
#include "ui/UISelectionSwitch.h"

DESCRIBE(QualityPreset) {
    FIELDS(shadowDistance);
}
DESCRIBE(SettingsScript) {
    FIELDS(anims, bgmSlider, sfxSlider, sensSlider, renderScaleSlider, bgmBtnChange, sfxBtnChange, sensBtnChange,
           renderScaleBtnChange, _objectDeactive, languageOption, graphicQualityOption, textureQualityOption,
           fpsLimitOption, antialiasingOption, shadowOption, viewDistanceOption, npcComplexityOption, windowedOption,
           resolutionOption, lightingSwitch, effectSwitch, vsyncSwitch, highGraphicQualityMobile, medGraphicQualityMobile, camFarClipHighMobile, camFarClipLowMobile,
           camFarClipSuperLowMobile, selectColor, deselectColor, selectionPanels, selectionButton,
           selectionButtonImage, bgmDefault, sfxDefault, sensitiyDefault, languageDefault, graphicQualityDefault);
    FIELDS(rebindSaveLoadScript, customizeControlBtn, mainMenuScene, npcComplexityPopup, OnViewDistanceChanged,
           OnLanguageChanged, OnSettingsChanged);
    OPERATIONS(OpenMenu, CloseMenu, CloseUI, SelectSettingPanel, OnClickOpenCustomizeControlBtn, SetBGMVol, SetSFXVol,
               SetSens, ChangeBGMVol, ChangeSFXVol, ChangeSens, SetRenderScaleCustom, ChangeRenderScale,
               LanguageDropDownChanged);
}

static Ref<OfflineDataManager> Hub() {
    return OfflineDataManager::Instance();
}

/// The last save with the present settings. Progress isn't saved while the tutorial runs, but settings are no progress.
static void SaveSettingsAlone() {
    // A new game's record is the base, so a missing or empty file still yields a complete save.
    PlayerData_Storage saved = PlayerData_Storage::NewGame();
    std::string text;
    if (LocalSaveFile::TryRead(text) && !text.empty()) FromText(saved, text, "the save");
    // Copies the listed members one by one from the hub: &Data::bgmVol becomes saved.bgmVol =
    // hub.bgmVol. Everything not listed keeps its value from the last save, so a new setting has
    // to be added to the list below or it is lost on this path.
    auto take = [&](auto... field) { ((saved.*field = (*Hub()).*field), ...); };
    using Data = PlayerData_Storage;
    take(&Data::bgmVol, &Data::sfxVol, &Data::camSensitivity, &Data::languageUsed, &Data::graphicQuality,
         &Data::textureQuality, &Data::antiAliasing, &Data::lighting, &Data::postProcess, &Data::shadow,
         &Data::viewDistance, &Data::renderscale, &Data::npcComplexity, &Data::resolution, &Data::fullScreen,
         &Data::fpsLimit, &Data::vsync);
    // Goes straight to the file, so the version and time stamp in it remain those of the last full
    // save.
    LocalSaveFile::Write(ToText(saved));
}

// --- the screen

void SettingsScript::OnStarted() {
    SelectSettingPanel(0);
    if (customizeControlBtn) customizeControlBtn->SetActive(TheWorld().ActiveScene().name != mainMenuScene);
}

void SettingsScript::OpenMenu() {
    // Comes before the screen is shown, so no old values appear. On a device without the
    // kSettingData preference it also resets and saves the settings.
    SetSettingsDisplay();
    object()->SetActive(true);
    if (GameUIScreensManager::HasInstance()) {
        for (const Ref<Object>& hidden : _objectDeactive) hidden->SetActive(false);
    }
    for (const Ref<AnimationOpenClose>& anim : anims) anim->ButtonAnimationOpen();
    // Removing first keeps a single registration when the screen is opened twice without being
    // closed.
    OnLanguageChanged.Remove(this, &SettingsScript::ChangeLanguage);
    OnLanguageChanged.Add(this, &SettingsScript::ChangeLanguage);
    hasChangedNPCComplexity = false;
}

void SettingsScript::CloseMenu() {
    // Holds a Ref to the screen instead of a bare pointer, since it is handed to an animation and
    // may run after CloseMenu has returned.
    auto hide = [self = Ref<SettingsScript>(this)] {
        self->object()->SetActive(false);
        if (!GameUIScreensManager::HasInstance()) return;
        for (const Ref<Object>& hidden : self->_objectDeactive) hidden->SetActive(true);
    };
    // With no animation there is nobody to call hide, so it runs at once.
    if (anims.empty()) hide();
    // The first animation alone gets hide; given to each of them, it would run once per animation.
    for (size_t i = 0; i < anims.size(); ++i) anims[i]->AnimationClose({}, {}, i == 0 ? hide : std::function<void()>());
    OnLanguageChanged.Remove(this, &SettingsScript::ChangeLanguage);
    // Raised before saving, so a setting that a listener changes in the hub still reaches the
    // file.
    OnSettingsChanged();
    // SaveAllData returns without writing while progress isn't kept, so the settings need their
    // own way to the file.
    if (!IsProgressKept()) return SaveSettingsAlone();
    Hub()->SaveAllData();
}

void SettingsScript::CloseUI() {
    GameUIScreensManager::Instance()->CloseCurrOpenedScreen();
}

void SettingsScript::SelectSettingPanel(int index) {
    // An index outside the list hides every panel and leaves all tabs in the deselected colour.
    for (int i = 0; i < int(selectionPanels.size()); ++i) selectionPanels[size_t(i)]->SetActive(i == index);
    for (int i = 0; i < int(selectionButton.size()); ++i) {
        auto tab = selectionButton[size_t(i)]->object()->Get<Graphic>();
        if (tab) tab->color = i == index ? selectColor : deselectColor;
    }
    for (int i = 0; i < int(selectionButtonImage.size()); ++i) {
        // Images take the opposite colour of their tab, so that they stand out against it.
        selectionButtonImage[size_t(i)]->color = i == index ? deselectColor : selectColor;
    }
}

void SettingsScript::OnClickOpenCustomizeControlBtn() {
    if (GameUIScreensManager::HasInstance()) GameUIScreensManager::Instance()->OpenCustomizeControlMenu();
}

// --- showing and applying what is stored

void SettingsScript::SetSettingsDisplay() {
    // By the screen itself: the sliders' own events are the player's.
    bgmSlider->SetValueQuietly(Hub()->bgmVol);
    sfxSlider->SetValueQuietly(Hub()->sfxVol);
    sensSlider->SetValueQuietly(Hub()->camSensitivity);
    SetupRows();
    // The hub keeps a number, the switch knows on and off: anything above 0 shows as on.
    lightingSwitch->Setup(Hub()->lighting > 0, false);
    effectSwitch->Setup(Hub()->postProcess > 0, false);
    SetGraphicsQuality(Hub()->graphicQuality, false);
    renderScaleSlider->SetValueQuietly(Hub()->renderscale);
    // What follows is for the first time on a device; later openings end here.
    if (Preferences::Has(kSettingData)) return;
    ResetData();
    Hub()->SaveAllData();
    // Set last, so a run that ends before this point starts from the defaults again next time.
    Preferences::SetInt(kSettingData, 1);
}

void SettingsScript::ResetData() {
    SetBGMVol(bgmDefault);
    SetSFXVol(sfxDefault);
    SetSens(sensitiyDefault);
    // Read back from the hub, so the sliders show what was stored. They are set quietly because
    // the values have already been passed on above.
    bgmSlider->SetValueQuietly(Hub()->bgmVol);
    sfxSlider->SetValueQuietly(Hub()->sfxVol);
    sensSlider->SetValueQuietly(Hub()->camSensitivity);
    languageOption->ResetData(int(languageDefault));
    // Where PakaiAtlasRingan() holds, preset 0 is taken whatever graphicQualityDefault says.
    graphicQualityOption->ResetData(AtlasPerPerangkat::PakaiAtlasRingan() ? 0 : graphicQualityDefault);
}

void SettingsScript::LoadSetting() {
    if (rebindSaveLoadScript) rebindSaveLoadScript->OnLoadBindings();
    SetSettingsDisplay();
    // The hub merely gets its own value back; the call is made to hand the sensitivity to the
    // PlayerScript, if there is one.
    SetSens(Hub()->camSensitivity);
    SetTextureQuality(Hub()->textureQuality);
    SetAntialiasing(Hub()->antiAliasing);
    SetShadowQuality(Hub()->shadow);
    SetLighting(Hub()->lighting);
    SetFPSLimit(Hub()->fpsLimit, false);
    SetVSync(Hub()->vsync, false);
    SetPostProcess(Hub()->postProcess);
    SetRenderScale(Hub()->renderscale);
    SetViewDistance(Hub()->viewDistance);
    // Last: a preset wins over stored single values.
    SetGraphicsQuality(Hub()->graphicQuality, false);
}

// --- sound and look

void SettingsScript::SetBGMVol(float value) { Hub()->SetBGMVol(value); }
void SettingsScript::SetSFXVol(float value) { Hub()->SetSFXVol(value); }
void SettingsScript::SetSens(float value) {
    Hub()->camSensitivity = value;
    if (PlayerScript::HasInstance()) PlayerScript::Instance()->SetLookSensitivity(value);
}

// Moves a value by one button press within the slider's range and returns it for the caller to
// store. On a slider from 0 to 1 with step 0.5, 0.8 goes up to 1.3, clamped to 1, or down to 0.3.
// The slider is set quietly, as the caller's setter does the rest.
static float Step(const Ref<Slider>& slider, float value, float step, bool isAdd) {
    value = std::clamp(value + (isAdd ? step : -step), slider->least, slider->most);
    slider->SetValueQuietly(value);
    return value;
}

void SettingsScript::ChangeBGMVol(bool isAdd) { SetBGMVol(Step(bgmSlider, Hub()->bgmVol, bgmBtnChange, isAdd)); }
void SettingsScript::ChangeSFXVol(bool isAdd) { SetSFXVol(Step(sfxSlider, Hub()->sfxVol, sfxBtnChange, isAdd)); }
void SettingsScript::ChangeSens(bool isAdd) { SetSens(Step(sensSlider, Hub()->camSensitivity, sensBtnChange, isAdd)); }

// --- the rows

void SettingsScript::SetupRow(const Ref<UISelectionOption>& row, const std::vector<std::string>& entries, int selected,
                              RowListener listener) {
    std::vector<std::string> texts;
    for (const std::string& entry : entries) {
        std::string text;
        // An entry without a translation is shown as it stands, such as "30" or "2x".
        texts.push_back(LanguageLibraryManager::GetText(entry, text) ? text : entry);
    }
    row->Setup(texts, selected);
    // Rows are set up again on each opening and language change; without this, one pick would call
    // the listener several times.
    row->OnValueChanged.RemoveListeners();
    row->OnValueChanged.Add(this, listener);
}

void SettingsScript::SetupRows() {
    const OfflineDataManager& hub = *Hub();
    // The order must follow the Language enum, since LanguageOptionChanged casts the chosen index
    // to it.
    SetupRow(languageOption, {"language_english", "language_indonesia", "language_russian"}, int(hub.languageUsed),
             &SettingsScript::LanguageOptionChanged);
    SetupRow(textureQualityOption, {"quality_low", "quality_high"}, hub.textureQuality,
             &SettingsScript::SetManualTextureQuality);
    // The hub holds the index, not the rate: 1 stands for "60". Inserting an entry in the middle
    // would change what existing saves mean.
    SetupRow(fpsLimitOption, {"30", "60", "120", "no_limit_fps"}, hub.fpsLimit, &SettingsScript::SetFPSLimit);
    SetupRow(antialiasingOption, {"quality_disable", "2x", "4x", "8x"}, hub.antiAliasing,
             &SettingsScript::SetManualAntialiasing);
    SetupRow(shadowOption, {"quality_disable", "quality_low", "quality_medium", "quality_high"}, hub.shadow,
             &SettingsScript::SetManualShadowQuality);
    SetupRow(viewDistanceOption, {"quality_low", "quality_medium", "quality_high"}, hub.viewDistance,
             &SettingsScript::SetManualViewDistance);
    SetupRow(npcComplexityOption, {"quality_low", "quality_high"}, hub.npcComplexity,
             &SettingsScript::SetManualNPCComplexity);
    // Index 3, the custom entry, is the state without a preset, so it has to stay behind the three
    // presets.
    SetupRow(graphicQualityOption, {"quality_low", "quality_medium", "quality_high", "quality_custom"},
             hub.graphicQuality, &SettingsScript::SetGraphicsQuality);
    SetupWindowRows();
    lightingSwitch->OnValueChanged.RemoveListeners();
    lightingSwitch->OnValueChanged.Add(this, &SettingsScript::SetManualLighting);
    effectSwitch->OnValueChanged.RemoveListeners();
    effectSwitch->OnValueChanged.Add(this, &SettingsScript::SetManualPostProcess);
}

// The hub is told first, because OnLanguageChanged leads to ChangeLanguage while the screen is
// open, and SetupRows then reads languageUsed to select the row's entry.
void SettingsScript::LanguageOptionChanged(int selected, bool) {
    Hub()->SetLanguageUsed(Language(selected));
    OnLanguageChanged(Language(selected));
}

/// The rows' entries again, in the new language; what is chosen stays.
void SettingsScript::ChangeLanguage(Language) {
    SetupRows();
}

// Stores the value in any case, but shows the notice just for the player's first change in an
// opening, and not in the main menu. OpenMenu clears the flag, so the next opening can show it
// again.
void SettingsScript::SetManualNPCComplexity(int value, bool isSetByPlayer) {
    Hub()->npcComplexity = value;
    if (!isSetByPlayer || hasChangedNPCComplexity || TheWorld().ActiveScene().name == mainMenuScene) return;
    hasChangedNPCComplexity = true;
    if (npcComplexityPopup) npcComplexityPopup->OpenMenu();
}
