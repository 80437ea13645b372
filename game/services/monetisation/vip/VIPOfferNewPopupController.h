#pragma once

#include <memory>
#include <string>
#include <vector>

#include "game/services/monetisation/vip/VIPOfferData.h"
#include "game/shell/popups/GamePopup.h"

class BundlePackItems;
class Button;
class GameObject;
class Image;
class StoreButton;
class Text;
struct Sprite;

// How the window looks for one pass.
struct VIPOfferUI {
  static void Describe(Description<VIPOfferUI>& type);

  VipOfferType offerType = VipOfferType::None;
  std::shared_ptr<const Sprite> PopupBackground;
  std::shared_ptr<const Sprite> Close;
  // The name of a text style.
  std::string HeaderFontMaterial;
  Ref<GameObject> crest;
};

struct VIPOfferUIBlock {
  static void Describe(Description<VIPOfferUIBlock>& type);

  Ref<Image> PopupBackgroundImg;
  Ref<Image> CloseImg;
  Ref<Text> HeaderFontText;
  Ref<Text> DailyRewardHeaderText;
  Ref<Text> DiamondCountText;
  std::vector<Ref<BundlePackItems>> PurchaseRewardImageTextPairs;
  std::vector<Ref<BundlePackItems>> DailyRewardImageTextPairs;
  Ref<Text> BottomInfoText;
  std::vector<Ref<Text>> TimerTextAr;
};

// Sells the daily, weekly and monthly pass, each on its own tab. If the player has a pass, shows that one instead. All
// lists below are in this order.
class VIPOfferNewPopupController final : public GamePopup {
 public:
  static inline Ref<VIPOfferNewPopupController> instance;

  static void Describe(Description<VIPOfferNewPopupController>& type);
  static void InnerPopAnimation(GameObject& popup);

  void SetABTestingData();
  void OpenPopup();
  // Shows the tab of a pass. `offerIndex` is a VipOfferType.
  void SetOfferPanel(int offerIndex);
  void SelectedBtn(int index, bool IsPurchased);
  void InitialPanelOpenCall(Callback<> closeCallback);
  void OpenDailyRewards();
  void OnVIPOfferPurchaseSuccessfull();
  void ClosePopup() { Close(); }
  void InfoButtonClick();

  void OnCreated() override;
  void OnPopupOpen() override;
  void OnClose() override;

  VIPOffer_GoogleSheet _ABTestingdata;
  bool IsABTestingDataLoaded = false;

 private:
  void FollowPass();
  void ShowLook();
  void ShowRewards(const VIPOfferData& pass);

  std::vector<VIPOfferUI> VipOfferUIList;
  VIPOfferUIBlock uiBlock;
  std::vector<Ref<Button>> SideButtons;
  std::vector<Ref<GameObject>> SideButtonsRays;
  Ref<GameObject> TimerBtn;
  std::vector<Ref<StoreButton>> IAPButtons;
  Ref<GameObject> InnerPopup;
  Ref<Text> PurchasedOfferText;
  Ref<Text> PurchasedOfferTimerText;
  VipOfferType CurrentOfferType = VipOfferType::Monthly;
  bool IsInitialOpenOnce = false;
  Ref<GameObject> TempHintContainer;
  Callback<> panelCloseCall;
};
