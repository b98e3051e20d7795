// Holds everything that was put down in a scene, and keeps it from one visit to the next.
//
// What the scene itself has below this object lies there at first, until the player has been there: from then on
// the save says what lies there.
//
// When the scene's managers are loaded it makes the saved things anew, a few each frame, and then opens the third
// start-up barrier: stations and customers wait for it.
//     PlacedObjectStorage::WaitUntilInitialize(this, [this] { Begin(); });
#pragma once

#include "core/SceneInstance.h"
#include "persistence/ISaved.h"

struct ItemGroundedWithPropertiesSaveData;

/// Where placed things are kept, between two corners on the ground.
struct PlacedObjectArea {
    RECORD(PlacedObjectArea);
    Ref<Object> areaBoundaryTopLeft;   ///< least x, greatest z
    Ref<Object> areaBoundaryBotRight;  ///< greatest x, least z

    bool IsWithinBoundary(Vec3 position) const;
};

class PlacedObjectStorage : public SceneInstance<PlacedObjectStorage>, public ISaved {
    COMPONENT(PlacedObjectStorage, SceneInstance);

  public:
    static constexpr int kBatch = 20;         ///< things made in one frame
    static constexpr int kFramesBetween = 2;  ///< frames without work after it

    bool saveGroundObjInThisScene = false;
    std::vector<PlacedObjectArea> areasToSavePlacedObject;  ///< none: the whole scene
    Ref<Object> objectParent;  ///< placed and thrown objects live below it

    /// The third start-up barrier.
    bool IsFinishLoading() const { return isFinishLoading; }
    bool ShowPopupErrorLoad() const { return showPopupErrorLoad; }
    /// Runs the callback once all placed things are there: at once when they are. It never runs when its owner or
    /// the scene ends before.
    static void WaitUntilInitialize(Thing* owner, std::function<void()> onFinishedInitialized);

    void LoadListGroundedItem(const std::vector<ItemGroundedWithPropertiesSaveData>& saved);
    /// A saved thing, where it lay. Absent when there is no such thing any more.
    Ref<Object> Make(const ItemGroundedWithPropertiesSaveData& record);
    /// What to save for this scene; nothing while it loads or when it keeps nothing: then the saved list stays.
    std::optional<std::vector<ItemGroundedWithPropertiesSaveData>> SaveListGroundedItem() const;
    std::string SceneName() const;
    /// Leaving the scene now would lose something that was put down.
    bool ShouldShowPopUpWarning() const;

    SaveTurn Turn() const override { return SaveTurn::PlacedObjects; }
    void SaveTo(OfflineDataManager& hub) override;

  protected:
    void OnCreated() override;
    void OnStarted() override;
    void OnUpdate() override;
    void OnFixedStep() override;

  private:
    /// False, after a complaint, when the work failed.
    static bool Restore(const char* complaint, const std::string& itemID, const Ref<Component>& component,
                        const std::function<void()>& work);
    void LoadScene();
    void Finish();
    Routine BringBackWhatFell();  ///< what left the world by its edge lands before the player again
    bool IsInArea(Vec3 position) const;
    Routine RunWhenFinished(Ref<Thing> owner, bool owned, std::function<void()> callback);

    std::vector<ItemGroundedWithPropertiesSaveData> listItemSaves;
    bool isStartLoading = false;
    bool isFinishLoading = false;
    bool showPopupErrorLoad = false;
    size_t idx = 0;         ///< of the next record
    int spawnCounter = 0;   ///< frames to wait before the next batch
    bool contactsPending = false;  ///< no physics step has seen the last batch yet
    /// What couldn't be brought back to its saved state: hidden, and saved again with the text that it had.
    std::vector<std::pair<Ref<Object>, std::string>> unrestored;
};
