#pragma once

#include <string>

/// What an object keeps when it is carried, stored or saved, as one text that only its own code reads.
class IItemProperties {
  public:
    virtual ~IItemProperties() = default;
    virtual std::string GetItemProperties() const = 0;  ///< empty when there is nothing to keep
    virtual void SetItemProperties(const std::string& itemProperties) = 0;
};
