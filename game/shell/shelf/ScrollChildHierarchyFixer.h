#pragma once

#include <vector>

#include "engine/objects/Component.h"

struct ChildHirarchyData {
  static void Describe(Description<ChildHirarchyData>& type);

  Ref<GameObject> TargetChild;
  int TargetChildIndex = 0;
};

// Puts children back at their places among their siblings, also whenever it is enabled.
class ScrollChildHierarchyFixer final : public Component {
 public:
  static void Describe(Description<ScrollChildHierarchyFixer>& type);

  void FixChildArrangement();

  void OnEnabled() override { FixChildArrangement(); }

 private:
  std::vector<ChildHirarchyData> ChildData;
};
