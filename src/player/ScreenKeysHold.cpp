#include "player/ScreenKeysHold.h"

#include "platform/Application.h"

ScreenKeysHold::ScreenKeysHold(Thing* owner) : owner_(owner) {
    count_ = count_ + 1;
    Application::Get().onBackground.Add(owner, [this](bool away) {
        away_ = away ? PlayerHold(owner_, kTime) : PlayerHold();
    });
}

ScreenKeysHold::~ScreenKeysHold() {
    count_ = count_ - 1;
    Application::Get().onBackground.RemoveAll(owner_);
}
