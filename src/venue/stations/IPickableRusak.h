#pragma once

/// Something that breaks and that the repair shop can mend.
class IPickableRusak {
  public:
    virtual ~IPickableRusak() = default;
    virtual bool IsRusak() const = 0;
    /// Paid, and under the hammer. It is broken until it is fixed, but who leaves meanwhile finds it done.
    virtual void RepairBegins() = 0;
    virtual void FixRusak() = 0;
};
