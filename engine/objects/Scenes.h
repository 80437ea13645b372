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

// A single scene takes the place of all others and becomes the active one.
enum class SceneMode { Single, Added };

// Objects that come and go together.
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

// The loaded scenes. Their names are found whatever their letter case.
class Scenes {
 public:
  enum Priority { Normal, High };

  // Loads content/scenes/<name>.json over the next frames; include SceneLoad.h to call it. Loads end in order.
  // A missing scene is a fault, and its load has ended at once.
  static SceneLoad Load(std::string_view name, SceneMode mode = SceneMode::Single);
  // Inside the call. Null when the scene is missing.
  static Scene* LoadNow(std::string_view name, SceneMode mode = SceneMode::Single);
  static bool IsLoading();
  // Loading takes 4 ms of a frame, with High 12.
  static void SetPriority(Priority priority);

  // Where objects without a parent go. While no scene is loaded it is one without a name.
  static Scene& Active();
  // The home of objects that are kept across scenes; it is never unloaded.
  static Scene& Kept();
  static Scene* Get(std::string_view name);
  // In the order of loading, the kept one first. Good until a scene comes or goes.
  static std::span<const std::unique_ptr<Scene>> All();

  // An empty scene, for who fills it by hand.
  static Scene& Create(std::string_view name);
  static bool SetActive(std::string_view name);
  // Destroys its objects and sets the time scale back to 1. False when it was not loaded.
  static bool Unload(std::string_view name);
  // The kept objects too; for the end of the App.
  static void DestroyAll();
  // Passes of a frame.
  static void AdvanceLoads();
  static void FreeUnloaded();

  // Active objects only; "a/b" is a path as for GameObject::Find.
  static GameObject* Find(std::string_view nameOrPath);
  static GameObject* FindTagged(std::string_view tag);
  template <class T>
  static T* FindOne(bool alsoInactive = false);
  template <class T>
  static std::vector<T*> FindAll(bool alsoInactive = false);

  // The names of the scenes: (from, to), and the one that came or went.
  static Event<const std::string&, const std::string&> OnActiveChanged;
  static Event<const std::string&> OnLoaded;
  static Event<const std::string&> OnUnloaded;

 private:
  friend class SceneLoader;

  // Lets a scene that was built out of sight join the loaded ones. When it has become the active one, gives the name
  // of the one before.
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
