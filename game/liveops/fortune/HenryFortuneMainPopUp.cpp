/*
 * Runs the window's loop of counting candies and opening chests. A track is shown through the
 * panel, which calls back ShowTrack to lay out chests, balloon and bar. On a bought track,
 * ShowTrack then starts AnimateScore if the bar lags behind the score or a chest is due. A full
 * bar leads to LevelComplete, which has the chest paid, and the callback shows the track again
 * from its new level, so the loop can go on. The score shown last is kept in InGameEventsHandler,
 * outside this window.
 */
#include "game/liveops/fortune/HenryFortuneMainPopUp.h"

#include <algorithm>

#include "engine/audio/Audio.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Image.h"
#include "engine/ui/Rect.h"
#include "engine/ui/Text.h"
#include "game/core/helpers/KovrinTextExtensions.h"
#include "game/core/services/DebugClass.h"
#include "game/core/services/InternetChecker.h"
#include "game/liveops/common/EventClaim.h"
#include "game/liveops/fortune/FortuneTracks.h"
#include "game/liveops/fortune/HenryFortuneChest.h"
#include "game/liveops/fortune/HenryFortunePanelHandler.h"
#include "game/services/accounts/players/CurrentUser.h"
#include "game/services/accounts/profile/ProfilePictureController.h"

REGISTER(HenryFortuneMainPopUp);

namespace {

constexpr float kSecondsBeforeCount = 1;
constexpr float kCountSeconds = 1;
// Shorter than kSecondsBeforeCount, so the bar has finished emptying after a claim before the next
// count begins to fill it.
constexpr float kEmptySeconds = 0.5f;
constexpr float kBalloonJump = 130;
constexpr float kBalloonJumpSeconds = 0.8f;
constexpr float kBalloonHop = 30;
constexpr float kBalloonHopSeconds = 1;

// Returns a reference, because AnimateScore and ResetHenry also write the value.
int& LastShownScore() { return InGameEventsHandler::Instance->HenryFortune.lastStoredAmount; }

bool IsFortuneLevelReached() { return HenryFortune::CanCollectAnyReward(FortuneTracks::CurrentTarget()); }

// A bought track is behind if chests were won that it hasn't paid: with level 3 and last claimed
// level 1, it is.
bool IsTrackBehind(FortuneType track) {
  return HenryFortune::IsFortunePurchased(track) && HenryFortune::GetLastClaimedLevel(track) < HenryFortune::GetLevel();
}

}  // namespace

void HenryFortuneMainPopUp::Describe(Description<HenryFortuneMainPopUp>& type) {
  using Self = HenryFortuneMainPopUp;
  type.Base<EventPopup>()
      .Field("panel", &Self::panel)
      .Field("m_progressText", &Self::m_progressText)
      .Field("m_progressSlider", &Self::m_progressSlider)
      .Field("m_rewardChest", &Self::m_rewardChest)
      .Field("m_ballon", &Self::m_ballon)
      .Field("m_targetImage", &Self::m_targetImage)
      .Field("HanryImage", &Self::HanryImage)
      .Field("profilePictureController", &Self::profilePictureController)
      .Call("ProgressChestClick", &Self::ProgressChestClick)
      .Call("FinishButtonClicked", &Self::FinishButtonClicked)
      .Call("ResetHenry", &Self::ResetHenry);
}

void HenryFortuneMainPopUp::OnCreated() {
  EventPopup::OnCreated();
  FortuneTracks::OnTrackClaimed.Add(this, &HenryFortuneMainPopUp::ShowClaimedTrack);
  FortuneTracks::OnSyncedProgress.Add(this, [this] {
    // ShownTrack() reads through m_currentFortuneData, which is null until the first track is
    // shown.
    if (!IsClosing() && m_currentFortuneData) panel->SetCurrentFortune(ShownTrack());
  });
}

void HenryFortuneMainPopUp::OnPopupOpen() {
  EventPopup::OnPopupOpen();
  const bool showsPlayer = !InternetChecker::IsInternetOff() && CurrentUser::IsCurrentUserLoaded();
  HanryImage->SetActive(!showsPlayer);
  profilePictureController->Object().SetActive(showsPlayer);
  if (showsPlayer) profilePictureController->SetData(CurrentUser::User());
  HenryFortune::FirstTimeOpen();
  FortuneTracks::Instance->SetABTestingData();
  panel->iNotificationOnCoin(IsTrackBehind(FortuneType::CoinFortune));
  panel->iNotificationOnBooster(IsTrackBehind(FortuneType::BoosterFortune));
  panel->SetCurrentFortune(FortuneType::HenryFortune);
}

// Refreshes only the offer and the caption. A count that is running goes on.
void HenryFortuneMainPopUp::OnEventEnded() { panel->ShowOffer(ShownTrack()); }

void HenryFortuneMainPopUp::OnClose() {
  // Comes first, so that the routine can't open another chest while the window closes.
  StopProgress();
  FortuneTracks::UpdateExclamationIcon();
  EventPopup::OnClose();
}

void HenryFortuneMainPopUp::ShowTrack(const HenryFortuneData& track, int chest) {
  StopProgress();
  m_currentFortuneData = &track;
  SetChest(chest);
  // With all chests open, `chest` is one past the end, so the balloon and the target picture stay
  // at the last chest.
  currentChest = std::min(chest, track.TotalLevels() - 1);
  PlaceBalloon(MooringOf(currentChest));
  // Needs SetChest before it, which gives the chests the sprites of this track.
  m_targetImage->SetSprite(m_rewardChest[currentChest]->GetChestCloseImage());
  ShowScore(LastShownScore());
  if (chest >= track.TotalLevels() || !HenryFortune::IsFortunePurchased(track.fortuneType)) return;
  // The second test matters when the window was closed during a count. AnimateScore had already
  // stored the new score then, so the scores can be equal although the chest is still unopened.
  if (LastShownScore() != HenryFortune::GetScore() || IsFortuneLevelReached()) progress = Run(AnimateScore());
}

void HenryFortuneMainPopUp::SetChest(int level) {
  for (int chest = 0; chest < int(m_rewardChest.size()); ++chest) {
    m_rewardChest[chest]->SetLooks(*m_currentFortuneData);
    m_rewardChest[chest]->InitChest(chest < level, m_currentFortuneData->Rewards(chest));
  }
}

void HenryFortuneMainPopUp::ShowScore(int score) {
  const int target = FortuneTracks::CurrentTarget();
  m_progressSlider->SetFill(FortuneTracks::ShareOf(score));
  target > 0 ? m_progressText->SetText(
                   Concat(KovrinExtensionsMethods::ToFormat(score), "/", KovrinExtensionsMethods::ToFormat(target)))
             : m_progressText->SetTerm("Finished");
}

// The routine only waits for the tween, so both must be stopped. Otherwise the tween could go on
// writing to the bar.
void HenryFortuneMainPopUp::StopProgress() {
  progress.Stop();
  _activeTween.Kill();
}

Routine HenryFortuneMainPopUp::AnimateScore() {
  co_await UnscaledSeconds(kSecondsBeforeCount);
  // Counts no further than the full bar: with 130 candies and a target of 100, it stops at 100.
  const int current = std::min(HenryFortune::GetScore(), FortuneTracks::CurrentTarget());
  // Stored before the tween runs, so a count that is cut short isn't played again from the old
  // score.
  const int from = std::exchange(LastShownScore(), current);
  co_await TweenScoreTxt(from, current);
  if (IsFortuneLevelReached()) co_await LevelComplete();
}

Tween HenryFortuneMainPopUp::TweenScoreTxt(int currentVal, int newVal) {
  Audio::Play("ui/count");
  const auto show = [this](float score) { ShowScore(int(std::lround(score))); };
  _activeTween = Tween::Value(this, float(currentVal), float(newVal), kCountSeconds, show);
  return _activeTween.SetEase(Ease::OutQuad).SetUnscaled();
}

Routine HenryFortuneMainPopUp::LevelComplete() {
  // The level is also the index of the chest being won: at level 2, chests 0 and 1 are open, and
  // chest 2 opens now.
  const int level = HenryFortune::GetLevel();
  // The last chest has no island after it, so the balloon stays there.
  if (level + 1 < m_currentFortuneData->TotalLevels()) co_await JumpBalloon(MooringOf(level + 1));
  panel->iNotificationOnCoin(true);
  panel->iNotificationOnBooster(true);
  m_rewardChest[level]->ChestOpened();
  Audio::Play("reward/chest-open");
  FortuneTracks::Instance->ClaimReward({this, &HenryFortuneMainPopUp::SetUIAfterClaimAndGiveReward});
}

// Showing the track again moves the chests on to the new level and may start the next count. The
// bar then drains from full to its new share. At the end, the shown track pays its own chests if
// it was bought and is behind.
void HenryFortuneMainPopUp::SetUIAfterClaimAndGiveReward() {
  panel->SetCurrentFortune(ShownTrack());
  Tween::Fill(m_progressSlider, FortuneTracks::ShareOf(HenryFortune::GetScore()), kEmptySeconds).From(1).SetUnscaled();
  ClaimAllPendingReward();
}

void HenryFortuneMainPopUp::ClaimAllPendingReward() {
  if (IsTrackBehind(ShownTrack())) FortuneTracks::Instance->ClaimAllPendingReward(ShownTrack());
}

// Shows the track that was just paid, and lets the balloon travel there. SetCurrentFortune puts
// the balloon straight at its new chest and overwrites bPoss, so the old place is saved first, and
// the balloon is put back there before it jumps. For example, a track bought at level 3 showed the
// balloon at chest 0, and now it flies to chest 3.
void HenryFortuneMainPopUp::ShowClaimedTrack(FortuneType track) {
  if (IsClosing() || !m_currentFortuneData) return;
  const Vec2 before = bPoss;
  panel->SetCurrentFortune(track);
  track == FortuneType::CoinFortune ? panel->iNotificationOnCoin(false) : panel->iNotificationOnBooster(false);
  if (before == bPoss) return;
  PlaceBalloon(before);
  JumpBalloon(MooringOf(currentChest));
}

Vec2 HenryFortuneMainPopUp::MooringOf(int chest) const { return m_rewardChest[chest]->Mooring(); }

void HenryFortuneMainPopUp::AssignNewBalloonPoss() {
  // The hop has to end before the position is read, or it could still move the balloon.
  StopBounceBalloon();
  bPoss = m_ballon->Get<Rect>()->AnchoredPosition();
}

void HenryFortuneMainPopUp::PlaceBalloon(Vec2 poss) {
  m_ballon->Get<Rect>()->SetAnchoredPosition(poss);
  AssignNewBalloonPoss();
  StartBounceBalloon();
}

Tween HenryFortuneMainPopUp::JumpBalloon(Vec2 poss) {
  StopBounceBalloon();
  // Set before the balloon lands, because the bounce that starts on landing hops around bPoss.
  bPoss = poss;
  Audio::Play("reward/gift-fly");
  return Tween::JumpAnchored(m_ballon, poss, kBalloonJump, 1, kBalloonJumpSeconds)
      .SetUnscaled()
      .OnComplete(this, [this] { StartBounceBalloon(); });
}

void HenryFortuneMainPopUp::StartBounceBalloon() {
  // A jump to the place where the balloon already is, so it hops up and down on the spot.
  Tween::JumpAnchored(m_ballon, bPoss, kBalloonHop, 1, kBalloonHopSeconds)
      .SetEase(Ease::Linear)
      .SetLoops(Tween::kEndless)
      .SetUnscaled();
}

// Ends every tween on the balloon, including a flight from JumpBalloon.
void HenryFortuneMainPopUp::StopBounceBalloon() { Tween::KillAll(m_ballon); }

void HenryFortuneMainPopUp::ProgressChestClick() {
  EventClaim::ShowBubble(m_currentFortuneData->Rewards(currentChest), m_targetImage->Object());
}

void HenryFortuneMainPopUp::FinishButtonClicked() {
  FortuneTracks::CompletEvent(ShownTrack());
  Close();
}

void HenryFortuneMainPopUp::ResetHenry() {
  if (!DebugClass::IsDebuggablePlatform()) return;
  HenryFortune::ResetEvent();
  LastShownScore() = 0;
  // The chests and the balloon still show the deleted progress, so the window closes.
  Close();
}
