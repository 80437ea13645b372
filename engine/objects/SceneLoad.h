#pragma once

#include <memory>

#include "engine/objects/Scenes.h"
#include "engine/time/Wait.h"

// A scene on its way; copies share it, and it goes on without any. It ends after the scene's OnEnabled and before its
// OnStart, so a scene that the waiter makes active is active in every OnStart.
//
//   SceneLoad load = Scenes::Load("MainScene");   load.HoldActivation();   ...   load.AllowActivation();   co_await
//   load;
class SceneLoad {
 public:
  // Where Progress waits while the activation is held.
  static constexpr float kBuilt = 0.9f;

  // One that has ended.
  SceneLoad() = default;

  float Progress() const;
  bool IsDone() const;
  // All that is left is the activation.
  bool IsBuilt() const { return Progress() >= kBuilt; }
  // Null before the end, and when the scene was missing.
  Scene* GetScene() const;

  // Keeps the built scene out of sight, at most until the last copy of this handle goes. Later loads pass it by.
  void HoldActivation(bool held = true) const;
  void AllowActivation() const { HoldActivation(false); }

  // Runs inside the call when the load has ended already.
  template <class O, class F>
  void OnDone(const O& owner, F call) const {
    AddWaiter({owner, std::move(call)});
  }
  Wait operator co_await() const;

 private:
  friend class Scenes;

  explicit SceneLoad(std::shared_ptr<SceneLoader> loader) : loader(std::move(loader)) {}
  void AddWaiter(Callback<> waiter) const;

  std::shared_ptr<SceneLoader> loader;
};
