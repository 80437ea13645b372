#pragma once

#include <vector>

#include "engine/math/Vec.h"
#include "engine/objects/Component.h"

// Marks the coin counter of a window, such as the shop's. While the window is open, coins fly to and from this counter,
// and the side panel's coin counter stays hidden. Otherwise the player would see two counters with different amounts.
class WindowPurse final : public Component {
 public:
  static void Describe(Description<WindowPurse>& type);

  // Returns the coin counter of the window that was opened last, or null if no open window has one.
  static Ref<WindowPurse> InView();

  Vec3 Place() const;
  void Hop();

  void OnEnabled() override { enabled.push_back(this); }
  void OnDisabled() override;

 private:
  static inline std::vector<Ref<WindowPurse>> enabled;

  Ref<GameObject> icon;
};
