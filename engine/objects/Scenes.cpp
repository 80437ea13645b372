/*
 * Keeps the list of loaded scenes and decides which one is active. A scene joins the list through
 * Create or Enter and leaves it through Unload, which moves it to a second list; FreeUnloaded
 * frees it there once its last objects are finished. The kept scene is the first entry from the
 * start, and lookups by name skip it, so unloading by name can't reach it. The active scene is a
 * plain pointer to an entry of the list, which is why Unload has to reset it.
 */
#include "engine/objects/Scenes.h"

#include <algorithm>

#include "engine/inject/Container.h"
#include "engine/objects/Lifecycle.h"
#include "engine/objects/PerApp.h"
#include "engine/objects/Strings.h"
#include "engine/time/Clock.h"

namespace {

struct State {
  // The kept scene has index 0 before any other scene exists, so front() is valid, and code that
  // starts at index 1 leaves it alone.
  State() { scenes.push_back(std::make_unique<Scene>("Kept")); }

  // The list holds pointers, so a Scene keeps its address when the list grows or the scene moves
  // to `unloaded`.
  std::vector<std::unique_ptr<Scene>> scenes;
  // Unloaded scenes, kept until their destroyed objects are freed, because those still point to their scene.
  std::vector<std::unique_ptr<Scene>> unloaded;
  // Null at the start, and again after the active scene was unloaded with only the kept one left.
  Scene* active = nullptr;
};

PerApp<State> state;

template <class Test>
GameObject* FindActive(std::span<const std::unique_ptr<GameObject>> objects, const Test& test) {
  for (const auto& object : objects) {
    // An inactive object hides its whole branch, so its children aren't searched either.
    if (!object->IsActiveInTree()) continue;
    if (GameObject* const found = test(*object)) return found;
    if (GameObject* const found = FindActive(object->ChildList(), test)) return found;
  }
  return nullptr;
}

template <class Test>
GameObject* FindInScenes(const Test& test) {
  for (const auto& scene : state->scenes) {
    if (GameObject* const found = FindActive(scene->Roots(), test)) return found;
  }
  return nullptr;
}

}  // namespace

Event<const std::string&, const std::string&> Scenes::OnActiveChanged;
Event<const std::string&> Scenes::OnLoaded;
Event<const std::string&> Scenes::OnUnloaded;

Scene& Scenes::Active() {
  // This sets the pointer without Activate, so it raises no OnActiveChanged and doesn't restart
  // the scene's clock.
  if (!state->active) state->active = &Create("");
  return *state->active;
}

Scene& Scenes::Kept() { return *state->scenes.front(); }

Scene* Scenes::Get(std::string_view name) {
  for (const auto& scene : All().subspan(1)) {
    if (Strings::EqualIgnoringCase(scene->Name(), name)) return scene.get();
  }
  return nullptr;
}

std::span<const std::unique_ptr<Scene>> Scenes::All() { return state->scenes; }

Scene& Scenes::Create(std::string_view name) { return *state->scenes.emplace_back(std::make_unique<Scene>(name)); }

bool Scenes::SetActive(std::string_view name) {
  Scene* const scene = Get(name);
  // If the scene is already active, no event is raised, but the result is still true.
  if (scene && scene != state->active) Activate(*scene, state->active ? state->active->Name() : "");
  return scene != nullptr;
}

void Scenes::Activate(Scene& scene, const std::string& from) {
  state->active = &scene;
  Clock::RestartScene();
  OnActiveChanged.Raise(from, scene.Name());
}

std::optional<std::string> Scenes::Enter(std::unique_ptr<Scene> scene, SceneMode mode) {
  std::vector<Ref<Scene>> leaving;
  // Counts down from the newest scene to index 1, so the kept scene stays. This runs before the
  // new scene is added, or that one would be unloaded too.
  for (size_t i = All().size(); mode == SceneMode::Single && i-- > 1;) leaving.emplace_back(All()[i].get());
  Scene& entering = *state->scenes.emplace_back(std::move(scene));
  const std::string former = state->active ? state->active->Name() : "";
  // An active scene without a name counts as none here, so even an Added scene takes its place.
  if (mode == SceneMode::Added && !former.empty()) return std::nullopt;
  // Set this before the old scenes are unloaded. Otherwise Unload would find the active one among
  // them and activate another scene in between.
  state->active = &entering;
  Clock::RestartScene();
  for (const Ref<Scene>& other : leaving) {
    if (!other) continue;
    std::vector<GameObject*> roots;
    // Note the roots now, because Unload empties the list.
    for (const auto& root : other->roots) roots.push_back(root.get());
    Unload(*other);
    // Call OnDestroyed on the old scene's objects now, before the new scene's objects get OnCreated.
    for (GameObject* const root : roots) {
      if (!root->IsAlive()) root->DestroyNow();
    }
  }
  return former;
}

bool Scenes::Unload(std::string_view name) {
  Scene* const scene = Get(name);
  if (scene) Unload(*scene);
  return scene != nullptr;
}

void Scenes::Unload(Scene& scene) {
  Container::End(scene);
  // Check this after the container has ended and before the search: for a scene that is no longer
  // in the list, `place` would be the end of the list and must not be dereferenced.
  if (!scene.IsAlive()) return;
  const auto place = std::ranges::find(state->scenes, &scene, &std::unique_ptr<Scene>::get);
  // Move the pointer out before the erase, which would otherwise delete the scene while the lines
  // below still use it.
  state->unloaded.push_back(std::move(*place));
  state->scenes.erase(place);
  scene.EndLife();
  const bool wasActive = state->active == &scene;
  if (wasActive) state->active = nullptr;
  DestroyObjects(scene);
  scene.EndDependents(Ending::Destroyed);
  Clock::SetScale(1);
  // The newest remaining scene takes over. With more than one entry left, that is never the kept
  // scene.
  if (wasActive && All().size() > 1) Activate(*state->scenes.back(), scene.Name());
  if (!scene.Name().empty()) OnUnloaded.Raise(scene.Name());
}

// The index stays valid if the list grows during the loop, and a scene that is added meanwhile
// gets its turn too.
void Scenes::FreeUnloaded() {
  // While the scene was unloaded, an OnDestroyed may have created new objects in it. Destroy those too.
  for (size_t i = 0; i < state->unloaded.size(); ++i) {
    DestroyObjects(*state->unloaded[i]);
    Lifecycle::FinishDoomed();
  }
  state->unloaded.clear();
  Container::FreeEnded();
}

// The loop ends only because Destroy takes the object out of `roots`.
void Scenes::DestroyObjects(Scene& scene) {
  while (!scene.roots.empty()) scene.roots.back()->Destroy();
}

void Scenes::DestroyAll() {
  // Repeat this, because objects that are destroyed may create new ones.
  do {
    std::vector<Ref<Scene>> newestFirst;
    // Inserting at the front reverses the order, so the kept scene comes last.
    for (const auto& scene : All()) newestFirst.insert(newestFirst.begin(), scene.get());
    for (const Ref<Scene>& scene : newestFirst) {
      if (scene) Container::End(*scene);
      // Ask again, because the scene may have ended together with its container.
      if (scene) DestroyObjects(*scene);
      Lifecycle::FinishDoomed();
    }
    FreeUnloaded();
  } while (!Roots(true).empty());
}

GameObject* Scenes::Find(std::string_view nameOrPath) {
  const size_t slash = nameOrPath.find('/');
  return FindInScenes([&](GameObject& object) -> GameObject* {
    if (object.Name() != nameOrPath.substr(0, slash)) return nullptr;
    // For "window/close", this looks for "close" below each active "window" in turn. A "window"
    // without it gives null, and the search goes on.
    GameObject* const found = slash == nameOrPath.npos ? &object : object.Find(nameOrPath.substr(slash + 1));
    return found && found->IsActiveInTree() ? found : nullptr;
  });
}

GameObject* Scenes::FindTagged(std::string_view tag) {
  return FindInScenes([&](GameObject& object) { return object.Tag() == tag ? &object : nullptr; });
}

std::vector<GameObject*> Scenes::Roots(bool alsoInactive) {
  std::vector<GameObject*> roots;
  for (const auto& scene : All()) {
    for (const auto& root : scene->Roots()) {
      if (alsoInactive || root->IsActiveInTree()) roots.push_back(root.get());
    }
  }
  return roots;
}
