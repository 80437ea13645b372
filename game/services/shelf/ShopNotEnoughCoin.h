#pragma once

#include "engine/objects/Component.h"

class GameObject;
class ShopScreenTabHandler;

// A notice inside the shop that leads to the coins.
class ShopNotEnoughCoin final : public Component {
 public:
  static void Describe(Description<ShopNotEnoughCoin>& type);

  void ShowPanel();
  void OkClicked();
  void CloseClicked();

 private:
  Ref<GameObject> m_notEnoughPanel;
  Ref<ShopScreenTabHandler> m_tabHandler;
};
