#pragma once

#include <vector>

#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"

class BundlePackItems;
class GameObject;
class StoreButton;
class Text;

// The VIP offer inside a level. Sells the pass in VIPOfferManager::VipOfferData.
class VIPOfferUIPanel final : public Component {
 public:
  static inline Ref<VIPOfferUIPanel> Instance;

  static void Describe(Description<VIPOfferUIPanel>& type);

  void OnOpenPopUp(Callback<> whenClosed);
  // Pays and shows the day's rewards if they are due, and then calls back.
  void OnCheckForTodayRewardCollect(Callback<> actionToCallOnAnimationOver);
  void OnButtonClick_Help();
  void OnButtonClick_Close() { OnClosePopUp(); }
  void OnClosePopUp();
  void OnClosePopUp_Only();
  void CallCloseAction() { std::exchange(actionToCallOnClose, {})(); }
  void OnTodayRewardCollectionAnimationOver() { CallCloseAction(); }
  void OnButtonClickPurchaseVIPOffer();
  void OnVIPOfferPurchaseSuccessfull();
  void OnVIPOfferPurchaseFailed();

  void OnCreated() override { Instance = this; }
  void OnUpdate() override;

 private:
  static constexpr float kHintSeconds = 0.2f;

  Ref<GameObject> detector;
  Ref<GameObject> panelHintObject;
  Ref<StoreButton> buyButton;
  Ref<Text> coinsRewardCountText;
  std::vector<Ref<BundlePackItems>> PurchaseRewardInfos;
  std::vector<Ref<BundlePackItems>> DailyRewardInfos;
  double hintInTime = 0;
  Callback<> actionToCallOnClose;
};
