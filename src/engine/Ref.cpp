/*
 * A thing and its references share one counted Life: the thing is its first holder, the last
 * release deletes it.
 */
#include "engine/Ref.h"

namespace engine {

Thing::Thing() : life_(new detail::Life{1, this}) {}
Thing::~Thing() {
    life_->thing = nullptr;
    detail::Release(life_);
}

detail::Life* detail::LifeOf(const Thing* thing) { return thing ? thing->life_ : nullptr; }
void detail::Release(Life* life) {
    if (--life->holders == 0) delete life;
}

}  // namespace engine
