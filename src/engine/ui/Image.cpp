/*
 * Draws images as layers on a Sheet: shadow, lip, then picture or plain shape, then border, each
 * covering the one before. A partly filled image is drawn whole but cut by straight lines set in
 * sheet.sides, once for each piece that FillSides returns. AddTo must stamp every field that Draw
 * reads, or a change to it wouldn't show until something else has the canvas rebuilt.
 */
#include "engine/ui/Image.h"

#include <algorithm>
#include <cmath>
#include <glm/common.hpp>

#include "engine/render/Texture.h"
#include "engine/ui/Sheet.h"
#include "engine/ui/Stamp.h"

namespace engine {

DESCRIBE(Image) {
    FIELDS(sprite, keepAspect, slices, radius, bottomColor, border, borderColor, lip, lipColor, shadow,
           shadowColor, shadowOffset, fill, fillAmount);
    OPERATIONS(SetSprite, SetFillAmount);
}
DESCRIBE(RawImage) {
    FIELDS(picture, part, radius);
}

void Image::AddTo(Stamp& stamp) const {
    Graphic::AddTo(stamp);
    stamp.Add(sprite.Get()).Add(keepAspect).Add(slices).Add(radius).Add(border).Add<Color>(borderColor);
    stamp.Add(lip).Add<Color>(lipColor).Add(shadow).Add<Color>(shadowColor).Add(shadowOffset);
    // Whether there is a bottom colour is stamped apart from its value, so that setting or
    // removing it is noticed too.
    stamp.Add(fill).Add(fillAmount).Add(bottomColor.has_value());
    if (bottomColor) stamp.Add<Color>(*bottomColor);
}

namespace {

/// The lines that leave `amount` of the box visible, in one or two pieces.
std::vector<std::vector<Sheet::Side>> FillSides(FillKind kind, float amount, const Box& box) {
    const Vec2 size = box.Size(), middle = (box.min + box.max) * 0.5f;
    switch (kind) {
        case FillKind::FromLeft:
            // A side keeps the points whose product with its normal is at least its second number.
            // For a box from x 100 to 300 and an amount of 0.25 that is -x >= -150, so x up to
            // 150.
            return {{{{-1, 0}, -(box.min.x + size.x * amount)}}};
        case FillKind::FromRight:
            return {{{{1, 0}, box.max.x - size.x * amount}}};
        case FillKind::FromBottom:
            return {{{{0, -1}, -(box.min.y + size.y * amount)}}};
        case FillKind::FromTop:
            return {{{{0, 1}, box.max.y - size.y * amount}}};
        default:
            break;
    }
    // Slices of a pie, half a turn each at most. The pointer turns from the top.
    const float way = kind == FillKind::Clockwise ? 1.f : -1.f;
    // A line through the middle, `turn` of the way round; side 1 keeps what comes after it, -1
    // what comes before. Clockwise, edge(0, 1) keeps the right half and edge(0.25, -1) the upper
    // half: together the first quarter.
    auto edge = [&](float turn, float side) {
        float angle = turn * 2 * kPi;
        Vec2 normal = Vec2(std::cos(angle) * way, -std::sin(angle)) * side;
        return Sheet::Side{normal, normal.x * middle.x + normal.y * middle.y};
    };
    std::vector<std::vector<Sheet::Side>> pieces{{edge(0, 1), edge(std::min(amount, 0.5f), -1)}};
    // Two lines can't enclose more than half a turn. An amount of 0.75 gives the right half and
    // then the lower left quarter.
    if (amount > 0.5f) pieces.push_back({edge(0.5f, 1), edge(amount, -1)});
    return pieces;
}

}  // namespace

void Image::Draw(Sheet& sheet) const {
    Box box = sheet.area;
    if (keepAspect && sprite.Get() && sprite->Size().x > 0 && sprite->Size().y > 0) {
        Vec2 room = box.Size(), size = sprite->Size();
        // The smaller factor wins: a 50 x 50 sprite in a room of 200 x 100 grows to 100 x 100 and
        // is moved 50 to the right, into the middle.
        size *= std::min(room.x / size.x, room.y / size.y);
        box.min += (room - size) * 0.5f;
        box.max = box.min + size;
    }
    auto draw = [&] {
        if (shadow > 0) {
            Box below{box.min + shadowOffset, box.max + shadowOffset};
            Color faded = shadowColor;
            // Shadow and lip take on the alpha of `color`, so that they fade with the face.
            faded.a *= color.a;
            sheet.Shadow(below, radius, shadow,
                         std::max(std::abs(shadowOffset.x), std::abs(shadowOffset.y)) + 1, faded);
        }
        Box face = box;
        if (lip > 0) {
            Color rim = lipColor;
            rim.a *= color.a;
            sheet.Fill(box, radius, rim);
            // The box was filled in the lip's colour; raising the lower edge of the face leaves a
            // strip of it visible.
            face.min.y += lip;
        }
        if (sprite.Get()) {
            Vec2 size = face.Size();
            Sprite::Place place = sprite->PlaceFor(size * sheet.DrawnPixels());
            if (slices == Edges()) {
                sheet.Picture(place.texture, face, place.min, place.max, color, radius);
            } else {
                // The rim keeps its size; only the middle is stretched.
                Vec2 own = glm::max(sprite->Size(), Vec2(1));
                // One factor for all four sides keeps the corners in shape. Slices of 30 and 30 in
                // a width of 40 shrink to 20 each, so they meet and don't overlap.
                float squeeze = std::min({1.f, size.x / std::max(slices.left + slices.right, 1.f),
                                          size.y / std::max(slices.top + slices.bottom, 1.f)});
                const float x[] = {face.min.x, face.min.x + slices.left * squeeze,
                                   face.max.x - slices.right * squeeze, face.max.x};
                // Runs from the top down, as v does below, so that rows of the picture and of the
                // rectangle match.
                const float y[] = {face.max.y, face.max.y - slices.top * squeeze,
                                   face.min.y + slices.bottom * squeeze, face.min.y};
                const float u[] = {0, slices.left / own.x, 1 - slices.right / own.x, 1};
                const float v[] = {0, slices.top / own.y, 1 - slices.bottom / own.y, 1};
                for (int row = 0; row < 3; ++row) {
                    for (int column = 0; column < 3; ++column) {
                        Box cell{{x[column], y[row + 1]}, {x[column + 1], y[row]}};
                        // A side without a slice gives cells of no width or height.
                        if (cell.Size().x <= 0 || cell.Size().y <= 0) continue;
                        sheet.Picture(place.texture, cell,
                                      glm::mix(place.min, place.max, Vec2(u[column], v[row])),
                                      glm::mix(place.min, place.max, Vec2(u[column + 1], v[row + 1])), color);
                    }
                }
            }
        } else {
            // Under an opaque border the colour ends half way, so that it can't shine out at the soft edge.
            float inset = border > 0 && borderColor.a >= 1 ? std::min(border * 0.5f, 1.f) : 0;
            sheet.Fill(face.Shrunk(inset), std::max(radius - inset, 0.f), color,
                       bottomColor ? Color(*bottomColor) : Color(color));
        }
        sheet.Border(face, radius, border, borderColor);
    };
    // A full image skips the cutting; an empty one draws nothing at all, not even its shadow.
    if (fill == FillKind::Whole || fillAmount >= 1) return draw();
    if (fillAmount <= 0) return;
    for (auto& piece : FillSides(fill, fillAmount, box)) {
        sheet.sides = std::move(piece);
        draw();
    }
    // Otherwise the lines of the last piece would go on cutting whatever is drawn on this sheet
    // next.
    sheet.sides.clear();
}

void RawImage::AddTo(Stamp& stamp) const {
    Graphic::AddTo(stamp);
    stamp.Add(texture.get()).Add(picture.Get()).Add(part).Add(radius);
}

void RawImage::Draw(Sheet& sheet) const {
    Sprite::Place place;
    if (texture) {
        place.texture = texture;
    } else if (picture.Get()) {
        place = picture->PlaceFor(sheet.area.Size() * sheet.DrawnPixels());
    } else {
        return sheet.Fill(sheet.area, radius, color);
    }
    // `part` counts from the bottom, the texture from the top. {0, 0.75, 0.5, 0.25} gives 0, 0 to
    // 0.5, 0.25: the upper left. The mix below then carries that into the picture's place in its
    // texture.
    Vec2 min(part.x, 1 - part.y - part.w), max(part.x + part.z, 1 - part.y);
    sheet.Picture(place.texture, sheet.area, glm::mix(place.min, place.max, min),
                  glm::mix(place.min, place.max, max), color, radius);
}

}  // namespace engine
