#pragma once

#include <memory>
#include <string_view>

class Component;
class GameObject;
class Scene;

// Runs the life of objects and components: who gets which hook, and when. For the engine only.
class World {
 public:
  // The passes of a frame.
  static void Start();
  static void Update();
  static void LateUpdate();
  static void FinishDoomed();
  // Calls OnSeen where the answer has changed. Only objects with a component that has this hook are asked about.
  static void ReportSight(bool (*isSeen)(const GameObject&));

  // Wakes all roots of a scene as one tree.
  static void Wake(Scene& scene);

  static void Pause(bool paused);
  static void Focus(bool focused);
  static void Quit();
  static void LowMemory();

  // Calls a hook of a living component; an exception becomes a fault.
  static void CallHook(Component& component, void (Component::*hook)(), std::string_view hookName);

 private:
  friend class Component;
  friend class GameObject;
  class Batch;

  static bool IsAsleep(const GameObject& object);
  static void Inject(GameObject& tree);
  static void Inject(Component& component);

  // Runs the hooks that are due after a change of the active or enabled flags.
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
