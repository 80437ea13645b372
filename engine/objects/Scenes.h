#pragma once

#include <memory>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/objects/Event.h"
#include "engine/objects/GameObject.h"

class SceneLoad;
class SceneLoader;

// A Single scene replaces all other scenes and becomes the active one. An Added scene joins them.
enum class SceneMode { Single, Added };

// Objects that are loaded and unloaded together.
class Scene final : public Tracked {
 public:
  explicit Scene(std::string_view name) : name(name) {}

  const std::string& Name() const { return name; }
  std::span<const std::unique_ptr<GameObject>> Roots() const { return roots; }

 private:
  friend class GameObject;
  friend class Scenes;

  std::string name;
  std::vector<std::unique_ptr<GameObject>> roots;
};

// All loaded scenes. Their names may be given in any letter case.
class Scenes {
 public:
  enum Priority { Normal, High };

  // Loads content/scenes/<name>.json during the next frames. Include SceneLoad.h to call this. Several loads end in the
  // order in which they were started. If the scene is missing, reports a fault and returns a load that has already
  // ended.
  static SceneLoad Load(std::string_view name, SceneMode mode = SceneMode::Single);
  // Loads the scene before it returns. Returns null if the scene is missing.
  static Scene* LoadNow(std::string_view name, SceneMode mode = SceneMode::Single);
  static bool IsLoading();
  // Sets how long loading may take in each frame: 4 ms with Normal, 12 ms with High.
  static void SetPriority(Priority priority);

  // The scene in which objects without a parent are created. If no scene is loaded, this creates one without a name.
  static Scene& Active();
  // The scene of all objects that outlive a change of scenes; see GameObject::KeepAcrossScenes. It is never unloaded.
  static Scene& Kept();
  static Scene* Get(std::string_view name);
  // The scenes in the order in which they were loaded, after Kept(). Don't use the list any more when a scene has been
  // loaded or unloaded.
  static std::span<const std::unique_ptr<Scene>> All();

  // Adds an empty scene, to which the caller adds objects.
  static Scene& Create(std::string_view name);
  static bool SetActive(std::string_view name);
  // Destroys the scene's objects and sets the time scale back to 1. Returns false if the scene isn't loaded.
  static bool Unload(std::string_view name);
  // Destroys the objects of all scenes, also of Kept(). Called at the end of the App.
  static void DestroyAll();
  // App calls these two in every frame.
  static void AdvanceLoads();
  static void FreeUnloaded();

  // These two find only active objects. In a path such as "window/close", "window" may be anywhere in the scenes; the
  // rest is found as in GameObject::Find.
  static GameObject* Find(std::string_view nameOrPath);
  static GameObject* FindTagged(std::string_view tag);
  template <class T>
  static T* FindOne(bool alsoInactive = false);
  template <class T>
  static std::vector<T*> FindAll(bool alsoInactive = false);

  // These three events pass names of scenes: OnActiveChanged the old and the new active scene, OnLoaded and OnUnloaded
  // the scene that was loaded or unloaded.
  static Event<const std::string&, const std::string&> OnActiveChanged;
  static Event<const std::string&> OnLoaded;
  static Event<const std::string&> OnUnloaded;

 private:
  friend class SceneLoader;

  // Adds a scene that SceneLoader has built to the loaded ones. If it becomes the active scene, returns the name of the
  // scene that was active before.
  static std::optional<std::string> Enter(std::unique_ptr<Scene> scene, SceneMode mode);
  static void Unload(Scene& scene);
  static std::vector<GameObject*> Roots(bool alsoInactive);
  static void Activate(Scene& scene, const std::string& from);
  static void DestroyObjects(Scene& scene);
};

template <class T>
T* Scenes::FindOne(bool alsoInactive) {
  for (const GameObject* const root : Roots(alsoInactive)) {
    if (T* const found = root->GetFirstBelow<T>(alsoInactive)) return found;
  }
  return nullptr;
}

template <class T>
std::vector<T*> Scenes::FindAll(bool alsoInactive) {
  std::vector<T*> all;
  for (const GameObject* const root : Roots(alsoInactive)) {
    for (T* const found : root->GetBelow<T>(alsoInactive)) all.push_back(found);
  }
  return all;
}
