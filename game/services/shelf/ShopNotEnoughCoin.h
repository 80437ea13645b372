#pragma once

#include "engine/objects/Component.h"

class GameObject;
class ShopScreenTabHandler;

// Tells the player in the shop that they don't have enough coins, and leads to the tab that sells coins.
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
