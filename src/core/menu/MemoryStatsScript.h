// Writes over the picture how much memory the game uses: for finding faults on a phone. Its object waits in the main
// menu; once active it stays for the whole run.
//
//     ./play --do "wait 2; call Memory SetActive true" --window
#pragma once

#include "core/Singleton.h"

namespace engine {
class Text;
}

class MemoryStatsScript : public Singleton<MemoryStatsScript> {
    COMPONENT(MemoryStatsScript, Singleton);

  public:
    Ref<Text> label;
    std::string statsText;

  protected:
    void OnUpdate() override;
};
