#pragma once

#include <set>
#include <vector>

#include "engine/objects/Component.h"

// Put this component on an object that outlives its scene, but must be destroyed when the player's data is deleted.
class MansionDDOLObjectDestroyer final : public Component {
 public:
  static inline std::vector<Ref<MansionDDOLObjectDestroyer>> instance;
  static inline std::set<int> instanceIds;

  static void DestroyAll();
  static void PrintObjectList();

  void OnCreated() override;
};
