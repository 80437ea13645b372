/*
 * Shows paid rewards in a grid and, for a single reward, offers to double it through an ad.
 * ShowScreen settles the offer and the cell size, then OpenChest creates the views and lets them
 * jump. CanShowWatchAd holds the offer: VideoGift reports the reward while it is set, and
 * GiveAdWatchReward uses it up. HideCanvas runs the action and closes the screen.
 */
#include "game/hud/rewards/screens/RibbonRewardScreen.h"

#include "engine/audio/Audio.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Text.h"
#include "game/core/helpers/GameUtilitiesAds.h"
#include "game/core/items/WatchAdTypes.h"
#include "game/core/services/DebugClass.h"
#include "game/hud/rewards/sidepanel/SidePanelPopUp.h"
#include "game/shell/popups/PopupManager.h"
#include "game/shell/widgets/ImageTextItem.h"

REGISTER(RibbonRewardScreen);

namespace {

constexpr float kBeforeViews = 0.1f;
constexpr float kBeforeGlowGoes = 0.1f;
constexpr float kAfterAction = 0.35f;

}  // namespace

void RibbonRewardScreen::Describe(Description<RibbonRewardScreen>& type) {
  using Self = RibbonRewardScreen;
  type.Base<RewardScreen>()
      .Field("m_WatchAdButton", &Self::m_WatchAdButton)
      .Field("normalSize", &Self::normalSize)
      .Field("singleItemSize", &Self::singleItemSize)
      .Field("customGridLayout", &Self::customGridLayout)
      .Field("speed", &Self::speed)
      .Field("autoCollectTime", &Self::autoCollectTime)
      .Field("_closeWaitTime", &Self::_closeWaitTime)
      .Call("WatchAds", &Self::WatchAds);
}

void RibbonRewardScreen::ShowScreen(const Pairs& pairs, Callback<> action, std::string_view title,
                                    bool canShowWatchAd) {
  m_WatchAdButton->SetActive(false);
  // VideoGift and GiveAdWatchReward look at the first reward only, so two or more rewards rule out
  // the offer.
  CanShowWatchAd = canShowWatchAd && pairs.size() == 1;
  customGridLayout->SetCell(pairs.size() == 1 ? singleItemSize : normalSize);
  if (Begin(pairs, std::move(action), title)) Run(OpenChest());
}

Routine RibbonRewardScreen::OpenChest() {
  co_await UnscaledSeconds(kBeforeViews);
  Audio::Play("reward/gift-open");
  for (size_t i = 0; i < m_chestItemContainer.size(); ++i) {
    CreateView(i);
    JumpToSlot(i, speed);
  }
  // The button comes last, because doubling changes the first view, which must exist by then.
  m_WatchAdButton->SetActive(CanShowWatchAd && GameUtilities::HasAdProvider());
}

void RibbonRewardScreen::OnViewLanded() {
  // A doubled reward jumps a second time, so the count can pass the number of views. One view may
  // give a count of 2.
  if (++landed >= m_movablePrefs.size() && collectsItself)
    Tween::After(this, autoCollectTime, [this] { HideScreen(); });
}

void RibbonRewardScreen::WatchAds() {
  const auto hideOffer = [this](bool isShown) {
    // If no ad was shown, the button stays, and the player can try again.
    if (isShown) m_WatchAdButton->SetActive(false);
  };
  GameUtilities::WatchAdToGetReward(this, WatchAdTypes::DoubleReward, {this, hideOffer});
}

std::vector<ItemAmountPair> RibbonRewardScreen::VideoGift() const {
  return CanShowWatchAd ? Pairs{m_chestItemContainer.front()} : Pairs();
}

void RibbonRewardScreen::GiveAdWatchReward() {
  // Clears the offer while testing it, so a second call grants nothing.
  if (!std::exchange(CanShowWatchAd, false)) return;
  ItemAmountPair& reward = m_chestItemContainer.front();
  // Pass the reward before its amount is doubled, since this grants the amount once more. Of 3
  // paid items, 3 more are added here, and the label then shows 6.
  SidePanelPopUp::WatchAdDoubleReward(reward);
  // After the player has dismissed the rewards, only the grant counts, and the view is left alone.
  if (isDismissed) return;
  reward.amount *= 2;
  ImageTextItem& view = *m_movablePrefs.front();
  view.m_text->SetText(reward.AmountDisplayString());
  view.Object().SetLocalPosition({});
  JumpToSlot(0, speed);
}

Routine RibbonRewardScreen::HideCanvas() {
  m_WatchAdButton->SetActive(false);
  co_await UnscaledSeconds(kBeforeGlowGoes);
  ClearStage();
  co_await WaitUnlessTapped(_closeWaitTime);
  RunAction();
  co_await UnscaledSeconds(kAfterAction);
  Close();
  if (PopupManager->ActivePopups() == 0) DebugClass::DebugErrorMessage("ShowButtonForce");
}
