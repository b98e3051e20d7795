// What is running in the world and has to do with the picture: kept by the components, read by the renderer.
#pragma once

#include <algorithm>
#include <vector>

#include "engine/Space.h"

namespace engine {

class Camera;
class DetailLevels;
class Environment;
class Light;
class LineRenderer;
class Mesh;
class ModelRenderer;
class Outline;
class ParticleEmitter;
class Room;

/// A model renderer with what was last found out about it.
struct ShownModel {
    ModelRenderer* renderer;
    Mesh* mesh = nullptr;
    Mesh* coarse = nullptr;
    Mesh* far = nullptr;
    Vec4 rows[3];          ///< its place in the world, by rows
    Vec3 center{0}, half{0};
    float radius = 0;
    uint32_t pose = 0, meshVersion = 0;
    int restingFrames = 1000;  ///< since it last moved or changed
    bool fresh = true;         ///< until shadows were drawn with it
    bool inStillShadows = false;
    bool joinsStillShadows = false;  ///< once those being drawn are complete
    int level = 0;         ///< of its group of detail levels; 0: the first, or it has none
    bool hidden = false;   ///< by its group or by walls, for the camera being drawn
};

struct Shown {
    std::vector<ShownModel> models;
    std::vector<Camera*> cameras;
    std::vector<Light*> lights;
    std::vector<Environment*> environments;
    std::vector<Outline*> outlines;
    std::vector<LineRenderer*> lines;
    std::vector<ParticleEmitter*> emitters;
    std::vector<DetailLevels*> detailLevels;
    std::vector<Room*> rooms;
    bool stillShadowsStale = true;

    static Shown& Get() {
        static Shown shown;
        return shown;
    }
    template <class T>
    static void Add(std::vector<T*>& list, T* one) {
        list.push_back(one);
    }
    template <class T>
    static void Remove(std::vector<T*>& list, T* one) {
        list.erase(std::remove(list.begin(), list.end(), one), list.end());
    }
};

}  // namespace engine
