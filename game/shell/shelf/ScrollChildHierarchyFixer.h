#pragma once

#include <vector>

#include "engine/objects/Component.h"

struct ChildHirarchyData {
  static void Describe(Description<ChildHirarchyData>& type);

  Ref<GameObject> TargetChild;
  int TargetChildIndex = 0;
};

// Puts the listed children back at their places among their siblings. Does so each time it is enabled, and when
// FixChildArrangement is called.
class ScrollChildHierarchyFixer final : public Component {
 public:
  static void Describe(Description<ScrollChildHierarchyFixer>& type);

  void FixChildArrangement();

  void OnEnabled() override { FixChildArrangement(); }

 private:
  std::vector<ChildHirarchyData> ChildData;
};
