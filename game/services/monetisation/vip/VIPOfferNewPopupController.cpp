#include "game/services/monetisation/vip/VIPOfferNewPopupController.h"

#include "engine/device/StoreButton.h"
#include "engine/draw/Sprite.h"
#include "engine/json/Format.h"
#include "engine/json/Json.h"
#include "engine/motion/Tween.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Strings.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/core/services/DebugClass.h"
#include "game/ports/EventDataPort.h"
#include "game/services/monetisation/purchases/PurchaseDesk.h"
#include "game/services/monetisation/shows/BundlePackItems.h"
#include "game/services/monetisation/vip/VIPOfferHomeButtonUI.h"
#include "game/services/monetisation/vip/VIPOfferManager.h"
#include "game/shell/helpers/ItemAmountPair.h"

void VIPOfferUI::Describe(Description<VIPOfferUI>& type) {
  using Self = VIPOfferUI;
  type.Field("offerType", &Self::offerType)
      .Field("PopupBackground", &Self::PopupBackground)
      .Field("Close", &Self::Close)
      .Field("HeaderFontMaterial", &Self::HeaderFontMaterial)
      .Field("crest", &Self::crest);
}

void VIPOfferUIBlock::Describe(Description<VIPOfferUIBlock>& type) {
  using Self = VIPOfferUIBlock;
  type.Field("PopupBackgroundImg", &Self::PopupBackgroundImg)
      .Field("CloseImg", &Self::CloseImg)
      .Field("HeaderFontText", &Self::HeaderFontText)
      .Field("DailyRewardHeaderText", &Self::DailyRewardHeaderText)
      .Field("DiamondCountText", &Self::DiamondCountText)
      .Field("PurchaseRewardImageTextPairs", &Self::PurchaseRewardImageTextPairs)
      .Field("DailyRewardImageTextPairs", &Self::DailyRewardImageTextPairs)
      .Field("BottomInfoText", &Self::BottomInfoText)
      .Field("TimerTextAr", &Self::TimerTextAr);
}

REGISTER(VIPOfferNewPopupController);

void VIPOfferNewPopupController::Describe(Description<VIPOfferNewPopupController>& type) {
  using Self = VIPOfferNewPopupController;
  type.Base<GamePopup>()
      .Field("VipOfferUIList", &Self::VipOfferUIList)
      .Field("uiBlock", &Self::uiBlock)
      .Field("SideButtons", &Self::SideButtons)
      .Field("SideButtonsRays", &Self::SideButtonsRays)
      .Field("TimerBtn", &Self::TimerBtn)
      .Field("IAPButtons", &Self::IAPButtons)
      .Field("InnerPopup", &Self::InnerPopup)
      .Field("PurchasedOfferText", &Self::PurchasedOfferText)
      .Field("PurchasedOfferTimerText", &Self::PurchasedOfferTimerText)
      .Call("SetOfferPanel", &Self::SetOfferPanel)
      .Call("OnVIPOfferPurchaseSuccessfull", &Self::OnVIPOfferPurchaseSuccessfull)
      .Call("ClosePopup", &Self::ClosePopup)
      .Call("InfoButtonClick", &Self::InfoButtonClick);
}

// Reads the content server's table before the first tab is filled, so that players get the rewards that they see.
void VIPOfferNewPopupController::OnCreated() {
  instance = this;
  SetABTestingData();
}

void VIPOfferNewPopupController::SetABTestingData() {
  if (IsABTestingDataLoaded) return;
  const std::string sheet = EventDataPort::Get().GetVipOfferData();
  if (!sheet.empty() && !Json::ReadInto(_ABTestingdata, sheet)) {
    return DebugClass::DebugErrorMessage("VIPOffer ABTesting Wrong Format: ", Json::Error());
  }
  IsABTestingDataLoaded = !_ABTestingdata.list.empty();
  DebugClass::DebugNormalMessage("SetABTestingData: ", IsABTestingDataLoaded, ",VipOffer");
}

void VIPOfferNewPopupController::OnPopupOpen() {
  OpenPopup();
  VIPOfferManager::onVIPOfferStateChanged.RemoveAll(this);
  VIPOfferManager::onVIPOfferStateChanged.Add(this, &VIPOfferNewPopupController::FollowPass);
}

// Called when the player's pass changes. Offers the passes again when it has ended, and stops offering them when
// another device has bought one.
void VIPOfferNewPopupController::FollowPass() {
  const VIPOfferManager& vip = *VIPOfferManager::Instance;
  const bool runs = vip.IsVIPOfferPurchased();
  if (TimerBtn->IsActive() != runs) SetOfferPanel(int(runs ? vip.VipOfferData->offerType : CurrentOfferType));
}

void VIPOfferNewPopupController::OpenPopup() {
  const VIPOfferManager& vip = *VIPOfferManager::Instance;
  SetOfferPanel(int(vip.IsVIPOfferPurchased() ? vip.VipOfferData->offerType : VipOfferType::Monthly));
  const Ref<VIPOfferHomeButtonUI> home = VIPOfferHomeButtonUI::Instance;
  if (!home) return;
  std::erase(home->TimerTextAr, PurchasedOfferTimerText);
  home->TimerTextAr.push_back(PurchasedOfferTimerText);
  home->SetTimerText();
}

void VIPOfferNewPopupController::SetOfferPanel(int offerIndex) {
  const VIPOfferData* const pass = VIPOfferManager::GetVIPOfferDataScriptable(VipOfferType(offerIndex));
  if (!pass) return;
  VIPOfferManager& vip = *VIPOfferManager::Instance;
  CurrentOfferType = pass->offerType;
  vip.SetVIPOfferData(CurrentOfferType);
  ShowLook();
  ShowRewards(*pass);

  const bool runs = vip.IsVIPOfferPurchased();
  TimerBtn->SetActive(runs);
  uiBlock.BottomInfoText->Object().SetActive(!runs);
  SelectedBtn(offerIndex - 1, runs);
  if (runs) PurchasedOfferText->SetTerm(Concat(EnumName(vip.VipOfferData->offerType), " Offer"));
  if (std::exchange(IsInitialOpenOnce, true)) InnerPopAnimation(*InnerPopup);
}

void VIPOfferNewPopupController::ShowLook() {
  for (const VIPOfferUI& look : VipOfferUIList) {
    look.crest->SetActive(look.offerType == CurrentOfferType);
    if (look.offerType != CurrentOfferType) continue;
    uiBlock.PopupBackgroundImg->SetSprite(look.PopupBackground);
    uiBlock.CloseImg->SetSprite(look.Close);
    uiBlock.HeaderFontText->SetStyle(look.HeaderFontMaterial);
  }
  uiBlock.HeaderFontText->SetTerm(Concat(EnumName(CurrentOfferType), " Offer"));
  uiBlock.DailyRewardHeaderText->SetTerm(CurrentOfferType == VipOfferType::Daily ? "Exclusive_Rewards"
                                                                                 : "Daily_Rewards");
}

void VIPOfferNewPopupController::ShowRewards(const VIPOfferData& pass) {
  std::vector<ItemAmountPair> atOnce = pass._onPurchaseRewards();
  if (!atOnce.empty()) {
    uiBlock.DiamondCountText->SetPlain(FormatLocal("{0:n0}", atOnce.front().amount));
    atOnce.erase(atOnce.begin());
  }
  BundlePackItems::Fill(uiBlock.PurchaseRewardImageTextPairs, atOnce);
  const VIPOfferManager& vip = *VIPOfferManager::Instance;
  const bool isRunning = vip.IsVIPOfferPurchased() && vip.VipOfferData == &pass;
  BundlePackItems::Fill(uiBlock.DailyRewardImageTextPairs, isRunning ? vip.DailyRewards() : pass._dailyRewards());

  for (const Ref<Text>& text : uiBlock.TimerTextAr) text->SetTerm("Days", pass.offerLastDays);
  uiBlock.BottomInfoText->SetTerm("Purchase to Unlock {0} Days Benefits!", pass.offerLastDays);
}

void VIPOfferNewPopupController::SelectedBtn(int index, bool IsPurchased) {
  for (int tab = 0; tab < std::ssize(SideButtons); ++tab) {
    SideButtonsRays[tab]->SetActive(tab == index);
    SideButtons[tab]->SetInteractable(tab != index);
    IAPButtons[tab]->Object().SetActive(tab == index && !IsPurchased);
  }
}

void VIPOfferNewPopupController::InnerPopAnimation(GameObject& popup) {
  static constexpr std::pair<float, float> kScalesAndSeconds[] = {
      {1.03f, 0.25f}, {0.99f, 0.24f}, {1.01f, 0.23f}, {1, 0.22f}};
  Tween::KillAll(popup);
  const Tween bounce = Tween::Sequence(popup).SetUnscaled();
  for (const auto& [scale, seconds] : kScalesAndSeconds)
    bounce.Append(Tween::Scale(popup, scale, seconds).SetEase(Ease::Linear));
}

void VIPOfferNewPopupController::InitialPanelOpenCall(Callback<> closeCallback) {
  panelCloseCall = std::move(closeCallback);
  if (!VIPOfferManager::Instance->IsVIPOfferPurchased()) return OpenPopup();
  if (VIPOfferManager::Instance->CanCollectTodayReward()) return OpenDailyRewards();
  std::exchange(panelCloseCall, {})();
}

void VIPOfferNewPopupController::OpenDailyRewards() { VIPOfferManager::Instance->OpenDailyRewards(""); }

void VIPOfferNewPopupController::OnVIPOfferPurchaseSuccessfull() {
  const auto finish = [this] {
    VIPOfferManager::RaiseOnVIPOfferEventStateChanged();
    ClosePopup();
  };
  PurchaseDesk::Deliver(IAPButtons[size_t(CurrentOfferType) - 1]->LastPurchase(), {.shown = {this, finish}});
}

void VIPOfferNewPopupController::OnClose() {
  GamePopup::OnClose();
  VIPOfferManager::onVIPOfferStateChanged.RemoveAll(this);
  IsInitialOpenOnce = false;
  std::exchange(panelCloseCall, {})();
}

void VIPOfferNewPopupController::InfoButtonClick() {
  if (!TempHintContainer) TempHintContainer = GameObject::Spawn("VIP/VipHint", &Object());
  TempHintContainer->SetActive(true);
}
