#pragma once

/// What the player can hit with a fist.
class IPunchableObject {
  public:
    virtual ~IPunchableObject() = default;
    /// True when the punch counted: then it is seen and heard. is1HitPunch: one is enough.
    virtual bool Punched(bool is1HitPunch) = 0;
    /// By the bat, where nothing else says what it does.
    virtual bool HitByBat(int /*damage*/) { return Punched(false); }
};
