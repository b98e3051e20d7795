#pragma once

/// Something that breaks and that the repair shop can mend.
class IPickableRusak {
  public:
    virtual ~IPickableRusak() = default;
    virtual bool IsRusak() const = 0;
    virtual void FixRusak() = 0;
};
