#pragma once

#include <vector>

#include "engine/math/Vec.h"
#include "engine/objects/Component.h"

// Marks a window's own coin counter. While one is in view, coins fly to it and from it, and the side panel's stays
// away: two counters beside each other would show two amounts.
class WindowPurse final : public Component {
 public:
  static void Describe(Description<WindowPurse>& type);

  // The purse of the front-most window, or none.
  static Ref<WindowPurse> InView();

  Vec3 Place() const;
  void Hop();

  void OnEnabled() override { enabled.push_back(this); }
  void OnDisabled() override;

 private:
  static inline std::vector<Ref<WindowPurse>> enabled;

  Ref<GameObject> icon;
};
