#pragma once

#include "engine/World.h"

struct QuestNPC;
using namespace engine;

/// Sees to it that there is always something to do next. When the player follows nothing, and something has changed (a
/// chain has ended, a level was reached, the sun rose or set), it marks the best quest that is open; when none is, the
/// one that the next level opens. A chain that the player follows goes on.
class QuestGuide : public Component {
    COMPONENT(QuestGuide, Component);

  protected:
    void OnStarted() override;
    void OnUpdate() override;

  private:
    void Begin();
    void LookAgain() { isNew_ = true; }
    void LookAgainAfter(std::string) { LookAgain(); }
    void QuestStarted(std::string quest);
    void QuestClaimed(std::string quest);
    bool IsFree() const;  ///< to mark another one: what the player chose or has begun stays
    bool isNew_ = false;
    std::string marked_;  ///< by this
    std::string begunByItself_;  ///< the last one
    std::string next_;    ///< after the one that the player has just followed to its end
};
