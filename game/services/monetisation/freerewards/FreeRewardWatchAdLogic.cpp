/*
 * Runs a repeating series of rewarded videos whose position is kept in SPrefs, so it survives a
 * restart. The payout has two halves: NoteEarned records what the current step pays and stores the
 * next position, then GiveAdWatchReward pays, moves m_progress on and redraws. Both pick the
 * reward through m_progress, so NoteEarned has to run first.
 */
#include "game/services/monetisation/freerewards/FreeRewardWatchAdLogic.h"

#include "engine/objects/GameObject.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/core/helpers/GameUtilitiesAds.h"
#include "game/core/services/InternetChecker.h"
#include "game/core/store/SPrefs.h"
#include "game/hud/rewards/sidepanel/SidePanelPopUp.h"
#include "game/services/analytics/playdata/WatchAdsDataCollect.h"
#include "game/shell/helpers/UnusedPayment.h"

REGISTER(FreeRewardWatchAdLogic);

void FreeRewardWatchAdLogic::Describe(Description<FreeRewardWatchAdLogic>& type) {
  using Self = FreeRewardWatchAdLogic;
  type.Field("coinText", &Self::coinText)
      .Field("stepText", &Self::stepText)
      .Field("m_fillerImage", &Self::m_fillerImage)
      .Field("m_coinPos", &Self::m_coinPos)
      .Field("m_rewardPos", &Self::m_rewardPos)
      .Field("m_rewards", &Self::m_rewards)
      .Field("m_finalReward", &Self::m_finalReward)
      .Field("WatchAdType", &Self::WatchAdType)
      .Call("WatchAds", &Self::WatchAds);
}

void FreeRewardWatchAdLogic::OnStart() {
  // With no rewards Steps() is 0, which the clamp, the remainders and the division can't handle.
  if (m_rewards.empty() || !GameUtilities::HasAdProvider()) return Object().SetActive(false);
  // A stored position may not fit the list: with 5 rewards, 7 becomes 4.
  m_progress = std::clamp(SPrefs::GetInt(kKey), 0, Steps() - 1);
  ShowStep();
  GameUtilities::LoadRewardedAd(WatchAdTypes::FreeCoins);
}

void FreeRewardWatchAdLogic::WatchAds() {
  if (!InternetChecker::IsConnectedtoInternet()) return InternetChecker::OnPopupWanted.Raise(true);
  GameUtilities::WatchAdToGetReward(this, WatchAdTypes::FreeCoins);
}

void FreeRewardWatchAdLogic::NoteEarned() {
  std::vector<ItemAmountPair> earned = {m_rewards[size_t(m_progress)]};
  // With 5 rewards, step 4 gives (4 + 1) % 5 = 0, so the last video also earns m_finalReward.
  const int next = (m_progress + 1) % Steps();
  if (next == 0) earned.push_back(m_finalReward);
  UnusedPayment::NoteVideo(earned);
  // m_progress itself stays unchanged, because GiveAdWatchReward still needs it to find the same
  // reward.
  SPrefs::SetInt(kKey, next);
}

void FreeRewardWatchAdLogic::GiveAdWatchReward() {
  const ItemAmountPair reward = m_rewards[size_t(m_progress)];
  m_progress = (m_progress + 1) % Steps();
  SPrefs::SetInt(kKey, m_progress);
  SidePanelPopUp::MoveItemInSidePanel(reward, m_coinPos->Position());
  if (m_progress == 0) SidePanelPopUp::MoveItemInSidePanel(m_finalReward, m_rewardPos->Position());
  ShowStep();
  TestDocEntryAdsDoc::AddRegistryOfWatchAdSucess(WatchAdType, {reward});
  GameUtilities::LoadRewardedAd(WatchAdTypes::FreeCoins);
}

void FreeRewardWatchAdLogic::ShowStep() {
  coinText->SetPlain(m_rewards[size_t(m_progress)].AmountDisplayString());
  // Counts finished videos: with 5 rewards it runs from 0 / 5 to 4 / 5, then starts again.
  stepText->SetPlain(Concat(m_progress, " / ", Steps()));
  m_fillerImage->SetFill(float(m_progress) / float(Steps()));
}
