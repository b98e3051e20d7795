// The parts that do more than lie there.
#pragma once

#include "interaction/IItemProperties.h"
#include "venue/stations/PCPartScript.h"

class BombScript;

/// A chair, or a mat to stand on.
class PCPartChairScript : public PCPartScript {
    COMPONENT(PCPartChairScript, PCPartScript);

  public:
    Ref<Object> sitPos;
    Ref<Object> CustomerSpot() const override { return sitPos; }
};

/// A monitor or a TV.
class PCPartMonitorScript : public PCPartScript {
    COMPONENT(PCPartMonitorScript, PCPartScript);

  public:
    StationScreen screen;
    void SetScreen(const ScreenImages& images) override { screen.Show(images); }

  protected:
    void OnUpdate() override { screen.Update(); }
};

/// A whole station in one piece.
class PCPartArcadeMachineScript : public PCPartMonitorScript {
    COMPONENT(PCPartArcadeMachineScript, PCPartMonitorScript);

  public:
    Ref<Object> custStandPos;
    Ref<Object> CustomerSpot() const override { return custStandPos; }
};

class PCPartSmartphoneTableScript : public PCPartScript {
    COMPONENT(PCPartSmartphoneTableScript, PCPartScript);

  public:
    Ref<Object> custStandPos;
    Ref<Object> CustomerSpot() const override { return custStandPos; }
};

/// The computer itself. Somebody may hide a bomb in it.
class PCPartTowerScript : public PCPartScript, public IItemProperties {
    COMPONENT(PCPartTowerScript, PCPartScript);

  public:
    Ref<BombScript> bombObject;

    void PlaceBomb();       ///< nobody can carry the tower away now
    void DeactivateBomb();
    void BombMeledak();     ///< it goes off

    std::string GetItemProperties() const override { return IsSavedAsBroken() ? "true" : "false"; }
    void SetItemProperties(const std::string& itemProperties) override;
};

/// What customers wear or hold while they play.
class PCPartEquipmentScript : public PCPartScript {
    COMPONENT(PCPartEquipmentScript, PCPartScript);

  public:
    Ref<Object> modelDisableWhenUsed;
    Ref<Object> ghostModelEnableWhenUsed;  ///< marks its place meanwhile
    void SetBeingUsed(bool used) override;

  protected:
    void OnCreated() override;
};

class PCPartHeadsetScript : public PCPartEquipmentScript {
    COMPONENT(PCPartHeadsetScript, PCPartEquipmentScript);
};
class PCPartControllerScript : public PCPartEquipmentScript {
    COMPONENT(PCPartControllerScript, PCPartEquipmentScript);
};
class PCPartSmartphoneScript : public PCPartEquipmentScript {
    COMPONENT(PCPartSmartphoneScript, PCPartEquipmentScript);
};
class PCPartVrControllerScript : public PCPartEquipmentScript {
    COMPONENT(PCPartVrControllerScript, PCPartEquipmentScript);
};
class PCPartVrHeadsetScript : public PCPartEquipmentScript {
    COMPONENT(PCPartVrHeadsetScript, PCPartEquipmentScript);
};
