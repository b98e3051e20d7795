// Files made by designers: by path at once, by key later, shared, with one identity each.
#pragma once

#include <functional>
#include <memory>
#include <string>
#include <typeinfo>
#include <vector>

#include "engine/Describe.h"

namespace engine {

/// A described data file: {"type": "ItemData", ...}. Everybody who names its path shares one.
class DataAsset {
  public:
    using DescribedRoot = DataAsset;
    using DescribedBase = void;
    virtual ~DataAsset() = default;
    virtual const TypeInfo& GetType() const { return StaticType(); }
    static const TypeInfo& StaticType();
    static void DescribeTo(TypeInfo&, Describer<DataAsset>&) {}
    /// After its fields were read.
    virtual void OnLoaded() {}
    std::string path;  ///< below assets/, without ending
};

/// How a kind of asset is loaded. Specialise it, or give the class `static std::shared_ptr<T> LoadAsset(path)`
/// and `static bool AssetExists(path)`.
template <class T>
struct AssetKind {
    static std::shared_ptr<void> Load(const std::string& path);
    static bool Exists(const std::string& path);
};

class Template;

class Assets {
  public:
    /// Where assets/ is; found beside the program or in the folder it runs in.
    static const std::string& Folder();
    static std::string FilePath(const std::string& path) { return Folder() + "/" + path; }
    static bool FileExists(const std::string& path);
    static std::string ReadFile(const std::string& path);  ///< empty when missing
    /// All files below a folder with that ending, without it, sorted: Assets::List("items", ".json").
    static std::vector<std::string> List(const std::string& folder, const std::string& ending);

    /// The shared asset, null after a log line when it can't be had.
    template <class T>
    static std::shared_ptr<T> Load(const std::string& path) {
        return std::static_pointer_cast<T>(LoadShared(typeid(T), path, &AssetKind<T>::Load, kEndsWithWorld<T>));
    }
    /// Never calls back inside this call, always calls back: with null on failure, not at all when the
    /// owner is gone by then.
    template <class T>
    static void LoadLater(const std::string& path, Thing* owner, std::function<void(std::shared_ptr<T>)> done) {
        CallNextFrame(owner, [path, done = std::move(done)] { done(Load<T>(path)); });
    }
    static std::shared_ptr<DataAsset> LoadData(const std::string& path);
    /// Forgets what nobody holds any more.
    static void UnloadUnused();

  private:
    using Loader = std::shared_ptr<void> (*)(const std::string&);
    static std::shared_ptr<void> LoadShared(const std::type_info& kind, const std::string& path, Loader load,
                                            bool endsWithWorld);
    /// Described assets and templates may change while a world runs; the next one reads them afresh.
    template <class T>
    static constexpr bool kEndsWithWorld = requires { typename T::DescribedRoot; } || std::is_same_v<T, Template>;
    static void CallNextFrame(Thing* owner, std::function<void()> call);
};

template <class T>
std::shared_ptr<void> AssetKind<T>::Load(const std::string& path) {
    if constexpr (requires { typename T::DescribedRoot; }) {
        return std::dynamic_pointer_cast<T>(Assets::LoadData(path));
    } else {
        return T::LoadAsset(path);
    }
}
template <class T>
bool AssetKind<T>::Exists(const std::string& path) {
    if constexpr (requires { typename T::DescribedRoot; }) {
        return Assets::FileExists(path + ".json");
    } else {
        return T::AssetExists(path);
    }
}

/// A field that names an asset; loaded at first use.
template <class T>
class Asset {
  public:
    Asset() = default;
    Asset(std::string path) : path_(std::move(path)) {}
    Asset(const char* path) : path_(path) {}
    Asset(std::shared_ptr<T> loaded) : loaded_(std::move(loaded)) {
        if constexpr (requires { loaded_->path; }) {
            if (loaded_) path_ = loaded_->path;
        }
    }
    const std::string& Path() const { return path_; }
    T* Get() const {
        if (!loaded_ && !path_.empty()) loaded_ = Assets::Load<T>(path_);
        return loaded_.get();
    }
    const std::shared_ptr<T>& Shared() const { return Get(), loaded_; }
    explicit operator bool() const { return Get() != nullptr; }
    T* operator->() const { return &**this; }
    T& operator*() const {
        if (!Get()) throw AbsentReference{false};
        return *loaded_;
    }
    bool operator==(const Asset& other) const { return Get() == other.Get(); }

  private:
    std::string path_;
    mutable std::shared_ptr<T> loaded_;
};

template <class T>
struct Codec<Asset<T>> {
    static bool Read(Asset<T>& v, const Reader& in) {
        if (in.IsNull()) return v = Asset<T>(), true;
        std::string path;
        if (!in.Read(path)) return false;
        v = Asset<T>(path);
        if (!path.empty() && in.Scope().IsStrict() && !AssetKind<T>::Exists(path)) {
            return in.Complain("no asset \"" + path + "\"");
        }
        return true;
    }
    static void Write(const Asset<T>& v, Writer& out) { out.Write(v.Path()); }
};

/// A tree of objects to make copies of: a file below templates/, or a live object used as one.
class Template {
  public:
    static std::shared_ptr<Template> LoadAsset(const std::string& path);
    static bool AssetExists(const std::string& path);
    std::string path;
    /// The original, never active and in no scene. Its components can be read.
    Ref<Object> original;
    /// What it names and doesn't contain. Part of another template or of a scene, it finds that around it.
    std::vector<std::string> missing;

    ~Template();
};

}  // namespace engine
