#pragma once

#include "engine/objects/Component.h"

// Logs when its object is switched on or off.
class ObjectDetectHelper final : public Component {
 public:
  void OnEnabled() override;
  void OnDisabled() override;
};

// Only marks an object.
class LevelSwapperInEditor final : public Component {};

// Only marks an object.
class PrefabChangeMonitor final : public Component {};

// Only marks an object.
class _ModifyLevelScipt final : public Component {};
