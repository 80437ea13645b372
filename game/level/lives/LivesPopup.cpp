#include "game/level/lives/LivesPopup.h"

#include "engine/audio/Audio.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/core/helpers/GameUtilitiesAds.h"
#include "game/core/helpers/KovrinTextExtensions.h"
#include "game/core/items/RewardableItemEnum.h"
#include "game/core/items/WatchAdTypes.h"
#include "game/core/services/DebugClass.h"
#include "game/core/services/GameDelegates.h"
#include "game/core/services/InternetChecker.h"
#include "game/core/wallet/DataStoreManager.h"
#include "game/level/lives/LifeManager.h"
#include "game/level/offers/CoinOffers.h"
#include "game/ports/HudPort.h"
#include "game/ports/LevelReportPort.h"
#include "game/ports/RewardPort.h"
#include "game/ports/ShopPort.h"
#include "game/ports/UnlockPort.h"
#include "game/shell/localisation/UI_TimeSpan.h"
#include "game/shell/popups/PopupManager.h"
#include "game/shell/popups/ToastMessageController.h"

REGISTER(LivesPopup);

namespace {

constexpr char kHudKey[] = "LivesPopup";
constexpr char kNoStarsPopup[] = "NoStarPopup";
constexpr float kCountdownStep = 0.5f;
constexpr float kHeartFrameSeconds = 0.1f;

}  // namespace

void LivesPopup::Describe(Description<LivesPopup>& type) {
  using Self = LivesPopup;
  type.Base<GamePopup>()
      .Inject(&Self::_lifeManager)
      .Field("RefillButton", &Self::RefillButton)
      .Field("m_adsEnergy", &Self::m_adsEnergy)
      .Field("NextText", &Self::NextText)
      .Field("Life", &Self::Life)
      .Field("RefillCost", &Self::RefillCost)
      .Field("Refiletext", &Self::Refiletext)
      .Field("Time", &Self::Time)
      .Field("LivesFull", &Self::LivesFull)
      .Field("descriptionInfo", &Self::descriptionInfo)
      .Field("InfiniteImage", &Self::InfiniteImage)
      .Field("HeartFrames", &Self::HeartFrames)
      .Field("m_heartLifeGauge", &Self::m_heartLifeGauge)
      .Field("packOffer", &Self::packOffer)
      .Field("m_fiveLifePrice", &Self::m_fiveLifePrice)
      .Field("m_packData", &Self::m_packData)
      .Field("packAmounts", &Self::packAmounts)
      .Call("RefillLives", &Self::RefillLives)
      .Call("ExplainGreyButton", &Self::ExplainGreyButton)
      .Call("WatchAds", &Self::WatchAds)
      .Call("IAP_ButtonClicked", &Self::IAP_ButtonClicked)
      .Call("PurchaseSuccessful", &Self::PurchaseSuccessful)
      .Call("PurchaseFailed", &Self::PurchaseFailed)
      .Call("SendLife", &Self::SendLife)
      .Call("AskForLives", &Self::AskForLives);
}

LivesPopup& LivesPopup::InidAd() {
  GameUtilities::LoadRewardedAd(WatchAdTypes::LifePop);
  return *this;
}

void LivesPopup::OnPopupOpen() {
  HudPort::Get().ShowOnlyCountersFor(kHudKey);
  m_adsEnergy->Object().SetActive(GameUtilities::HasAdProvider());
  packOffer->SetActive(GameUtilities::IsIAPInitialized());
  for (size_t i = 0; i < packAmounts.size(); ++i) packAmounts[i]->SetPlain(m_packData[i].AmountDisplayString());
  DisplayLifeGain();
  _lifeManager->OnLifeUpdate.Add(this, &LivesPopup::UpdateLivesProcess);
  Run(AnimateHeart());
}

void LivesPopup::DisplayLifeGain() {
  const bool isUnlimited = UnlockPort::Get().IsActive(UnlimitedTypeEnum::Life);
  const bool isFull = !isUnlimited && _lifeManager->GetMaxGainAmount() <= 0;
  InfiniteImage->SetActive(isUnlimited);
  LivesFull->SetActive(isFull);
  descriptionInfo->SetActive(!isFull);
  NextText->GetFirstBelow<Text>(true)->SetTerm(isUnlimited ? "lives.unlimited" : "lives.next");
  NextText->SetActive(!isFull);
  Life->Object().SetActive(!isUnlimited && !isFull);
  Life->SetPlain(Concat(_lifeManager->GetLife()));
  m_heartLifeGauge->SetFill(1);
  countdown.Stop();
  Time->DisplayFormat = isUnlimited ? TimeFormatEnum::SingleChar : TimeFormatEnum::Stopwatch;
  if (!isFull) countdown = Run(CountDown(isUnlimited));
  ShowButtons(isUnlimited);
}

void LivesPopup::ShowButtons(bool isUnlimited) {
  Allow(*m_adsEnergy, !isUnlimited && _lifeManager->GetMaxGainAmount() > 0);
  const bool canRefill = !_lifeManager->HasLife();
  Allow(*RefillButton, canRefill);
  RefillCost->SetPlain(KovrinExtensionsMethods::ToFormat(m_fiveLifePrice));
  for (const Ref<Text>& label : {Refiletext, RefillCost}) label->SetStyle(canRefill ? "button/green" : "button/grey");
  DebugClass::DebugNormalMessage(canRefill ? "ReffiletextOn" : "ReffiletextOff");
}

void LivesPopup::Allow(Button& button, bool allowed) {
  button.SetInteractable(allowed);
  button.Object().Find("whyGrey")->SetActive(!allowed);
}

void LivesPopup::ExplainGreyButton() {
  if (UnlockPort::Get().IsActive(UnlimitedTypeEnum::Life))
    return ToastMessageController::Show("You Have Unlimited Life");
  const bool isFull = _lifeManager->GetMaxGainAmount() <= 0;
  ToastMessageController::Show(isFull ? "Your Life is already Full" : "lives.refill.later");
}

Routine LivesPopup::CountDown(bool isUnlimited) {
  while (true) {
    const int seconds =
        isUnlimited ? DataStoreManager::GetAmount(UnlimitedTypeEnum::Life) : _lifeManager->GetNextUpdateRemainingTime();
    Time->SetTimeSpan(TimeSpan::FromSeconds(seconds));
    if (!isUnlimited) m_heartLifeGauge->SetFill(1 - float(seconds) / float(_lifeManager->LifeAddPeriod));
    co_await UnscaledSeconds(kCountdownStep);
  }
}

Routine LivesPopup::AnimateHeart() {
  const int last = int(HeartFrames.size()) - 1;
  if (last < 1) co_return;
  for (int step = 0;; step = (step + 1) % (2 * last)) {
    const int shown = last - std::abs(last - step);
    for (int index = 0; index <= last; ++index) HeartFrames[index]->SetActive(index == shown);
    co_await UnscaledSeconds(kHeartFrameSeconds);
  }
}

void LivesPopup::RefillLives() {
  if (IsClosing() || _lifeManager->HasLife()) return;
  if (DataStoreManager::GetAmount(ScoreTypeEnum::Coin) < m_fiveLifePrice) return CoinOffers::OpenShop(*PopupManager);
  DataStoreManager::SetAmount(ScoreTypeEnum::Coin, -m_fiveLifePrice);
  GameDelegates::Raise_OnCoinsUsed(m_fiveLifePrice);
  _lifeManager->GainLife(_lifeManager->GetMaxGainAmount());
  Audio::Play("reward/heart");
  Close();
}

void LivesPopup::WatchAds() {
  if (!InternetChecker::IsConnectedtoInternet()) return InternetChecker::Instance->ShowNoInternetPopup();
  GameUtilities::WatchAdToGetReward(this, WatchAdTypes::LifePop);
}

std::vector<ItemAmountPair> LivesPopup::VideoGift() const { return {{RewardableItemEnum::Life, 1}}; }

void LivesPopup::GiveAdWatchReward() {
  _lifeManager->GainLife(1);
  Close();
  DisplayLifeGain();
  LevelReportPort::Get().AddEntryForAdReward(WatchAdTypes::LifePop, {{RewardableItemEnum::Life, 1}});
}

void LivesPopup::IAP_ButtonClicked() { ShopPort::Get().SetShopLoadingShown(true); }

void LivesPopup::PurchaseSuccessful() {
  RewardPort::Get().MoveItemsIn(m_packData, *packOffer);
  ShopPort::Get().SetShopLoadingShown(false);
  GameDelegates::Raise_OnAnyPurchaseSuccess();
}

void LivesPopup::PurchaseFailed() {
  ShopPort::Get().SetShopLoadingShown(false);
  ShopPort::Get().ShowPurchaseFailed();
}

void LivesPopup::OnClose() {
  GamePopup::OnClose();
  if (IsDestroying) return;
  if (_openedByGetMoreStarPoup) {
    PopupManager->Show(kNoStarsPopup);
  } else if (_openedByLevelEnterPopup) {
    PopupManager->Show("LevelEnterPopup");
  }
  _lifeManager->OnLifeUpdate.RemoveAll(this);
  HudPort::Get().ShowAllFor(kHudKey);
}
