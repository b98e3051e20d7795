// For those who lay out places: one template by itself, a plan with a metre grid, and where things are.
#pragma once

#include <string>

#include "engine/Math.h"
#include "engine/Ref.h"

namespace engine {

class Object;

/// All answer an empty text, or what went wrong.
namespace survey {

/// The template alone on a plain floor in daylight, seen whole; `yaw` walks around it, 0 stands before its front.
std::string Show(const std::string& path, float yaw, float pitch);

/// A picture from above of a square: a line each metre, a strong one each ten, and the names of what stands there.
/// The frame between its making and `Save` lays out the names.
class Plan {
  public:
    /// What is higher than `top` is cut off, so that one looks into rooms.
    Plan(Vec2 middle, float side, float top);
    ~Plan();
    Plan(const Plan&) = delete;
    std::string Save(const std::string& file);

  private:
    Ref<Object> sheet_, eye_;
    float side_;
};

/// Prints place, direction and size.
std::string PrintPlace(const Object& object);

}  // namespace survey
}  // namespace engine
