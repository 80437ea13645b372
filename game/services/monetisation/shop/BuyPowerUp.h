#pragma once

#include "engine/objects/Component.h"
#include "game/shell/helpers/DoubleTap.h"

class GameObject;
class Image;
class Shop_PopUp;
class Text;
enum class Match3BoosterType;

// The card of one booster in the shop. Sells a pack of this booster for coins.
class BuyPowerUp final : public Component {
 public:
  static void Describe(Description<BuyPowerUp>& type);

  void DecideView();
  void BuyThisBooster();
  void ClikedOnlockedBooster();
  void OpenInfoPanel();

  void OnStart() override;

 private:
  Match3BoosterType m_boosterType{};
  Ref<Text> priceText;
  Ref<Text> amountText;
  Ref<Text> ownedText;
  Ref<GameObject> buyButton;
  Ref<GameObject> lockedButton;
  Ref<Image> m_boosterImage;
  Ref<Shop_PopUp> m_shopPopUp;
  int m_price = 0;
  int m_BuyAmount = 0;
  bool isUnlocked = true;
  int unlockLevel = 1;
  // Keeps a double tap from buying twice.
  DoubleTap doubleTap;
};
