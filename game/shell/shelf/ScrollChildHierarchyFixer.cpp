/*
 * Goes through the configured list from first to last and gives each child its sibling index.
 */
#include "game/shell/shelf/ScrollChildHierarchyFixer.h"

#include "engine/objects/GameObject.h"

REGISTER(ScrollChildHierarchyFixer);

void ChildHirarchyData::Describe(Description<ChildHirarchyData>& type) {
  type.Field("TargetChild", &ChildHirarchyData::TargetChild)
      .Field("TargetChildIndex", &ChildHirarchyData::TargetChildIndex);
}

void ScrollChildHierarchyFixer::Describe(Description<ScrollChildHierarchyFixer>& type) {
  type.Field("ChildData", &ScrollChildHierarchyFixer::ChildData)
      .Call("FixChildArrangement", &ScrollChildHierarchyFixer::FixChildArrangement);
}

void ScrollChildHierarchyFixer::FixChildArrangement() {
  // A move can shift siblings that were placed earlier in this loop, so the order of the entries
  // matters. Entries without a child are skipped.
  for (const ChildHirarchyData& child : ChildData) {
    if (child.TargetChild) child.TargetChild->SetSibling(child.TargetChildIndex);
  }
}
