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

    /// Who has a quest, or is up to something; no shop and the like.
    bool IsSomebody() const;

  protected:
    void OnCreated() override;
};

class MarkablePlaceListScript : public SceneInstance<MarkablePlaceListScript> {
    COMPONENT(MarkablePlaceListScript, SceneInstance);

  public:
    std::vector<Ref<MarkablePlaceScript>> markableTargetsList;

    /// The first with that id; none for NotMarkable.
    Ref<Object> GetMarkablePos(MarkablePlaceEnum e) const;
    /// The text key of the named place where that is; empty when none is near. Marks of people don't count.
    std::string NameNear(Vec3 position) const;
};
