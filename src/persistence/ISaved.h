// What a manager keeps between runs, told beside its own code. Nothing else needs to know of it:
//
//     class SkillManager : public SingletonSceneSpecific<SkillManager>, public ISaved {
//         ...
//         SaveTurn Turn() const override { return SaveTurn::Skills; }
//         void LoadFrom(OfflineDataManager& hub) override { LoadUnlockedSkills(hub.unlockedSkillList); }
//         void SaveTo(OfflineDataManager& hub) override { hub.unlockedSkillList = SaveUnlockedSkills(); }
//
// For every kind of manager (Singleton, SingletonSceneSpecific, SceneInstance). It is loaded when its scene
// starts, or right after it was made in the middle of a game, and is asked for its state at each save.
#pragma once

class OfflineDataManager;

/// Who loads after whom, since some read others meanwhile. The rest needs no place of its own: Other.
enum class SaveTurn {
    Money,
    Level,
    Clock,
    Rating,
    Quests,
    Skills,
    Rooms,
    Bags,
    PlacedObjects,
    BagUpgrade,
    Achievements,
    Screens,
    Map,
    Tools,
    Player,
    Cooldowns,
    Chests,
    PaintedSurfaces,
    Casino,
    Plants,
    Deliveries,
    Venue,
    Kitchen,
    VenueSkin,
    HouseSkin,
    Staff,
    Motorcycles,
    VenueSign,
    Events,
    GameShop,
    Other,
};

class ISaved {
  public:
    ISaved();
    ISaved(const ISaved&) = delete;
    virtual ~ISaved();

    virtual SaveTurn Turn() const = 0;
    /// When this fails, SaveTo isn't called either until the next scene: what the save holds stays good.
    virtual void LoadFrom(OfflineDataManager&) {}
    virtual void SaveTo(OfflineDataManager&) {}

    /// Its state comes from the save alone, so that one made bare, without its scene's settings, is as good as any.
    virtual bool IsWholeWhenBare() const { return false; }

    // --- for the start-up barrier and the save hub
    void IsBare() { isSaved_ = IsWholeWhenBare(); }  ///< its scene didn't bring it
    static void ForgetLoads();                    ///< a new scene: everybody loads again
    static void LoadNew(OfflineDataManager& hub); ///< whoever came to life since
    static void SaveAll(OfflineDataManager& hub);

  private:
    enum class LoadState { Waits, Done, Failed };
    bool Lives() const;
    static ISaved* NextToLoad();
    LoadState load_ = LoadState::Waits;
    bool isSaved_ = true;
};
