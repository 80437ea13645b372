#pragma once

#include <vector>

#include "engine/motion/Tween.h"
#include "game/services/monetisation/vip/SingleVipRecord.h"
#include "game/shell/popups/GamePopup.h"

class BundlePackItems;
class GameObject;
class StoreButton;
class Text;

// The window of the single VIP offer. Also pays the day's rewards when it opens.
class VipOfferPopupController final : public GamePopup, public SingleVipRecord {
 public:
  static void Describe(Description<VipOfferPopupController>& type);

  // Called by the claim button. Pays the day's rewards if they are due.
  void OpenPopup();
  // Closes the info bubble if it is open, otherwise the window.
  void ClosePopup();
  void PurchaseSucess();
  void InfoButtonClick() { SetInfoOpen(!IsInfoActive); }
  void ActivateTimer();

  void OnStart() override;
  void OnUpdate() override;

 private:
  void SetInfoOpen(bool open);
  void Claim() {
    GiveVipDailyRewards({this, [this] { Close(); }});
  }

  Ref<StoreButton> buyButton;
  Ref<GameObject> InfoPop;
  Ref<GameObject> TimerInPopup;
  std::vector<Ref<Text>> TimerText;
  Ref<Text> coinsText;
  std::vector<Ref<BundlePackItems>> purchaseCells;
  std::vector<Ref<BundlePackItems>> dailyCells;
  bool IsInfoActive = false;
  double InfoTime = 0;
  Tween bubble;
  Tween countdown;
};
