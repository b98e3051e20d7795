#pragma once

#include "core/SceneInstance.h"
#include "core/language/TextKey.h"
#include "engine/ui/Sprite.h"
#include "world/MarkablePlaceEnum.h"

/// A place that the map shows. It lists itself.
class MarkablePlaceScript : public Component {
    COMPONENT(MarkablePlaceScript, Component);

  public:
    MarkablePlaceEnum markablePlaceIDEnum = MarkablePlaceEnum::NotMarkable;  ///< for items that can be had here
    Asset<Sprite> icon;
    TextKey nameStringID;
    bool nameAbove = false;  ///< the icon, where a neighbour needs the room below

  protected:
    void OnCreated() override;
};

class MarkablePlaceListScript : public SceneInstance<MarkablePlaceListScript> {
    COMPONENT(MarkablePlaceListScript, SceneInstance);

  public:
    std::vector<Ref<MarkablePlaceScript>> markableTargetsList;

    /// The first with that id; none for NotMarkable.
    Ref<Object> GetMarkablePos(MarkablePlaceEnum e) const;
};
