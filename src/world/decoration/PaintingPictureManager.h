// The pictures that paintings show. They are loaded when somebody looks for them.
#pragma once

#include "core/SingletonSceneSpecific.h"

namespace engine {
class Sprite;
}

/// The numbers are those of the collections.
ENUM(PaintingTypeEnum, Basic = 0, Legendary = 1);

/// One picture, and what is known of it by now.
struct AddressableSprite {
    RECORD(AddressableSprite);
    std::string sprite;  ///< as sprites are named: "paintings/volcano"
    std::shared_ptr<Sprite> cachedSprite;
};

class PaintingPictureManager : public SingletonSceneSpecific<PaintingPictureManager> {
    COMPONENT(PaintingPictureManager, SingletonSceneSpecific);

  public:
    static constexpr float PAINTING_PROPERTIES_CHECK_INTERVAL = 60;  ///< seconds

    std::vector<AddressableSprite> basicPaintings, legendaryPaintings;  ///< at least one basic one

    Event<> onCheckForPaintingProperties;  ///< paintings without a picture try again

    /// The picture's name; empty when the collection has none of that number.
    std::string GetAssetReference(PaintingTypeEnum type, int idx) const;

    // --- for who shows whole collections: what is loaded by now
    std::vector<std::shared_ptr<Sprite>> GetListSprite(PaintingTypeEnum type) const;
    std::shared_ptr<Sprite> GetPaintingSprite(PaintingTypeEnum type, int idx) const;
    int GetNextPaintingIdx(PaintingTypeEnum type, int idx) const;  ///< 0 after the last one
    /// Loads all, and hands over those that are there as soon as the first basic one is.
    void GetAllSprite(std::function<void(std::vector<std::shared_ptr<Sprite>>)> onComplete);
    void LoadAllAddressable();
    void ReleaseAllAddressable();

  protected:
    void InitializeAwake() override;
    void OnUpdate() override;

  private:
    const std::vector<AddressableSprite>* Collection(PaintingTypeEnum type) const;
    Routine Collect(std::function<void(std::vector<std::shared_ptr<Sprite>>)> onComplete);

    RoutineHandle _activeRoutine;
    bool isCollecting = false;
    float _timer = 0;
};
