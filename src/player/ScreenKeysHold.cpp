/*
 * Keeps a shared stack of holders, the newest on top, and holds time while the application is in
 * the background.
 */
#include "player/ScreenKeysHold.h"

#include "platform/Application.h"

ScreenKeysHold::ScreenKeysHold(Thing* owner) : owner_(owner), game_(owner, kDuty) {
    holds_->push_back(this);
    auto rest = [this](bool away) { away_ = away ? PlayerHold(owner_, kTime) : PlayerHold(); };
    // The player may already be away.
    rest(Application::Get().IsAway());
    Application::Get().onBackground.Add(owner, rest);
}

ScreenKeysHold::~ScreenKeysHold() {
    std::erase(*holds_, this);
    Application::Get().onBackground.RemoveAll(owner_);
}
