/*
 * Turns the rows of the layer file into 32 names and 32 bit masks, where bit b of mask a says that
 * a touches b, and answers all questions about layers from them. LayerTable::Get loads the table
 * when it is first asked for and runs Prepare before handing it out. The functions of Layers and
 * the reading of a LayerMask go through Get, so names mean the same to both.
 */
#include "engine/physics/Layers.h"

#include "engine/Log.h"
#include "engine/World.h"
#include "engine/physics/LayerTable.h"

namespace engine {

DESCRIBE(LayerRow) {
    FIELDS(number, name, ignores, ignoresAll);
}
DESCRIBE(LayerTable) {
    FIELDS(gravity, layers);
}

const LayerTable& LayerTable::Get() {
    static PerWorld<std::shared_ptr<LayerTable>> table;
    if (!*table) {
        *table = Assets::Load<LayerTable>("physics/layers");
        // Without the file, no layer has a name and all touch each other.
        if (!*table) *table = std::make_shared<LayerTable>();
        (*table)->Prepare();
    }
    return **table;
}

void LayerTable::Prepare() {
    // Everything touches at first; rows only take away.
    std::fill(std::begin(touches_), std::end(touches_), ~0u);
    for (const LayerRow& row : layers) {
        if (row.number < 0 || row.number > 31) {
            log::Error("{}: layer {} has the number {}, which is not in 0..31", path, row.name, row.number);
            continue;
        }
        // Of two rows with the same number the later name stays, but what both ignore adds up.
        names_[row.number] = row.name;
    }
    // Clears both directions to keep the table symmetric: part(4, 12) clears bit 12 of mask 4 and
    // bit 4 of mask 12.
    auto part = [&](int a, int b) {
        touches_[a] &= ~(1u << b);
        touches_[b] &= ~(1u << a);
    };
    // A second pass, because a row may ignore a layer that is named further down.
    for (const LayerRow& row : layers) {
        if (row.number < 0 || row.number > 31) continue;
        for (int other = 0; row.ignoresAll && other < 32; ++other) part(row.number, other);
        for (const std::string& name : row.ignores) {
            int other = Find(name);
            if (other < 0) {
                log::Error("{}: layer {} ignores \"{}\", which is no layer", path, row.name, name);
            } else {
                part(row.number, other);
            }
        }
    }
}

int LayerTable::Find(std::string_view name) const {
    for (int i = 0; i < 32; ++i) {
        // Unused numbers have empty names, which an empty query must not match.
        if (!name.empty() && names_[i] == name) return i;
    }
    return -1;
}

int Layers::Number(std::string_view name) {
    int number = LayerTable::Get().Find(name);
    if (number >= 0) return number;
    log::Error("there is no layer \"{}\"", name);
    return layer::kDefault;
}

const std::string& Layers::Name(int number) {
    return LayerTable::Get().Name(number);
}
bool Layers::Touch(int a, int b) {
    // Both numbers wrap at 32, so 33 asks about layer 1.
    return LayerTable::Get().Touches(a) >> (b & 31) & 1;
}

LayerMask LayerMask::Named(std::initializer_list<std::string_view> names) {
    LayerMask mask;
    for (std::string_view name : names) mask = mask.With({Layers::Number(name)});
    return mask;
}

bool Codec<LayerMask>::Read(LayerMask& v, const Reader& in) {
    auto one = [&](const Reader& item) {
        if (item.IsString()) {
            std::string name;
            item.Read(name);
            if (name == "all") return v = LayerMask::All(), true;
            // Asked before Number, which would answer the default layer and let the mistake pass
            // as a choice.
            if (LayerTable::Get().Find(name) < 0) return item.Complain("there is no layer \"" + name + "\"");
            v = v.With({Layers::Number(name)});
            return true;
        }
        int64_t number = 0;
        if (!item.Read(number)) return false;
        if (number < 0 || number > 31) return item.Complain("a layer is a number from 0 to 31");
        v = v.With({int(number)});
        return true;
    };
    v = {};
    if (!in.IsArray()) return one(in);
    bool good = true;
    // A bad entry makes the result false, but those after it are still read and reported.
    for (size_t i = 0; i < in.Size(); ++i) good &= one(in.At(i));
    return good;
}

void Codec<LayerMask>::Write(const LayerMask& v, Writer& out) {
    out.BeginArray();
    for (int layer = 0; layer < 32; ++layer) {
        if (v.Has(layer)) out.Write(int64_t(layer));
    }
    out.End();
}

}  // namespace engine
