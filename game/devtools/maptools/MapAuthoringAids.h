#pragma once

#include <string>
#include <vector>

#include "engine/objects/Component.h"

struct Skeleton;

// When it is switched on, names the meshes of the loaded scenes that are likely to cost draw calls of their own.
class MansionBatchBreakReasonChecker final : public Component {
 public:
  static constexpr size_t kMostVertices = 900;

  // One line for each.
  static std::vector<std::string> Check(const Skeleton& skeleton);

  void OnEnabled() override;
};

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

class EditorMapResouceAreaLoader final : public Component {
 public:
  static void Describe(Description<EditorMapResouceAreaLoader>& type);

  int AreaNumber = 0;
};
