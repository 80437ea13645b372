#pragma once

#include <string>

#include "engine/objects/Component.h"

// Names the preference by which an author sees hit areas.
class MansionBoxColliderGizmoHelper final : public Component {
 public:
  static void Describe(Description<MansionBoxColliderGizmoHelper>& type);

  std::string editorPrefBoxColliderGizmoEnabledStatus;
};

// Marks the one object under which an author loads areas; a second one removes itself.
class EditorMapResourcesLoader final : public Component {
 public:
  static inline Ref<EditorMapResourcesLoader> Instance;

  void OnCreated() override;
};

// The number of the area that an author loads.
class EditorMapResouceAreaLoader final : public Component {
 public:
  static void Describe(Description<EditorMapResouceAreaLoader>& type);

  int AreaNumber = 0;
};
