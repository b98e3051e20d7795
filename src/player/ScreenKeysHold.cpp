#include "player/ScreenKeysHold.h"

#include "platform/Application.h"

ScreenKeysHold::ScreenKeysHold(Thing* owner) : owner_(owner), game_(owner, kDuty) {
    holds_->push_back(this);
    Application::Get().onBackground.Add(owner, [this](bool away) {
        away_ = away ? PlayerHold(owner_, kTime) : PlayerHold();
    });
}

ScreenKeysHold::~ScreenKeysHold() {
    std::erase(*holds_, this);
    Application::Get().onBackground.RemoveAll(owner_);
}
