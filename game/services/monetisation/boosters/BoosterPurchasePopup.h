#pragma once

#include <memory>

#include "game/core/items/Match3BoosterType.h"
#include "game/shell/popups/GamePopup.h"

class BoosterShop_HudScript;
class Image;
class Template;
class Text;

// Sells one pack of a booster for coins.
class BoosterPurchasePopup final : public GamePopup {
 public:
  // The name of the lock on the board. The code that opens this window during a level sets the lock, and the window
  // removes it when it closes.
  static constexpr char kBoardLock[] = "Purchase";

  static void Describe(Description<BoosterPurchasePopup>& type);
  static BoosterPurchasePopup* Open(Match3BoosterType booster);

  void Init(Match3BoosterType booster) { boosterType = booster; }
  void BuyButtonClicked();
  void ClosePopup();

  void OnStart() override;
  void OnClose() override;

  Match3BoosterType boosterType = Match3BoosterType::Mallet;

 private:
  std::shared_ptr<const Template> boosterShopHudTemplate;
  Ref<Text> amountText;
  Ref<Text> titleText;
  Ref<Text> infoText;
  Ref<Text> priceText;
  Ref<Image> m_boosterImage;
  Ref<BoosterShop_HudScript> boosterShopHud;
  int m_price = 0;
  int m_buyAmount = 0;
  bool popupClosed = false;
};
