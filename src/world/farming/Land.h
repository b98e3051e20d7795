// A plot in the garden: seeds go in, water and fertiliser help, and in the end there is a harvest.
#pragma once

#include "engine/render/Model.h"
#include "interaction/TriggerEventBaseClass.h"

namespace BuildSystem {
class BuildItem;
}
namespace engine {
class Image;
class ModelRenderer;
}
struct LandData;

class Land : public Component {
    COMPONENT(Land, Component);

  public:
    static constexpr float kDrying = 0.15f;  ///< of 100, a second; only while somebody is in the garden's scene

    std::string landID;
    Ref<ModelRenderer> plant;
    Asset<Model> seedlingModel;                  ///< of all kinds
    Ref<Object> plantInteract, fertilizeInteract, harvestInteract;  ///< one of them at a time
    Ref<Object> info, ripesInfo, indicatorBar;   ///< over the plant: a sign when it is ripe, else two bars
    Ref<Image> growIndicator, humidityIndicator;
    Ref<ModelRenderer> soil;
    Paint dryTint, wetTint;

    void PlantSeed(Asset<BuildSystem::BuildItem> seed);
    void FertilizePlant(Asset<BuildSystem::BuildItem> fertilizer);
    void AddHumidity();  ///< from the can in the player's hand
    void HarvestPlant();
    void SetActivePlantInfo(bool on);  ///< the bars, for who looks at it; a ripe plant shows its sign anyway

  protected:
    void OnStarted() override;
    void OnUpdate() override;

  private:
    LandData* Data() const;
    void Show();
    int shown = -1;  ///< the stage that is on view
    int watering = -1;
    bool isLookedAt = false;
};
