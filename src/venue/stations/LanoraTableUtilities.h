// What hangs on every station: the zone that notices parts, the floating checklist of what is missing, and the plate
// with its number.
#pragma once

#include "engine/World.h"

namespace engine {
class Text;
}
class LanoraTableScript;
using namespace engine;

/// A trigger round the table: parts that are put down in it join the station above it.
class LanoraTableDetectorScript : public Component {
    COMPONENT(LanoraTableDetectorScript, Component);

  protected:
    void OnTriggerEnter(Ref<Collider> other) override;
    void OnTriggerExit(Ref<Collider> other) override;
};

class LanoraTablePartCanvas : public Component {
    COMPONENT(LanoraTablePartCanvas, Component);

  public:
    /// One for each type of part; its first child shows when there is one, the second when it is missing.
    std::vector<Ref<Object>> icons;
    void RefreshCanvas(const std::vector<bool>& isCompleteList);
};

class LanoraTableUtilities : public Component {
    COMPONENT(LanoraTableUtilities, Component);

  public:
    Ref<LanoraTableDetectorScript> detector;
    Ref<LanoraTablePartCanvas> canvas;
    Ref<Object> canvasLowPos, canvasHighPos;  ///< only their heights count
    std::vector<Ref<Object>> tableNumCanvas;  ///< the plates
    std::vector<Ref<Text>> tableNumText;
    Ref<Object> partIndicatorLinePoint;       ///< where the parts' cables end

    void TablePlaced();
    void TablePickedUp();
    /// High: above what stands on the table. Only while the canvas shows.
    void SetCanvasPos(bool isHigh);
    void SetCanvasTableNum(int num);          ///< -1 hides the plates

  private:
    int ltID = -1;
};
