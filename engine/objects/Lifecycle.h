#pragma once

#include <memory>
#include <string_view>

class Component;
class GameObject;
class Scene;

// Calls the hooks of all components, such as OnCreated and OnUpdate, at the right time. For the engine only.
class Lifecycle {
 public:
  // App calls these four in every frame.
  static void Start();
  static void Update();
  static void LateUpdate();
  static void FinishDoomed();
  // Calls OnSeen on components whose object has come into view or gone out of view. `isSeen` is only asked about
  // objects with a component that overrides OnSeen.
  static void ReportSight(bool (*isSeen)(const GameObject&));

  // Wakes all roots of a scene as one tree: OnCreated runs in all of them before the first OnEnabled.
  static void Wake(Scene& scene);

  static void Pause(bool paused);
  static void Focus(bool focused);
  static void Quit();
  static void LowMemory();

  // Calls a hook, unless the component has been destroyed. An exception becomes a fault.
  static void CallHook(Component& component, void (Component::*hook)(), std::string_view hookName);

 private:
  friend class Component;
  friend class GameObject;
  class Batch;

  static bool IsAsleep(const GameObject& object);
  static void Inject(GameObject& tree);
  static void Inject(Component& component);

  // Call these two after an object was activated or deactivated, or a component enabled or disabled. They run the hooks
  // that are due then, such as OnEnabled.
  static void MatchState(GameObject& tree);
  static void MatchState(Component& component);
  static void Switch(GameObject& tree, bool activeInTree, Batch& touched);
  static void Create(Component& component);
  static void SetRunning(Component& component);

  static void Doom(std::unique_ptr<GameObject> tree);
  static void Doom(std::unique_ptr<Component> component);
  static void Finish(GameObject& tree);
  static void Finish(Component& component);
  static void EndUse(GameObject& tree);

  template <class F>
  static void Walk(GameObject& tree, const F& visit);
  template <class F>
  static void Invoke(Component& component, std::string_view hookName, const F& call);
  template <class F>
  static void Broadcast(bool newestFirst, std::string_view hookName, const F& call);
};
