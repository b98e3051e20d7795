#pragma once

/// What wants to know that the player looks at it.
class IHoverableObject {
  public:
    virtual ~IHoverableObject() = default;
    virtual void Hovered() = 0;
    virtual void Unhovered() = 0;
};
