// Writes over the picture how much memory the game uses, for the whole run: ./play --memory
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
