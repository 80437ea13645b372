/*
 * Shows a summary of collected rewards with a countdown of the pass. The popup plays a sound and
 * passes the collection to the summary view on its own object. That view spawns one tile per
 * reward, opens its panel and puts the countdown on its text. Closing goes the same way: the view
 * first detaches the countdown and hides the panel, then the popup closes.
 */
#include "game/liveops/passes/screens/SeasonPassSummaryPopUp.h"

#include "engine/json/Format.h"
#include "engine/motion/Tween.h"
#include "engine/objects/Description.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Image.h"
#include "engine/ui/Terms.h"
#include "engine/ui/Text.h"
#include "game/core/services/DebugClass.h"
#include "game/hud/rewards/data/RewardableItemCollection.h"
#include "game/liveops/passes/SeasonPassController.h"
#include "game/shell/audio/AudioManager.h"

REGISTER(SeasonPassCollectionCellRewardView);
REGISTER(SeasonPassCollectionSummaryView);
REGISTER(SeasonPassSummaryPopUp);

void SeasonPassCollectionCellRewardView::Describe(Description<SeasonPassCollectionCellRewardView>& type) {
  using Self = SeasonPassCollectionCellRewardView;
  type.Field("seasonPassRewardImage", &Self::seasonPassRewardImage)
      .Field("seasonPassRewardText", &Self::seasonPassRewardText)
      .Field("commonRewardStringFormat", &Self::commonRewardStringFormat)
      .Field("shopBuyableItems", &Self::shopBuyableItems);
}

void SeasonPassCollectionCellRewardView::SetUI(const ItemAmountPair& pair) {
  seasonPassRewardImage->SetSprite(shopBuyableItems->GetItemImage(pair.itemType));
  seasonPassRewardText->SetText(GetRewardString(pair));
  // Activated after the picture and the text are set, so the tile never shows the template's
  // content.
  Object().SetActive(true);
}

// Infinite kinds ignore the configured format and use the term "{0} M", which an amount of 30
// fills as "30 M". Other kinds put their amount into commonRewardStringFormat.
std::string SeasonPassCollectionCellRewardView::GetRewardString(const ItemAmountPair& pair) const {
  if (RewardDataType::IsInifiniteType(pair.itemType)) return Terms::Get("{0} M", {pair.amount});
  return FormatLocal(commonRewardStringFormat, pair.amount);
}

void SeasonPassCollectionSummaryView::Describe(Description<SeasonPassCollectionSummaryView>& type) {
  using Self = SeasonPassCollectionSummaryView;
  type.Field("seasonStatusPanel", &Self::seasonStatusPanel)
      .Field("seasonPassTimerText", &Self::seasonPassTimerText)
      .Field("itemTemplate", &Self::itemTemplate)
      .Call("OnTestAnimation", &Self::OnTestAnimation);
}

void SeasonPassCollectionSummaryView::OnShowSeasonPassCollectionSummary(const SeasonPassRewardCollection& collection) {
  // The tiles are made before the panel opens, so it does not appear empty first.
  GenerateViews(collection);
  OpenPanel();
}

void SeasonPassCollectionSummaryView::OpenPanel() {
  seasonStatusPanel->SetActive(true);
  SeasonPassController::instance->ShowCountdownOn(*seasonPassTimerText);
}

void SeasonPassCollectionSummaryView::ClosePanel() {
  // The text is the key under which the timer call is removed. Without this, the timer would go on
  // updating a text on a hidden panel.
  SeasonPassController::instance->seasonPassActiveTimer.UnRegisterTimerCall(seasonPassTimerText);
  seasonStatusPanel->SetActive(false);
}

void SeasonPassCollectionSummaryView::GenerateViews(const SeasonPassRewardCollection& collection) {
  constexpr float kPopSeconds = 0.3f;
  constexpr float kSecondsApart = 0.07f;
  // generatedViews holds the reward of each tile made so far, so its size is also the index of the
  // next reward. With 3 tiles and 5 rewards, the loop adds rewards 3 and 4, counted from 0.
  while (generatedViews.size() < collection.rewards.size()) {
    generatedViews.push_back(collection.rewards[generatedViews.size()]);
    auto& view = *itemTemplate->Spawn<SeasonPassCollectionCellRewardView>(seasonStatusPanel);
    view.SetUI(generatedViews.back());
    // Each tile pops up from nothing, slightly overshooting its full size. The new tile is already
    // counted, so the first waits 0.07 s, the second 0.14 s, and the eighth 0.56 s, ending at 0.86
    // s.
    Tween::Scale(view.Object(), 1, kPopSeconds)
        .From(0)
        .SetEase(Ease::OutBack)
        .SetDelay(kSecondsApart * float(generatedViews.size()));
  }
}

// Shows made-up rewards, 100 each of the item kinds 0 to 7, through the normal display path. It
// does nothing on platforms that are not debuggable, and gives the player no items.
void SeasonPassCollectionSummaryView::OnTestAnimation() {
  constexpr int kKinds = 8;
  constexpr int kAmount = 100;
  if (!DebugClass::IsDebuggablePlatform()) return;
  SeasonPassRewardCollection collection;
  for (int kind = 0; kind < kKinds; ++kind) collection.rewards.emplace_back(RewardableItemEnum(kind), kAmount);
  OnShowSeasonPassCollectionSummary(collection);
}

void SeasonPassSummaryPopUp::Describe(Description<SeasonPassSummaryPopUp>& type) {
  using Self = SeasonPassSummaryPopUp;
  // Both call names lead to ClosePanel, so a template that uses either one closes the popup.
  type.Base<GamePopup>().Call("ClosePanel", &Self::ClosePanel).Call("GenerateRewardChest", &Self::ClosePanel);
}

void SeasonPassSummaryPopUp::OnShowSeasonPassCollectionSummary(const SeasonPassRewardCollection& collection) {
  AudioManager::Play(UIAudioClipEnum::ChestBoxOpen);
  View().OnShowSeasonPassCollectionSummary(collection);
}

void SeasonPassSummaryPopUp::ClosePanel() {
  // The view goes first, so that its countdown is detached before the popup closes.
  View().ClosePanel();
  Close();
}

SeasonPassCollectionSummaryView& SeasonPassSummaryPopUp::View() const {
  // Looked up on each call. The summary view must sit on the same object as the popup, because the
  // result is dereferenced without a check.
  return *Object().Get<SeasonPassCollectionSummaryView>();
}
