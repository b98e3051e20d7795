// What all services have in common: one of each, which can be replaced.
//
//     CloudSave::Get().Synchronise();
//     CloudSave::Use(std::make_unique<MyCloud>());   // a phone's own, or a test's
//
// Every world begins with the local stand-in, which needs no account, no network and no phone.
#pragma once

#include <memory>

#include "engine/World.h"

namespace engine {

template <class T>
class Service {
  public:
    virtual ~Service() = default;
    static T& Get() {
        std::unique_ptr<T>& current = Current();
        if (!current) current = T::MakeLocal();
        return *current;
    }
    /// Null goes back to the local stand-in.
    static void Use(std::unique_ptr<T> service) { Current() = std::move(service); }

  private:
    static std::unique_ptr<T>& Current() {
        static std::unique_ptr<T> current;
        [[maybe_unused]] static const bool registered = (detail::OnWorldEnd([] { current.reset(); }), true);
        return current;
    }
};

}  // namespace engine
