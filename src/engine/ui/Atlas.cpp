/*
 * Packs small pictures into shared pages. Add looks for room on the newest page only and opens
 * another when there is none; space is not given back, and older pages are not searched again.
 * Each page starts with a white patch, so shapes in one colour can use any of them.
 */
#include "engine/ui/Atlas.h"

#include <algorithm>
#include <vector>

#include "engine/render/Texture.h"

namespace engine {

namespace {

/// Filled in shelves, each as high as its first picture.
struct Page {
    struct Shelf {
        int top, height, used;
    };
    std::shared_ptr<Texture> texture;
    std::vector<Shelf> shelves;
    int filled = 0;

    Page() {
        texture = Texture::CreateBlank(Atlas::kPageSize, Atlas::kPageSize);
        texture->shrinks = false;
        const std::vector<uint8_t> white(4 * 4 * 4, 255);
        texture->Update(0, 0, 4, 4, white.data());
        // The patch is 4 pixels wide and high, and kWhite points at its middle; the shelf takes 6,
        // which keeps neighbours 2 pixels away.
        shelves.push_back({0, 6, 6});
        filled = 6;
    }
    // A picture 20 high fits shelves from 20 to 29 high. Without one a new shelf is opened; x and
    // y are set only on success.
    bool Find(int width, int height, int& x, int& y) {
        for (Shelf& shelf : shelves) {
            // A shelf much higher than the picture is kept for higher ones.
            if (shelf.height < height || shelf.height > height + height / 4 + 4) continue;
            if (shelf.used + width > Atlas::kPageSize) continue;
            x = shelf.used;
            y = shelf.top;
            shelf.used += width;
            return true;
        }
        if (filled + height > Atlas::kPageSize) return false;
        shelves.push_back({filled, height, width});
        x = 0;
        y = filled;
        filled += height;
        return true;
    }
};

std::vector<Page>& Pages() {
    static std::vector<Page> pages;
    if (pages.empty()) pages.emplace_back();
    return pages;
}

}  // namespace

Atlas::Place Atlas::Add(const Picture& picture) {
    constexpr int kGap = 1;
    int x = 0, y = 0;
    Page* page = &Pages().back();
    if (!page->Find(picture.width + kGap, picture.height + kGap, x, y)) {
        // Adding a page may move the others in memory, so the pointer is taken anew.
        page = &Pages().emplace_back();
        page->Find(picture.width + kGap, picture.height + kGap, x, y);
    }
    page->texture->Update(x, y, picture.width, picture.height, picture.pixels.data());
    const float share = 1.f / float(kPageSize);
    return {page->texture, Vec2(x, y) * share, Vec2(x + picture.width, y + picture.height) * share};
}

bool Atlas::IsPage(const Texture* texture) {
    return std::any_of(Pages().begin(), Pages().end(),
                       [&](const Page& p) { return p.texture.get() == texture; });
}

const std::shared_ptr<Texture>& Atlas::AnyPage() {
    return Pages().front().texture;
}

}  // namespace engine
