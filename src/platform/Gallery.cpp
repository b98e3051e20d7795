/*
 * Saves a picture as a PNG file in an album below the user's pictures folder. Save finds that
 * folder, makes the album if need be, picks a name that is still free and writes the file within
 * the call; only the answer comes later, through a tween of zero seconds. Access is granted at
 * once, but is reported in the same delayed way.
 */
#include "platform/Gallery.h"

#include <cstdlib>
#include <ctime>
#include <filesystem>
#include <fstream>

#include "engine/Tween.h"
#include "engine/render/Picture.h"

namespace engine {

namespace fs = std::filesystem;

namespace {

/// The folder that the desktop calls the user's pictures; ~/Pictures when it has no opinion.
fs::path PicturesFolder() {
    const char* home = std::getenv("HOME");
    // An unset and an empty variable count the same; without a home the temporary folder takes its
    // place.
    fs::path homeFolder = home && *home ? fs::path(home) : fs::temp_directory_path();
    const char* config = std::getenv("XDG_CONFIG_HOME");
    std::ifstream desktop((config && *config ? fs::path(config) : homeFolder / ".config") / "user-dirs.dirs");
    // A line of it: XDG_PICTURES_DIR="$HOME/Bilder"
    const std::string key = "XDG_PICTURES_DIR=\"", homeName = "$HOME";
    for (std::string line; std::getline(desktop, line);) {
        if (!line.starts_with(key)) continue;
        // The key has 18 characters. In the line above, the closing quote stands at 30, so 30 - 18
        // = 12 characters are taken: $HOME/Bilder.
        std::string folder = line.substr(key.size(), line.rfind('"') - key.size());
        if (folder.starts_with(homeName)) folder = homeFolder.string() + folder.substr(homeName.size());
        // A relative path is passed over and the search goes on.
        if (fs::path(folder).is_absolute()) return folder;
    }
    return homeFolder / "Pictures";
}

/// Named by the time, with a number behind it when there are several in a second.
fs::path FreshFile(const fs::path& album) {
    std::time_t now = std::time(nullptr);
    char name[64];
    std::strftime(name, sizeof name, "Lanora %Y-%m-%d %H.%M.%S", std::localtime(&now));
    fs::path file = album / (std::string(name) + ".png");
    // The second photo of a second gets " (2)", the third " (3)"; an existing file is never
    // chosen.
    for (int i = 2; fs::exists(file); ++i) file = album / (std::string(name) + " (" + std::to_string(i) + ").png");
    return file;
}

class LocalGallery : public Gallery {
    bool IsAuthorized() const override { return true; }

    void RequestAccess(std::function<void(bool, std::string)> done) override {
        Tween::Later(0, [done = std::move(done)] { done(true, ""); }).RealTime();
    }

    void Save(const Picture& photo, std::function<void(std::string)> done) override {
        std::string error;
        // Finding the folder, making the album and testing for a free name can each throw; the
        // message then becomes the answer, so done is called in that case too.
        try {
            fs::path album = PicturesFolder() / "Lanora";
            fs::create_directories(album);
            fs::path file = FreshFile(album);
            if (photo.IsEmpty()) {
                error = "the photo is empty";
            } else if (!photo.SavePng(file)) {
                error = file.string() + " can't be written";
            }
        } catch (const fs::filesystem_error& failure) {
            error = failure.what();
        }
        // done must not run inside Save, and gets its own copy of the error because the local one
        // is gone by then.
        Tween::Later(0, [done = std::move(done), error] { done(error); }).RealTime();
    }
};

}  // namespace

std::unique_ptr<Gallery> Gallery::MakeLocal() { return std::make_unique<LocalGallery>(); }

}  // namespace engine
