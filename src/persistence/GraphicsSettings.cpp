// The graphics half of the settings screen. A preset sets every row; a row changed by the player leaves the
// preset, and all others stay as they are.
#include <algorithm>

#include "core/GameManager.h"
#include "engine/render/Camera.h"
#include "engine/render/Display.h"
#include "engine/render/Quality.h"
#include "engine/ui/Slider.h"
#include "game/AtlasPerPerangkat.h"
#include "persistence/OfflineDataManager.h"
#include "persistence/SettingsScript.h"
#include "platform/Application.h"
#include "player/PlayerScript.h"
#include "ui/UISelectionOption.h"
#include "ui/UISelectionSwitch.h"

namespace {

// The position after the last preset. Another entry in kPresets has to move it up by one.
constexpr int kCustom = 3;

/// What choosing a preset puts into the rows.
struct Preset {
    int texture, viewDistance;
    float renderScale;
    bool lighting;
    int frameLimit, antiAliasing, shadow;
    bool effects;
};
// Indexed by the graphics quality, 0 to 2. The int columns are positions in their rows, not the
// values that get applied.
constexpr Preset kPresets[] = {
    {0, 0, 0.5f, false, 0, 0, 0, false},
    {1, 1, 1, false, 1, 0, 2, false},
    {1, 2, 1, true, 3, 1, 3, true},
};

Ref<OfflineDataManager> Hub() {
    return OfflineDataManager::Instance();
}

}  // namespace

// Stores the quality and applies what belongs to it: for custom the render scale that the hub
// holds, otherwise a whole preset. A saved 7 becomes 3 and so counts as custom, a saved -1 becomes
// 0.
void SettingsScript::SetGraphicsQuality(int graphicSettings, bool) {
    // A save may hold anything.
    graphicSettings = std::clamp(graphicSettings, 0, kCustom);
    isCostum = graphicSettings == kCustom;
    Hub()->graphicQuality = graphicSettings;
    Quality::Current().fog = false;
    // With true this would count as a change by the player and turn the quality just chosen into
    // custom.
    SetFPSLimit(Hub()->fpsLimit, false);
    if (isCostum) {
        SetRenderScale(Hub()->renderscale);
    } else {
        SetAllSetting(graphicSettings);
    }
    OnViewDistanceChanged();
}

// Takes 0 to 2 only, since kCustom would read past the end of kPresets. SetGraphicsQuality
// therefore sorts out custom before it calls this.
void SettingsScript::SetAllSetting(int graphicQuality) {
    const Preset& preset = kPresets[graphicQuality];
    textureQualityOption->SetCustomValue(preset.texture);
    viewDistanceOption->SetCustomValue(preset.viewDistance);
    SetRenderScale(preset.renderScale);
    renderScaleSlider->SetValueQuietly(preset.renderScale);
    lightingSwitch->Setup(preset.lighting, false);
    fpsLimitOption->SetCustomValue(preset.frameLimit);
    antialiasingOption->SetCustomValue(preset.antiAliasing);
    shadowOption->SetCustomValue(preset.shadow);
    effectSwitch->Setup(preset.effects, false);
}

// With false only the flag changes, and the quality row stays where it is.
void SettingsScript::SetCostomSetting(bool costum) {
    isCostum = costum;
    if (costum) graphicQualityOption->SetCustomValue(kCustom);
}

// --- rows changed by hand

void SettingsScript::ManualChange(bool isSetByPlayer) {
    // Values that don't come from the player's hand must arrive with false, or setting a row would
    // throw the quality over to custom.
    if (isSetByPlayer) SetCostomSetting(true);
}

void SettingsScript::SetManualTextureQuality(int value, bool isSetByPlayer) {
    ManualChange(isSetByPlayer);
    SetTextureQuality(value);
}
void SettingsScript::SetManualAntialiasing(int value, bool isSetByPlayer) {
    ManualChange(isSetByPlayer);
    SetAntialiasing(value);
}
void SettingsScript::SetManualLighting(int value, bool isSetByPlayer) {
    ManualChange(isSetByPlayer);
    SetLighting(value);
}
void SettingsScript::SetManualPostProcess(int value, bool isSetByPlayer) {
    ManualChange(isSetByPlayer);
    SetPostProcess(value);
}
void SettingsScript::SetManualShadowQuality(int value, bool isSetByPlayer) {
    ManualChange(isSetByPlayer);
    SetShadowQuality(value);
}
void SettingsScript::SetManualViewDistance(int value, bool isSetByPlayer) {
    ManualChange(isSetByPlayer);
    SetViewDistance(value);
}

// --- storing and applying one value

void SettingsScript::SetTextureQuality(int value) {
    constexpr int kLittleMemory = 4096;  // megabytes
    // Returns before storing, so the hub keeps the texture quality it had.
    if (value > 3) return;
    Hub()->textureQuality = value;
    int memory = Application::Get().SystemMemory();
    // Two reasons add up, each worth one level. With 3072 megabytes and value 0 it is 2, with 8192
    // and value 1 it is 0. A memory size of 0 or less doesn't count as little.
    Quality::Current().textureLevelsSkipped = (memory > 0 && memory <= kLittleMemory) + (value == 0);
    Quality::Current().smallPictures = AtlasPerPerangkat::PakaiAtlasRingan();
}

void SettingsScript::SetAntialiasing(int value) {
    Hub()->antiAliasing = value;
    // The row's positions build on each other: 0 and 1 turn on neither, 2 only smoothEdges, 3
    // both.
    Quality::Current().antiAliasing = value >= 3 ? 2 : 0;
    Quality::Current().smoothEdges = value >= 2;
}

void SettingsScript::SetLighting(int value) {
    Hub()->lighting = value;
    Quality::Current().lamps = value > 0;
}

void SettingsScript::SetPostProcess(int value) {
    Hub()->postProcess = value;
    Quality::Current().effects = value > 0;
    // The choice is already stored and in force by now; only the volume object needs a
    // GameManager.
    if (!GameManager::HasInstance()) return;
    if (Ref<Object> volume = GameManager::Instance()->postProcessVolume) volume->SetActive(value > 0);
}

void SettingsScript::SetShadowQuality(int value) {
    Hub()->shadow = value;
    Quality& quality = Quality::Current();
    const bool shown = value == 2 || value == 3;  // "low" has none either
    quality.shadows = shown ? ShadowQuality::Hard : ShadowQuality::Off;
    // Value 3 takes the high distance and 2 the medium one; without shadows it is 0.
    quality.shadowDistance =
        !shown ? 0 : value == 3 ? highGraphicQualityMobile.shadowDistance : medGraphicQualityMobile.shadowDistance;
}

// Empty for anything but 0 to 2, upon which SetViewDistance leaves the cameras as they are.
std::optional<float> SettingsScript::FarClip(int viewDistance) const {
    switch (viewDistance) {
        case 0: return camFarClipSuperLowMobile;
        case 1: return camFarClipLowMobile;
        case 2: return camFarClipHighMobile;
        default: return {};
    }
}

void SettingsScript::SetViewDistance(int value) {
    Hub()->viewDistance = value;
    auto distance = FarClip(value);
    // Without a player there are no cameras to set, but the value is stored all the same and
    // OnViewDistanceChanged still runs.
    if (distance && PlayerScript::HasInstance()) {
        for (const Ref<Camera>& camera : PlayerScript::Instance()->mainCameras) camera->farClip = *distance;
    }
    OnViewDistanceChanged();
}

void SettingsScript::SetRenderScale(float value) {
    // The hub keeps the value as it was given, and only the applied one is limited: 0.1 is stored
    // as 0.1 but drawn at 0.25.
    Hub()->renderscale = value;
    // An old or damaged save must not leave the player without a picture.
    Quality::Current().renderScale = std::clamp(value, 0.25f, 1.f);
}

// For changes by the player only, as it always switches to custom. Presets call SetRenderScale
// directly.
void SettingsScript::SetRenderScaleCustom(float value) {
    SetRenderScale(value);
    SetCostomSetting(true);
}

void SettingsScript::ChangeRenderScale(bool isAdd) {
    float step = isAdd ? renderScaleBtnChange : -renderScaleBtnChange;
    // Steps from the stored scale and stays within the slider's ends, so a stored value outside
    // them is brought back by the first press.
    float value = std::clamp(Hub()->renderscale + step, renderScaleSlider->least, renderScaleSlider->most);
    renderScaleSlider->SetValueQuietly(value);
    SetRenderScaleCustom(value);
}

void SettingsScript::SetFPSLimit(int val, bool isSetByPlayer) {
    constexpr int kLimits[] = {30, 60, 120, 0};
    ManualChange(isSetByPlayer);
    Hub()->fpsLimit = val;
    // Position 1 gives 60. Outside 0 to 3 the position is stored, but the limit in force stays.
    if (val >= 0 && val < 4) Quality::Current().frameLimit = kLimits[val];
}

// --- the window

void SettingsScript::SetupWindowRows() {
    Display* display = Display::Current();
    const std::vector<Display::Size> sizes = display ? display->WindowSizes() : std::vector<Display::Size>();
    // No display and a display without sizes come to the same: all three rows are hidden. Where
    // this is true, display isn't null, which the next uses of it rely on.
    const bool hasWindow = !sizes.empty();
    windowedOption->object()->SetActive(hasWindow);
    vsyncSwitch->object()->SetActive(hasWindow);
    resolutionOption->object()->SetActive(hasWindow && !display->IsFullscreen());
    if (!hasWindow) return;
    // The player may have changed it without us.
    Hub()->fullScreen = display->IsFullscreen();
    // The order of the texts is fixed by SetWindowed, which takes 0 as full screen.
    SetupRow(windowedOption, {"full_screen", "windowed"}, Hub()->fullScreen ? 0 : 1, &SettingsScript::SetWindowed);
    std::vector<std::string> texts;
    int nearest = 0;
    for (int i = 0; i < int(sizes.size()); ++i) {
        texts.push_back(fmt::format("{} x {}", sizes[size_t(i)].width, sizes[size_t(i)].height));
        // The last size no wider than the window wins. With widths 1280, 1600 and 1920 and a
        // window 1700 wide that is position 1; a window narrower than all of them stays at 0. It
        // relies on the sizes being listed from narrow to wide.
        if (sizes[size_t(i)].width <= display->WindowSize().width) nearest = i;
    }
    SetupRow(resolutionOption, texts, nearest, &SettingsScript::SetResolution);
    // Otherwise each further setup would add one more listener, and a single switch would call
    // SetVSync several times.
    vsyncSwitch->OnValueChanged.RemoveListeners();
    vsyncSwitch->OnValueChanged.Add(this, &SettingsScript::SetVSync);
    vsyncSwitch->Setup(Hub()->vsync != 0, false);
}

void SettingsScript::SetVSync(int val, bool) {
    Hub()->vsync = val;
    Quality::Current().verticalSync = val != 0;
}

void SettingsScript::SetWindowed(int value, bool) {
    Hub()->fullScreen = value == 0;
    if (Display* display = Display::Current()) display->SetFullscreen(value == 0);
    // A size can be chosen only in a window, so the row goes away in full screen, as in
    // SetupWindowRows.
    resolutionOption->object()->SetActive(value != 0);
}

void SettingsScript::SetResolution(int value, bool) {
    Hub()->resolution = value;
    Display* display = Display::Current();
    if (!display) return;
    const std::vector<Display::Size> sizes = display->WindowSizes();
    // The value is a position in the list that SetupWindowRows showed. The list was asked for
    // again just now, so the position is checked against its present length.
    if (value >= 0 && value < int(sizes.size())) display->Resize(sizes[size_t(value)].width, sizes[size_t(value)].height);
}
