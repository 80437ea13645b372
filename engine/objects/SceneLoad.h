#pragma once

#include <memory>

#include "engine/objects/Scenes.h"
#include "engine/time/Wait.h"

// A scene that is being loaded. All copies of this handle stand for the same load, which goes on even if there is no
// handle. The load ends after OnEnabled and before OnStart of the scene's objects. So code that waits for it can still
// make the scene active before any OnStart runs.
//
//   SceneLoad load = Scenes::Load("MainScene");
//   load.HoldActivation();     // don't show the scene yet
//   ...
//   load.AllowActivation();
//   co_await load;
class SceneLoad {
 public:
  // What Progress returns while the scene is built but not activated yet.
  static constexpr float kBuilt = 0.9f;

  // A load that has already ended.
  SceneLoad() = default;

  float Progress() const;
  bool IsDone() const;
  // True once the scene is built, so that it only has to be activated.
  bool IsBuilt() const { return Progress() >= kBuilt; }
  // Null until the load has ended, and also if there is no such scene.
  Scene* GetScene() const;

  // Keeps the scene invisible when it is built, until AllowActivation is called or no copy of this handle is left.
  // Loads that were started later don't wait for it.
  void HoldActivation(bool held = true) const;
  void AllowActivation() const { HoldActivation(false); }

  // Calls `call` when the load ends. If it has ended already, calls it at once.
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
