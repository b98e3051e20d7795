/*
 * Turns JSON text into values and back. ParseText parses a document into a tree of its own and
 * lends it out through a Reader; the codecs pull values from it, and members and elements give
 * further Readers that point into the same tree and carry their place for complaints. Writer goes
 * the other way and appends text directly, without a tree. Records are handled field by field
 * through their TypeInfo, whose fields lead back to the reading, writing and copying of their own
 * types.
 */
#include "engine/Value.h"

#include <nlohmann/json.hpp>

#include <charconv>
#include <cmath>

#include "engine/Describe.h"
#include "engine/Log.h"

namespace engine {

using Json = nlohmann::ordered_json;

namespace {
// Missing members point here; being static, it outlives the call that hands out its address.
const Json kNull;
const Json& As(const void* node) { return *static_cast<const Json*>(node); }
}  // namespace

bool Reader::IsNull() const { return As(node_).is_null(); }
bool Reader::IsArray() const { return As(node_).is_array(); }
bool Reader::IsObject() const { return As(node_).is_object(); }
bool Reader::IsString() const { return As(node_).is_string(); }
bool Reader::IsNumber() const { return As(node_).is_number(); }

bool Reader::Read(bool& value) const {
    if (!As(node_).is_boolean()) return Complain("true or false is expected");
    value = As(node_).get<bool>();
    return true;
}

bool Reader::Read(int64_t& value) const {
    const Json& json = As(node_);
    if (json.is_number_integer()) {
        value = json.get<int64_t>();
        return true;
    }
    if (json.is_number_float()) {
        double number = json.get<double>();
        // A 3.0 passes as 3, a 3.5 doesn't. The bound stays under 2^63, about 9.22e18, from where
        // on the cast is undefined.
        if (number == std::floor(number) && std::abs(number) < 9e18) {
            value = int64_t(number);
            return true;
        }
    }
    return Complain("a whole number is expected");
}

bool Reader::Read(double& value) const {
    if (!As(node_).is_number()) return Complain("a number is expected");
    value = As(node_).get<double>();
    return true;
}

bool Reader::Read(std::string& value) const {
    if (!As(node_).is_string()) return Complain("a text is expected");
    value = As(node_).get_ref<const std::string&>();
    return true;
}

size_t Reader::Size() const { return As(node_).size(); }

Reader Reader::At(size_t index) const {
    return Reader(&As(node_).at(index), *scope_, place_ + "[" + std::to_string(index) + "]");
}

bool Reader::Has(std::string_view key) const { return As(node_).is_object() && As(node_).contains(key); }

// A missing key still gets its place, so that a complaint can name it: key speed within door gives
// door.speed.
Reader Reader::Member(std::string_view key) const {
    const Json* found = &kNull;
    if (As(node_).is_object()) {
        auto it = As(node_).find(key);
        if (it != As(node_).end()) found = &*it;
    }
    std::string place = place_;
    if (!place.empty()) place += '.';
    place += key;
    return Reader(found, *scope_, std::move(place));
}

std::vector<std::string> Reader::Keys() const {
    std::vector<std::string> keys;
    if (As(node_).is_object()) {
        for (auto it = As(node_).begin(); it != As(node_).end(); ++it) keys.push_back(it.key());
    }
    return keys;
}

// Bytes that aren't valid UTF-8 are replaced; by default dump would throw.
std::string Reader::Text() const { return As(node_).dump(-1, ' ', false, Json::error_handler_t::replace); }

bool Reader::Complain(const std::string& what) const {
    scope_->Complain(place_, what);
    return false;
}

/// The text grows as it is written: a save must not hold up the game.
struct Writer::State {
    std::string text;
    std::string closers;  ///< of what is open, the innermost last
    bool follows = false;  ///< something stands before the next piece, so that a comma is due

    // Called before each value, key or opening bracket. In [1,2] the bracket clears the flag, the
    // 1 finds no comma due and sets it, and the 2 gets one.
    void Comma() {
        if (follows) text += ',';
        follows = true;
    }
    void Quote(std::string_view words) {
        size_t start = text.size();
        text += '"';
        for (unsigned char letter : words) {
            // The text goes back to its state before the opening quote, since the library then
            // quotes the words as a whole.
            if (letter < ' ' || letter > '~') {
                // Rare: letters beyond ASCII, which must be whole, and signs that can't stand as they are.
                text.resize(start);
                text += Json(words).dump(-1, ' ', false, Json::error_handler_t::replace);
                return;
            }
            if (letter == '"' || letter == '\\') text += '\\';
            text += char(letter);
        }
        text += '"';
    }
    template <class Number>
    void Put(Number value) {
        char digits[32];
        char* end = std::to_chars(digits, digits + sizeof digits, value).ptr;
        std::string_view number(digits, size_t(end - digits));
        text += number;
        // to_chars writes 3.0 as 3, which would read back as an integer; the suffix keeps it a
        // floating-point number.
        if (std::is_floating_point_v<Number> && number.find_first_of(".e") == number.npos) text += ".0";
    }
};

Writer::Writer() : state_(std::make_unique<State>()) {}
Writer::~Writer() = default;

void Writer::Null() {
    state_->Comma();
    state_->text += "null";
}
void Writer::Write(bool value) {
    state_->Comma();
    state_->text += value ? "true" : "false";
}
void Writer::Write(int64_t value) {
    state_->Comma();
    state_->Put(value);
}
void Writer::Write(double value) {
    state_->Comma();
    // JSON has no infinity or NaN, so 0 is written in their place.
    state_->Put(std::isfinite(value) ? value : 0.0);
}
// Not passed on as a double: 0.1f would then come out as 0.10000000149011612.
void Writer::Write(float value) {
    state_->Comma();
    state_->Put(std::isfinite(value) ? value : 0.f);
}
void Writer::Write(const std::string& value) {
    state_->Comma();
    state_->Quote(value);
}
void Writer::BeginArray() {
    state_->Comma();
    state_->text += '[';
    state_->closers += ']';
    state_->follows = false;
}
void Writer::BeginObject() {
    state_->Comma();
    state_->text += '{';
    state_->closers += '}';
    state_->follows = false;
}
// The flag is cleared after the colon, so that the value gets no comma. One value must follow each
// key.
void Writer::Key(std::string_view key) {
    state_->Comma();
    state_->Quote(key);
    state_->text += ':';
    state_->follows = false;
}
// Needs a Begin still open, as closers must not be empty. What was closed counts as a piece, so
// the next one gets a comma.
void Writer::End() {
    state_->text += state_->closers.back();
    state_->closers.pop_back();
    state_->follows = true;
}

std::string Writer::Text(bool pretty) const {
    if (state_->text.empty()) return "null";
    // Pretty text is parsed again, so everything opened must be closed by then, or parse throws.
    return pretty ? Json::parse(state_->text).dump(2) : state_->text;
}

namespace {
/// For documents that stand alone: saves and texts.
class PlainScope : public ReadScope {
  public:
    PlainScope(std::string name, bool strict) : name_(std::move(name)), strict_(strict) {}
    void Complain(const std::string& place, const std::string& what) override {
        if (strict_) {
            log::Error("{}: {}: {}", name_, place, what);
        } else {
            log::Warning("{}: {}: {}", name_, place, what);
        }
    }
    bool IsStrict() const override { return strict_; }
    void Resolve(const std::string&, const std::string& place, std::function<void(Object*)>) override {
        Complain(place, "a reference to an object can't stand here");
    }

  private:
    std::string name_;
    bool strict_;
};
}  // namespace

/// Reading and copying go down as far as the text does, and the stack ends somewhere. No file of the game comes near.
static bool IsTooDeep(std::string_view text) {
    constexpr int kDeepest = 100;
    int depth = 0;
    for (size_t i = 0; i < text.size(); ++i) {
        switch (text[i]) {
            case '"':
                // Brackets within strings don't count. A backslash skips the next character, so an
                // escaped quote doesn't end the string.
                for (++i; i < text.size() && text[i] != '"'; ++i) {
                    if (text[i] == '\\') ++i;
                }
                break;
            case '/':
                i = text.substr(i, 2) == "/*" ? text.find("*/", i + 2) : text.find('\n', i);
                if (i == text.npos) return false;
                break;
            case '[':
            case '{':
                if (++depth > kDeepest) return true;
                break;
            case ']':
            case '}': --depth; break;
            default: break;
        }
    }
    return false;
}

bool ParseText(std::string_view text, const std::string& name, bool strict,
               const std::function<void(const Reader&)>& use) {
    PlainScope scope(name, strict);
    return ParseText(text, name, scope, use);
}

bool ParseText(std::string_view text, const std::string& name, ReadScope& scope,
               const std::function<void(const Reader&)>& use) {
    Json json;
    try {
        if (IsTooDeep(text)) throw std::runtime_error("it is nested too deeply");
        json = Json::parse(text, nullptr, true, true);
    } catch (const std::exception& error) {
        std::string what = error.what();
        // The library's messages open with a tag in brackets, such as
        // [json.exception.parse_error.101]; only the words after it are kept.
        size_t start = what.find("] ");
        what = start == what.npos ? what : what.substr(start + 2);
        if (scope.IsStrict()) {
            log::Error("{}: {}", name, what);
        } else {
            log::Warning("{}: {}", name, what);
        }
        return false;
    }
    // The tree dies on return, so the callback must not keep Readers. True means that the text was
    // parsed, even if the callback complained; what it throws isn't caught here.
    use(Reader(&json, scope, ""));
    return true;
}

bool Codec<Color>::Read(Color& v, const Reader& in) {
    // The channels are filled as one array, so they must lie in memory as r, g, b, a.
    if (!in.IsString()) return detail::ReadFloats(&v.r, 4, in);
    std::string text;
    in.Read(text);
    unsigned value = 0;
    const char* begin = text.data() + 1;
    const char* end = text.data() + text.size();
    // from_chars stops at the first character that is no hex digit, so #12345g ends short and is
    // refused.
    if ((text.size() != 7 && text.size() != 9) || text[0] != '#' ||
        std::from_chars(begin, end, value, 16).ptr != end) {
        return in.Complain("\"" + text + "\" is no colour; write \"#rrggbb\" or \"#rrggbbaa\"");
    }
    // Six digits get an alpha of 255: #ff8000 becomes ff8000ff, read as 1, 0.502, 0, 1.
    if (text.size() == 7) value = value << 8 | 255;
    v = {float(value >> 24 & 255) / 255, float(value >> 16 & 255) / 255, float(value >> 8 & 255) / 255,
         float(value & 255) / 255};
    return true;
}

void Codec<Color>::Write(const Color& v, Writer& out) { detail::WriteFloats(&v.r, 4, out); }

namespace detail {

// Three numbers will do where four are asked for, and the fourth is left alone. On a wrong item
// the ones before it are already stored.
bool ReadFloats(float* values, int count, const Reader& in) {
    if (!in.IsArray() || (int(in.Size()) != count && !(count == 4 && in.Size() == 3))) {
        return in.Complain("a list of " + std::to_string(count) + " numbers is expected");
    }
    for (size_t i = 0; i < in.Size(); ++i) {
        double number = 0;
        if (!in.At(i).Read(number)) return false;
        values[i] = float(number);
    }
    return true;
}

void WriteFloats(const float* values, int count, Writer& out) {
    out.BeginArray();
    for (int i = 0; i < count; ++i) out.Write(values[i]);
    out.End();
}

// The text decides which fields are set; those it doesn't mention keep their values.
bool ReadRecord(void* record, const TypeInfo& type, const Reader& in) {
    if (!in.IsObject()) return in.Complain("a record in {} is expected");
    bool good = true;
    for (const std::string& key : in.Keys()) {
        if (const FieldInfo* field = type.FindField(key)) {
            // The &= still makes the call after a failure, so one pass reports the other bad
            // fields too.
            good &= field->type->read(field->address(record), in.Member(key));
        } else if (in.Scope().IsStrict()) {
            good = in.Member(key).Complain(type.name + " has no such field");
        }
    }
    return good;
}

void WriteRecord(const void* record, const TypeInfo& type, Writer& out) {
    out.BeginObject();
    for (const FieldInfo* field : type.AllFields()) {
        out.Key(field->name);
        field->type->write(field->address(const_cast<void*>(record)), out);
    }
    out.End();
}

// Climbs from the type through its bases, so inherited fields are copied too. Both records must be
// of this type, as field addresses are worked out from it. The map lets references within a copied
// tree point to the copies.
void CopyRecord(void* to, const void* from, const TypeInfo& type, const CopyMap& copies) {
    for (const TypeInfo* at = &type; at; at = at->base) {
        for (const FieldInfo& field : at->fields) {
            field.type->copy(field.address(to), field.address(const_cast<void*>(from)), copies);
        }
    }
}

}  // namespace detail
}  // namespace engine
