#pragma once

#include "engine/objects/Component.h"

// Writes to the log when its object is enabled or disabled.
class ObjectDetectHelper final : public Component {
 public:
  void OnEnabled() override;
  void OnDisabled() override;
};

// Has no behaviour. Authors can only mark an object with it.
class LevelSwapperInEditor final : public Component {};

// Has no behaviour. Authors can only mark an object with it.
class PrefabChangeMonitor final : public Component {};

// Has no behaviour. Authors can only mark an object with it.
class _ModifyLevelScipt final : public Component {};
