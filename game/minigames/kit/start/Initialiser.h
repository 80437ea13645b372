#pragma once

#include <algorithm>
#include <vector>

#include "engine/objects/Component.h"
#include "game/minigames/kit/start/InitModule.h"

class GameObject;

namespace tilematch {

struct ProjectInitSettings {
  static void Describe(Description<ProjectInitSettings>& type);
  void Initialise(Initialiser& initialiser) const;

  std::vector<Ref<InitModule>> coreModules;
  std::vector<Ref<InitModule>> modules;
};

// Starts the kit. In the scene, its object must come before all objects that use the kit. The kit's services end with
// this object, so that no sound or tween goes on in the main game. Only the save stays in memory.
class Initialiser final : public Component {
 public:
  static void Describe(Description<Initialiser>& type);

  static bool IsInititalized() { return instance; }
  static bool IsStartInitialized() { return instance && instance->hasStarted; }
  static GameObject& InitialiserSceneObject() { return instance->Object(); }
  static const ProjectInitSettings& InitSettings() { return instance->initSettings; }
  template <class Module>
  static bool IsModuleInitialised() {
    const auto fits = [](InitModule* module) { return dynamic_cast<Module*>(module) != nullptr; };
    return std::ranges::any_of(InitSettings().coreModules, fits) || std::ranges::any_of(InitSettings().modules, fits);
  }

  void OnCreated() override;
  void OnStart() override;
  void OnUpdate() override;
  void OnFocus(bool focused) override;
  void OnPause(bool paused) override { OnFocus(!paused); }
  void OnQuit() override;
  void OnDestroyed() override;

 private:
  static inline Ref<Initialiser> instance;
  ProjectInitSettings initSettings;
  bool hasStarted = false;
  // These two settings of the main game are restored when the tile-match game ends.
  bool keptAwake = false;
  int frameRate = 0;
};

}  // namespace tilematch
