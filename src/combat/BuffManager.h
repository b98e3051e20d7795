// What makes an enemy stronger for a while.
#pragma once

#include "engine/World.h"

using namespace engine;

class EnemyBaseClass;

ENUM(BuffType, Invincibility = 0);

struct Buff {
    RECORD(Buff);
    BuffType type = BuffType::Invincibility;
    bool alwaysActive = false;  ///< until all are removed
    float duration = 0;         ///< seconds; 0 lasts as long
};

class BuffManager : public Component {
    COMPONENT(BuffManager, Component);

  public:
    Ref<EnemyBaseClass> buffedTarget;
    std::vector<Buff> buffList;

    /// A running one begins anew. onBuffRemoved comes when its time is up, never by RemoveAllBuff.
    void ActivateBuff(BuffType type, std::function<void()> onBuffRemoved = {});
    void RemoveAllBuff();

  protected:
    void OnUpdate() override;

  private:
    struct Running {
        float counter = 0;  ///< seconds left; 0 for one without an end
        std::function<void()> onBuffRemoved;
    };
    void SetEffect(BuffType type, bool on);
    std::map<BuffType, Running> running_;
};
