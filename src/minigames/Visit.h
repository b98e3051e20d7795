#pragma once

#include "engine/Tween.h"
#include "minigames/GameFade.h"

/// One stay in a game. What was planned for it is left out once it has ended or the next one has begun.
///
///     visit_.Later(2, [this] { ShowTheCatch(); });
///     visit_.Renew();  // and nothing shows
class Visit {
  public:
    explicit Visit(Component* game) : game_(game) {}

    void Renew() { ++number_; }
    void Later(float seconds, std::function<void()> step) const {
        Tween::Later(Ref<Object>(game_->object()), seconds, IfStillThere(std::move(step)));
    }
    /// See GameFade.
    void BehindFade(float seconds, std::function<void()> inTheDark, std::function<void()> whenClear = {}) const {
        GameFade::Play(game_, seconds, IfStillThere(std::move(inTheDark)), IfStillThere(std::move(whenClear)));
    }

  private:
    std::function<void()> IfStillThere(std::function<void()> step) const {
        return [this, number = number_, step = std::move(step)] {
            if (step && number == number_) step();
        };
    }

    Component* game_;
    int number_ = 0;
};
