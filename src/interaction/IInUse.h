#pragma once

/// A thing that somebody may be using at the moment; the player isn't offered to take it then.
class IInUse {
  public:
    virtual ~IInUse() = default;
    virtual bool IsInUse() const = 0;
};
