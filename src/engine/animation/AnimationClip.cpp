/*
 * Turns the sparse keys of a clip into evenly spaced samples, about 30 a second, which are kept
 * for later calls. GetSamples builds a KeyCurve for each set of keys and reads it at every sample
 * time. Rotations are stored as quaternions, positions and scales as vectors, and component fields
 * in two versions, smooth and jumping.
 */
#include "engine/animation/AnimationClip.h"

#include <algorithm>
#include <cmath>
#include <functional>

#include "engine/animation/ClipSamples.h"

namespace engine {

DESCRIBE(PartCurves) { FIELDS(rotation, position, scale); }
DESCRIBE(FieldCurve) { FIELDS(part, field, keys); }
DESCRIBE(ClipEvent) { FIELDS(time, name); }
DESCRIBE(AnimationClip) { FIELDS(length, loop, parts, fields, events); }

namespace {

/// A smooth curve through keys [time, values ...]. It is flat at its turning points, so that it never
/// swings past a key.
class KeyCurve {
  public:
    KeyCurve(std::vector<std::vector<float>> keys, float length, bool loop) : keys_(std::move(keys)) {
        // The longest key sets the width, and shorter ones are filled up with zeros: beside [1, 5,
        // 6, 7], a key [0, 2] reads as 2, 0, 0.
        for (const auto& key : keys_) width_ = std::max(width_, int(key.size()) - 1);
        for (auto& key : keys_) key.resize(size_t(width_) + 1);
        // Stable, so keys of equal time stay in their written order; between other keys such a
        // pair makes a sudden step to the later one.
        std::stable_sort(keys_.begin(), keys_.end(), [](auto& a, auto& b) { return a[0] < b[0]; });
        if (keys_.empty()) return;
        // A loop goes on into its own beginning: it gets the keys of the rounds before and after.
        if (loop && keys_.size() > 1) {
            // Keys at both 0 and the end mean the same moment, so the last one is left out. With
            // length 2, keys at 0, 1, 2 become -2, -1, 0, 1, 2, 3, and the key at 2 has the values
            // of the first.
            bool closed = keys_.back()[0] >= length - 1e-4f && keys_.front()[0] <= 1e-4f;
            std::vector<std::vector<float>> round(keys_.begin(), keys_.end() - (closed ? 1 : 0));
            std::vector<std::vector<float>> all;
            for (float shift : {-length, 0.f, length}) {
                for (auto key : round) {
                    key[0] += shift;
                    all.push_back(std::move(key));
                }
            }
            keys_ = std::move(all);
        }
        slopes_.assign(keys_.size(), std::vector<float>(size_t(width_) + 1));
        // The outermost keys keep slope 0. In a loop these are keys of the neighbouring rounds, so
        // the seam itself gets a proper slope.
        for (size_t i = 1; i + 1 < keys_.size(); ++i) {
            float before = keys_[i][0] - keys_[i - 1][0], after = keys_[i + 1][0] - keys_[i][0];
            // Keys at the same time would divide by zero; they stay flat.
            if (before <= 0 || after <= 0) continue;
            // Slopes of 1 before and 3 after give 1.5; if they differ in sign or one is 0, the
            // slope stays 0.
            for (int v = 1; v <= width_; ++v) {
                float in = (keys_[i][size_t(v)] - keys_[i - 1][size_t(v)]) / before;
                float out = (keys_[i + 1][size_t(v)] - keys_[i][size_t(v)]) / after;
                // The harmonic mean: smooth, and too small to overshoot either neighbour.
                if (in * out > 0) slopes_[i][size_t(v)] = 2 * in * out / (in + out);
            }
        }
    }
    int Width() const { return width_; }
    // Needs at least one key and a `value` below Width(). Outside the keys the nearest one holds;
    // `jumps` holds each key until the next.
    float At(float time, int value, bool jumps = false) const {
        size_t v = size_t(value) + 1;
        if (time <= keys_.front()[0]) return keys_.front()[v];
        if (time >= keys_.back()[0]) return keys_.back()[v];
        // The checks above keep this search within the list and make sure that b lies later than
        // a, so the length below isn't zero.
        size_t next = 1;
        while (keys_[next][0] <= time) ++next;
        const auto &a = keys_[next - 1], &b = keys_[next];
        if (jumps) return a[v];
        // A cubic Hermite blend. Slopes are per second, hence the factor `length`. From 0 to 10
        // with flat ends, a quarter of the way gives 1.5625.
        float length = b[0] - a[0], t = (time - a[0]) / length, t2 = t * t, t3 = t2 * t;
        return (2 * t3 - 3 * t2 + 1) * a[v] + (t3 - 2 * t2 + t) * length * slopes_[next - 1][v] +
               (3 * t2 - 2 * t3) * b[v] + (t3 - t2) * length * slopes_[next][v];
    }

  private:
    std::vector<std::vector<float>> keys_, slopes_;
    int width_ = 0;
};

std::vector<std::vector<float>> Rows(const std::vector<Vec4>& keys) {
    std::vector<std::vector<float>> rows;
    for (const Vec4& key : keys) rows.push_back({key.x, key.y, key.z, key.w});
    return rows;
}

}  // namespace

// Defined here because the header only declares ClipSamples, and the unique_ptr needs the whole
// type to delete it.
AnimationClip::AnimationClip() = default;
AnimationClip::~AnimationClip() = default;

const ClipSamples& AnimationClip::GetSamples() const {
    // Once made, the samples are returned without another look at the keys.
    if (samples_) return *samples_;
    samples_ = std::make_unique<ClipSamples>();
    ClipSamples& made = *samples_;
    made.length = std::max(length, 0.001f);
    // The 0.01 keeps rounding errors from adding an interval: 1 second gives 30, 0.51 seconds give
    // 16. There is at least one, as the times are divided by this number.
    made.intervals = std::max(1, int(std::ceil(made.length * 30 - 0.01f)));
    auto forEachMoment = [&](const std::function<void(float)>& take) {
        // Both ends are included, so there is one more sample than intervals.
        for (int i = 0; i <= made.intervals; ++i) take(made.length * float(i) / float(made.intervals));
    };
    for (const auto& [path, curves] : parts) {
        ClipSamples::Part& part = made.parts.emplace_back();
        part.path = path;
        if (!curves.rotation.empty()) {
            // Angles are blended before they become quaternions, so keys from 0 to 360 degrees
            // make a full turn.
            KeyCurve curve(Rows(curves.rotation), length, loop);
            forEachMoment([&](float t) {
                Quat turn = FromEuler({curve.At(t, 0), curve.At(t, 1), curve.At(t, 2)});
                // Neighbours on the same side of the sphere can be blended by their numbers.
                if (!part.rotation.empty() && glm::dot(turn, part.rotation.back()) < 0) turn = -turn;
                part.rotation.push_back(turn);
            });
        }
        auto sample = [&](const std::vector<Vec4>& keys, std::vector<Vec3>& to) {
            if (keys.empty()) return;
            KeyCurve curve(Rows(keys), length, loop);
            forEachMoment([&](float t) { to.push_back({curve.At(t, 0), curve.At(t, 1), curve.At(t, 2)}); });
        };
        sample(curves.position, part.position);
        sample(curves.scale, part.scale);
    }
    for (const FieldCurve& field : fields) {
        if (field.keys.empty()) continue;
        // The jumping curve doesn't loop: before its first key it holds that key's value, not the
        // last one of the round before.
        KeyCurve curve(field.keys, length, loop), jumping(field.keys, length, false);
        ClipSamples::Field& to = made.fields.emplace_back();
        to.part = field.part;
        to.field = field.field;
        forEachMoment([&](float t) {
            Vec4 value(0), step(0);
            // At most four values fit; those that the keys don't have stay 0.
            for (int i = 0; i < std::min(curve.Width(), 4); ++i) {
                value[i] = curve.At(t, i);
                step[i] = jumping.At(t, i, true);
            }
            to.smooth.push_back(value);
            to.jumping.push_back(step);
        });
    }
    return made;
}

}  // namespace engine
