// Refuses to run when the save was written by a newer version of the game.
#pragma once

#include "engine/World.h"

using namespace engine;

class VersionChecker : public Component {
    COMPONENT(VersionChecker, Component);

  public:
    /// Below 0 when `a` is older: part by part, missing parts as 0. None when one has a part that is no number.
    static std::optional<int> Compare(const std::string& a, const std::string& b);
    /// The save of that version may hold what this one doesn't know, and would lose it if it wrote it.
    static bool IsNewer(const std::string& savedVersion);
    /// Asks for an update; its button ends the game.
    static void AskForUpdate();

  protected:
    void OnStarted() override;

  private:
    void Check();
    Routine CheckWhenSaveIsRead();
};
