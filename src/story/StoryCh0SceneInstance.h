// The first chapter: a newcomer gets the key, opens the door, builds the first PC and earns the first money. While it runs
// nothing is saved, and much of the game is closed.
//
// Most steps are done elsewhere in the game; the chapter listens to who tells of them.
#pragma once

#include "story/BaseStorySceneInstance.h"

namespace BuildSystem {
class BuildItem;
}
class CustomerScript;
class LanoraTableScript;
class OnlineShopScreen;
enum class TutorialUIBlockerIDEnum : int;

class StoryCh0SceneInstance : public BaseStorySceneInstance {
    COMPONENT(StoryCh0SceneInstance, BaseStorySceneInstance);

  public:
    Ref<Object> blockerQ2;                  ///< keeps the player near the venue
    Ref<Object> objInteractionTaliQ3;       ///< the rope on the door
    Ref<Object> q9AbisRakitPcTeleportPos;   ///< where the player waits for the first guest
    ObjectsToActivateDeactivate objAfterQ4, objAfterQ13;
    std::vector<Ref<Object>> stainsQ5;
    std::string motorIDToUnlock;
    std::vector<Asset<BuildSystem::BuildItem>> firstParts;  ///< what the first PC is made of

    void InitializeStory(std::string questID) override;

    // --- for data
    void SetIsInTutorial(bool isInTutorial);
    void SetBlockerQ2(bool isActive);
    void SetObjTaliQ3(bool isActive);
    void SetObjAfterQ4(bool isActive) { objAfterQ4.ActivateDeactivateObjects(isActive); }
    void SetObjectsAfterQ13(bool isActive) { objAfterQ13.ActivateDeactivateObjects(isActive); }
    void SpawnStainQ5();
    void OpenVenue();
    void UnlockAndSpawnMotor();
    void UnlockMotor();  ///< for those who were past this before there were motorcycles
    void ShowPopUpQ2Gunting();
    void ShowPopUpQ4Broom();
    void ShowPopUpQ6Tokophee();
    void ShowPopUpQ6ToQ7Silambat();
    void ShowPopUpQ7Silambat();
    void ShowPopUpQ8RakitPc();
    void ShowPopUpUnlockRQ();
    void LookForParcelsQ7();

  protected:
    void OnStarted() override;

  private:
    void CleanStainProgressQ5();
    void BuyPcPartProgressQ6();
    void ClosePcOpProgressQ6();
    Routine LookForParcels();
    void SiLambatTakeItemProgressQ7();
    void RakitSetupPcProgressQ9(Ref<LanoraTableScript> station);
    void CustomerSampeQ9(Ref<CustomerScript>);
    void AccBillingProgressQ10(Ref<CustomerScript>);
    void CustDoneProgressQ11(Ref<CustomerScript>);
    void AccBayarProgressQ12(Ref<CustomerScript>);

    PlayerHold wait_;  ///< for the first guest
    bool IsTurnOf(const char* quest) const;
    void Highlight(TutorialUIBlockerIDEnum control);
    void FreeTheKeys();  ///< whatever a step took, and the highlights
    /// Of the first parts, those that the player neither ordered nor has.
    std::vector<Asset<BuildSystem::BuildItem>> MissingParts() const;
};
