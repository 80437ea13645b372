#pragma once

#include "engine/objects/Component.h"

class GameObject;

// The shop's three tabs. "For you" and "coins" share one screen, the boosters have their own.
class ShopScreenTabHandler final : public Component {
 public:
  enum class TabType { MadeForYou, Bundles, Boosters };

  static void Describe(Description<ShopScreenTabHandler>& type);
  static float TabChangePosition() { return 0.28f; }
  static float SnapPosition() { return -600; }
  static float SnapPosition_GiftOfDay() { return 0; }

  void ChangeScreen(TabType tab);
  // Selects the tab that fits the scroll position, if the packs are in a horizontal scroll area. Nothing calls this at
  // present.
  void CheckForTabChange(Vec2 position);

  TabType m_currentTabType = TabType::MadeForYou;

 private:
  void OnTab(int tab) { ChangeScreen(TabType(tab)); }

  Ref<GameObject> m_madeForYouSelected;
  Ref<GameObject> m_bundlesSelected;
  Ref<GameObject> m_boostersSelected;
  Ref<GameObject> m_boosterScreen;
  Ref<GameObject> packScreen;
};
