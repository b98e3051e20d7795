// The end of a story, for everybody to see: its picture fills the screen, people cheer, and the music is that of a win.
#pragma once

#include "core/MusicHold.h"
#include "player/PlayerHold.h"

using namespace engine;

class ChapterComplete : public Component {
    COMPONENT(ChapterComplete, Component);

  public:
    Ref<Object> chapterCompleteImage;
    float chapterCompleteDur = 5;  ///< seconds, from the first moment in which all is covered
    Event<> OnChCompleteFinished;

    /// `story` is what statistics call it.
    void Show(std::string story);

  private:
    void Begin();
    void End();
    PlayerHold hold_;
    MusicHold music_;
};
