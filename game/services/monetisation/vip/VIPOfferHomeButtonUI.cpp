#include "game/services/monetisation/vip/VIPOfferHomeButtonUI.h"

#include "engine/objects/GameObject.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "game/core/services/DebugClass.h"
#include "game/core/time/DurationText.h"
#include "game/ports/ServerClockPort.h"
#include "game/services/monetisation/vip/VIPOfferManager.h"
#include "game/services/monetisation/vip/VIPOfferNewPopupController.h"
#include "game/shell/popups/PopupManager.h"

REGISTER(VIPOfferHomeButtonUI);

void VIPOfferHomeButtonUI::Describe(Description<VIPOfferHomeButtonUI>& type) {
  using Self = VIPOfferHomeButtonUI;
  type.Inject(&Self::popupManager)
      .Field("Button", &Self::Button)
      .Field("TimerTextAr", &Self::TimerTextAr)
      .Field("TimerParent", &Self::TimerParent)
      .Field("CaptionParent", &Self::CaptionParent)
      .Call("OnButtonClick_VIPOffer", &Self::OnButtonClick_VIPOffer);
}

DateTime VIPOfferHomeButtonUI::GetCurrentTime() { return ServerClockPort::Get().GetServerDateTime(); }

void VIPOfferHomeButtonUI::OnEnabled() {
  if (!Instance) Instance = this;
  VIPOfferManager::onVIPOfferStateChanged.AddWhileEnabled(this, &VIPOfferHomeButtonUI::OnStateChanged);
  if (VIPOfferManager::Instance) OnStateChanged();
}

void VIPOfferHomeButtonUI::OnStateChanged() {
  Button->SetActive(VIPOfferManager::Instance->IsOfferVisible());
  VIPOfferManager::CheckForVIPOfferPurchaseStateUpdate();
  SetTimerText();
}

void VIPOfferHomeButtonUI::SetTimerText() {
  const bool runs = VIPOfferManager::Instance->IsVIPOfferPurchased();
  TimerParent->SetActive(runs);
  CaptionParent->SetActive(!runs);
  countdown.Kill();
  if (!runs) return;
  DebugClass::DebugNormalMessage("ActivateTimer: VIP");
  Tick();
  countdown = Tween::Every(this, 1, &VIPOfferHomeButtonUI::Tick);
}

void VIPOfferHomeButtonUI::Tick() {
  if (!VIPOfferManager::Instance) return;
  std::erase_if(TimerTextAr, [](const Ref<Text>& label) { return !label; });
  const TimeSpan left = VIPOfferManager::Instance->offerPurchaseEndTime - GetCurrentTime();
  // In the pass's last minute the text no longer changes.
  if (left < TimeSpan::FromMinutes(1)) return;
  for (const Ref<Text>& label : TimerTextAr) label->SetText(DurationText::Left(left));
}

void VIPOfferHomeButtonUI::OnButtonClick_VIPOffer() {
  ServerClockPort::Get().CheckForTimeMismatchAndOpenPopUpIfMismatch(
      {this, &VIPOfferHomeButtonUI::_OnButtonClick_VIPOffer}, false);
}

void VIPOfferHomeButtonUI::_OnButtonClick_VIPOffer() {
  if (VIPOfferManager::Instance->CanCollectTodayReward()) return VIPOfferManager::Instance->OpenDailyRewardsInCart();
  if (auto* const popup = popupManager->Show<VIPOfferNewPopupController>()) popup->OpenPopup();
}
