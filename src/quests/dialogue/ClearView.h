#pragma once

#include "engine/World.h"

namespace engine {
class ModelRenderer;
}
using namespace engine;

/// On a camera of a talk: whoever passes between it and the speaker isn't seen for that moment.
class ClearView : public Component {
    COMPONENT(ClearView, Component);

  public:
    Ref<Object> speaker;             ///< their head
    std::vector<Ref<Object>> cast;   ///< those who belong into the picture

  protected:
    void OnLateUpdate() override;
    void OnDisabled() override { Show({}); }

  private:
    /// All that were hidden but these.
    void Show(const std::vector<Ref<Object>>& stillInTheWay);
    struct Hidden {
        Ref<Object> person;
        std::vector<Ref<ModelRenderer>> parts;
    };
    std::vector<Hidden> hidden_;
};
