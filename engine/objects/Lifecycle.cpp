/*
 * Decides which hook runs when, by comparing flags on objects and components with the state they
 * should have. MatchState switches the flags of a whole tree first, then calls OnCreated where it
 * is due, then OnEnabled or OnDisabled. Start and the two update passes work through lists that
 * SetRunning fills. Destruction is split up: Doom takes ownership and marks things dead, Finish
 * calls the last hooks, and FinishDoomed frees the memory. Hooks can call back into this code, so
 * flags are set before the hook that they guard.
 */
#include "engine/objects/Lifecycle.h"

#include <algorithm>

#include "engine/inject/Container.h"
#include "engine/objects/Fault.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/PerApp.h"
#include "engine/objects/Scenes.h"

namespace {

struct SightWatcher {
  Ref<Component> component;
  // What OnSeen was last told, so that it is called on changes only.
  bool seen = false;
};

// Destroyed objects and components are freed only in FinishDoomed, so plain pointers to them stay valid within a frame.
struct State {
  std::vector<Ref<Component>> starting;
  // Stopped components stay here until the next Update; their listed flag prevents a second entry.
  std::vector<Ref<Component>> updating;
  std::vector<SightWatcher> watchers;
  std::vector<std::unique_ptr<GameObject>> doomedObjects;
  std::vector<std::unique_ptr<Component>> doomedComponents;
  std::vector<Component*> batches;
  uint64_t lastBirth = 0;
};

PerApp<State> state;

}  // namespace

// The components that one call has to go through. Such calls can nest, and all use the same list one after the other,
// so that activating objects allocates no memory.
class Lifecycle::Batch {
 public:
  // Covers the shared list from first to end. An inner Batch begins where the list ends and is
  // gone before this one: if the outer holds entries 0 to 4, the inner starts at 5 and finally
  // cuts the list back to 5 entries. Add must not be called while an inner Batch exists.
  Batch() : first(state->batches.size()), end(first) {}
  Batch(const Batch&) = delete;
  Batch& operator=(const Batch&) = delete;
  ~Batch() { state->batches.resize(first); }

  void Add(const GameObject& object) {
    for (const auto& component : object.components) state->batches.push_back(component.get());
    end = state->batches.size();
  }

  template <class F>
  void ForEach(const F& visit) const {
    // Looks the entry up by index, because a nested Batch may reallocate the list during visit.
    for (size_t i = first; i < end; ++i) visit(*state->batches[i]);
  }

 private:
  size_t first;
  size_t end;
};

// Calls `visit` for the object and everything below it. Goes by index, because `visit` may add children.
template <class F>
void Lifecycle::Walk(GameObject& tree, const F& visit) {
  visit(tree);
  for (size_t i = 0; i < tree.children.size(); ++i) Walk(*tree.children[i], visit);
}

template <class F>
void Lifecycle::Invoke(Component& component, std::string_view hookName, const F& call) {
  GameObject& object = *component.object;
  // While this is above 0, Finish holds back the last hooks of this object's components. Guard
  // catches exceptions, so the count goes down again even if the hook throws.
  ++object.hooksRunning;
  Fault::Guard(component.type->name, hookName, call);
  --object.hooksRunning;
}

template <class F>
void Lifecycle::Broadcast(bool newestFirst, std::string_view hookName, const F& call) {
  std::vector<Component*> components = Scenes::FindAll<Component>();
  std::ranges::sort(components, {}, &Component::birth);
  if (newestFirst) std::ranges::reverse(components);
  for (Component* const component : components) {
    if (component->IsAlive() && component->created) Invoke(*component, hookName, [&] { call(*component); });
  }
}

void Lifecycle::CallHook(Component& component, void (Component::*hook)(), std::string_view hookName) {
  if (component.IsAlive()) Invoke(component, hookName, [&] { (component.*hook)(); });
}

void Lifecycle::Start() {
  // The list may grow in this loop, because components that are created in an OnStart start in the same pass.
  for (size_t i = 0; i < state->starting.size(); ++i) {
    Component* const component = state->starting[i];
    // Entries can be stale or double: enabling, disabling and enabling again before Start adds
    // two, and the started flag stops the second. A component that isn't running loses its entry
    // here and gets a new one when it is next enabled.
    if (!component || !component->running || component->started) continue;
    component->started = true;
    CallHook(*component, &Component::OnStart, "OnStart");
  }
  state->starting.clear();
}

void Lifecycle::Update() {
  std::erase_if(state->updating, [](Component* component) {
    // Keeps the flag equal to what stays in the list, so that SetRunning can add a dropped
    // component again. One that was stopped and restarted since the last Update keeps its single
    // entry.
    if (component) component->listed = component->running;
    return !component || !component->listed;
  });
  for (size_t i = 0; i < state->updating.size(); ++i) {
    Component* const component = state->updating[i];
    // Components enabled during this loop are reached too, but are skipped if they haven't had
    // OnStart.
    if (!component || !component->running || !component->started || !component->type->updates) continue;
    CallHook(*component, &Component::OnUpdate, "OnUpdate");
  }
}

void Lifecycle::LateUpdate() {
  for (size_t i = 0; i < state->updating.size(); ++i) {
    Component* const component = state->updating[i];
    if (!component || !component->running || !component->started || !component->type->updatesLate) continue;
    CallHook(*component, &Component::OnLateUpdate, "OnLateUpdate");
  }
}

void Lifecycle::FinishDoomed() {
  // Repeat this, because hooks and destructors may destroy more objects.
  while (!state->doomedComponents.empty() || !state->doomedObjects.empty()) {
    for (size_t objects = 0, components = 0;
         objects < state->doomedObjects.size() || components < state->doomedComponents.size();) {
      if (components < state->doomedComponents.size()) {
        Finish(*state->doomedComponents[components++]);
      } else {
        Finish(*state->doomedObjects[objects++]);
      }
    }
    // Both lists are emptied before anything is freed, because destructors may doom more and add
    // to them; the outer loop then handles those.
    auto objects = std::exchange(state->doomedObjects, {});
    std::exchange(state->doomedComponents, {}).clear();
    // Free the components first, because their destructors may still use their object and the objects above it.
    for (const auto& tree : objects)
      Walk(*tree, [](GameObject& object) { std::exchange(object.components, {}).clear(); });
  }
}

void Lifecycle::ReportSight(bool (*isSeen)(const GameObject&)) {
  std::erase_if(state->watchers, [](const SightWatcher& watcher) { return !watcher.component; });
  for (size_t i = 0; i < state->watchers.size(); ++i) {
    Component* const component = state->watchers[i].component;
    // The stored value stays unchanged here, so a component that starts later is still told that
    // it is in sight.
    if (!component || !component->started) continue;
    const bool seen = component->object->IsActiveInTree() && isSeen(*component->object);
    if (seen == std::exchange(state->watchers[i].seen, seen)) continue;
    Invoke(*component, "OnSeen", [&] { component->OnSeen(seen); });
  }
}

void Lifecycle::Wake(Scene& scene) {
  std::vector<GameObject*> roots;
  for (const auto& root : scene.Roots()) {
    if (root->asleep) roots.push_back(root.get());
  }
  // All roots stay asleep in this loop. A service that is created for one of them may activate another, whose hooks
  // must not run yet.
  for (GameObject* const root : roots) Inject(*root);
  Batch touched;
  for (GameObject* const root : roots) {
    root->asleep = false;
    // Injection may have destroyed a root or given it a parent. All roots are switched before the
    // first hook runs, so OnCreated of one finds the others active.
    if (root->active && root->IsAlive() && (!root->parent || root->parent->activeInTree)) Switch(*root, true, touched);
  }
  touched.ForEach(Create);
  touched.ForEach(SetRunning);
}

void Lifecycle::Pause(bool paused) {
  Broadcast(paused, "OnPause", [=](Component& component) { component.OnPause(paused); });
}

void Lifecycle::Focus(bool focused) {
  Broadcast(!focused, "OnFocus", [=](Component& component) { component.OnFocus(focused); });
}

void Lifecycle::Quit() {
  Broadcast(true, "OnQuit", [](Component& component) { component.OnQuit(); });
}

void Lifecycle::LowMemory() {
  Broadcast(true, "OnLowMemory", [](Component& component) { component.OnLowMemory(); });
}

bool Lifecycle::IsAsleep(const GameObject& object) {
  // An object that is active in the tree has no sleeping ancestor, which saves the climb.
  if (object.activeInTree) return false;
  return object.asleep || (object.parent && IsAsleep(*object.parent));
}

void Lifecycle::Inject(GameObject& tree) {
  Batch batch;
  Walk(tree, [&](GameObject& object) { batch.Add(object); });
  batch.ForEach([](Component& component) { Inject(component); });
}

void Lifecycle::Inject(Component& component) {
  // Marked before it is filled, so a nested or later call doesn't fill it again.
  if (std::exchange(component.injected, true) || component.type->injections.empty()) return;
  if (!component.IsAlive()) return;
  Container::Of(component.object->scene).Fill(dynamic_cast<void*>(&component), *component.type, &component);
}

void Lifecycle::MatchState(GameObject& tree) {
  const bool activeInTree = tree.active && !tree.asleep && (!tree.parent || tree.parent->activeInTree);
  if (activeInTree == tree.activeInTree || !tree.IsAlive()) return;
  Batch touched;
  Switch(tree, activeInTree, touched);
  if (activeInTree) {
    touched.ForEach(Create);
  } else {
    touched.ForEach([](Component& component) {
      // Ending the dependents of another component may have reactivated the object, so the flag is
      // checked again.
      if (!component.object->activeInTree) component.EndDependents(Ending::Deactivated);
    });
  }
  // SetRunning goes by the current flags, so if a hook has already switched the object back, no
  // outdated change is announced.
  touched.ForEach(SetRunning);
}

void Lifecycle::MatchState(Component& component) {
  Create(component);
  SetRunning(component);
}

// Calls no hooks, so the children can't change during the loop. A child that is itself inactive or
// asleep is skipped with everything below it, as its flag is already false.
void Lifecycle::Switch(GameObject& tree, bool activeInTree, Batch& touched) {
  tree.activeInTree = activeInTree;
  touched.Add(tree);
  for (const auto& child : tree.children) {
    if (child->active && !child->asleep) Switch(*child, activeInTree, touched);
  }
}

void Lifecycle::Create(Component& component) {
  if (component.created || !component.IsAlive() || !component.object->activeInTree) return;
  Inject(component);
  component.created = true;
  component.birth = ++state->lastBirth;
  if (component.type->watchesSight) state->watchers.push_back({&component});
  CallHook(component, &Component::OnCreated, "OnCreated");
}

void Lifecycle::SetRunning(Component& component) {
  const bool running = component.enabled && component.created && component.object->activeInTree;
  if (running == component.running || !component.IsAlive()) return;
  component.running = running;
  if (!running) {
    component.CountDisable();
    return CallHook(component, &Component::OnDisabled, "OnDisabled");
  }
  if (!component.started) state->starting.emplace_back(&component);
  if ((component.type->updates || component.type->updatesLate) && !std::exchange(component.listed, true)) {
    state->updating.emplace_back(&component);
  }
  CallHook(component, &Component::OnEnabled, "OnEnabled");
}

// Needs two passes: the whole tree is marked dead before the first dependent is ended, so code
// that runs because of an ending finds no part that still looks alive.
void Lifecycle::Doom(std::unique_ptr<GameObject> tree) {
  GameObject& root = *state->doomedObjects.emplace_back(std::move(tree));
  Walk(root, [](GameObject& object) {
    object.EndLife();
    for (const auto& component : object.components) component->EndLife();
  });
  Walk(root, [](GameObject& object) {
    object.EndDependents(Ending::Destroyed);
    for (size_t i = 0; i < object.components.size(); ++i) object.components[i]->EndDependents(Ending::Destroyed);
  });
}

void Lifecycle::Doom(std::unique_ptr<Component> component) {
  Component& doomed = *state->doomedComponents.emplace_back(std::move(component));
  doomed.EndLife();
  doomed.EndDependents(Ending::Destroyed);
}

// Children come before their parent. If an object calls DestroyNow in its own OnUpdate,
// hooksRunning is 1: its children finish at once, its own components in FinishDoomed.
void Lifecycle::Finish(GameObject& tree) {
  for (size_t i = 0; i < tree.children.size(); ++i) Finish(*tree.children[i]);
  if (tree.hooksRunning > 0) return;
  for (size_t i = 0; i < tree.components.size(); ++i) Finish(*tree.components[i]);
}

void Lifecycle::Finish(Component& component) {
  // Clearing the flags first keeps a second Finish from repeating the hooks. Invoke is used
  // directly, because CallHook ignores dead components.
  if (std::exchange(component.running, false)) Invoke(component, "OnDisabled", [&] { component.OnDisabled(); });
  if (std::exchange(component.created, false)) Invoke(component, "OnDestroyed", [&] { component.OnDestroyed(); });
}

// Gathers the tree before dependents and hooks can change it. The leases of the whole tree end
// first, then the dependents, and OnUseEnded comes last, when both are gone.
void Lifecycle::EndUse(GameObject& tree) {
  Batch batch;
  std::vector<GameObject*> objects;
  Walk(tree, [&](GameObject& object) {
    object.EndLeases();
    objects.push_back(&object);
    batch.Add(object);
  });
  batch.ForEach([](Component& component) { component.EndLeases(); });
  for (GameObject* const object : objects) object->EndDependents(Ending::UseEnded);
  batch.ForEach([](Component& component) { component.EndDependents(Ending::UseEnded); });
  batch.ForEach([](Component& component) { CallHook(component, &Component::OnUseEnded, "OnUseEnded"); });
}
