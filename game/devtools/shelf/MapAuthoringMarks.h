#pragma once

#include <string>

#include "engine/objects/Component.h"

// Holds the name of the editor's setting that shows touch areas to an author.
class MansionBoxColliderGizmoHelper final : public Component {
 public:
  static void Describe(Description<MansionBoxColliderGizmoHelper>& type);

  std::string editorPrefBoxColliderGizmoEnabledStatus;
};

// Marks the object below which an author loads areas. There can be only one: a second one destroys itself.
class EditorMapResourcesLoader final : public Component {
 public:
  static inline Ref<EditorMapResourcesLoader> Instance;

  void OnCreated() override;
};

// Holds the number of the area that an author loads.
class EditorMapResouceAreaLoader final : public Component {
 public:
  static void Describe(Description<EditorMapResouceAreaLoader>& type);

  int AreaNumber = 0;
};
