/*
 * Offers three ways on for a player who is short of stars: play, watch an ad, or go back to the
 * task list. StarAdButtons chooses between the ad button and the waiting time. Starting an ad
 * takes away the play button's listener, and either the reward closes the popup or
 * ResumeUnlessRewarded puts the listener back. The HUD signal sent on opening is matched on
 * closing by one with the same key.
 */
#include "game/meta/quests/screens/NoStarPopup.h"

#include "engine/inject/Signals.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "game/board/core/level/MyCandyLevelMaster.h"
#include "game/core/helpers/GameUtilitiesAds.h"
#include "game/core/items/WatchAdTypes.h"
#include "game/core/services/GameDelegates.h"
#include "game/hud/rewards/sidepanel/SidePanelPopUp.h"
#include "game/hud/widgets/PointerArrow.h"
#include "game/level/enter/LevelEnterPopup.h"
#include "game/level/lives/LifeManager.h"
#include "game/level/lives/LivesPopup.h"
#include "game/level/outofmoves/OutOfMovePopUp.h"
#include "game/level/progress/MyMockScoreManager.h"
#include "game/meta/quests/screens/CountersInFront.h"
#include "game/meta/quests/screens/TasksPopup.h"
#include "game/services/analytics/events/ByteBrewEvents.h"
#include "game/services/monetisation/ads/AdMoments.h"
#include "game/services/monetisation/freerewards/AddStarManager.h"
#include "game/shell/popups/PopupManager.h"
#include "game/startup/home/PopUpAutoOpenManager.h"
#include "game/startup/loading/LoadingManager.h"

REGISTER(NoStarPopup);

namespace {

constexpr char kNoStarHudKey[] = "NoStarPopup";
constexpr int kFirstLevelWithEnterPopup = 2;
constexpr float kPauseAfterAdReward = 0.1f;
constexpr float kPauseForReward = 0.5f;

}  // namespace

void NoStarPopup::Describe(Description<NoStarPopup>& type) {
  using Self = NoStarPopup;
  type.Base<GamePopup>()
      .Inject(&Self::lives)
      .Inject(&Self::_signalBus)
      .Inject(&Self::score)
      .Inject(&Self::levels)
      .Inject(&Self::loading)
      .Field("Reward", &Self::Reward)
      .Field("PlayButton", &Self::PlayButton)
      .Field("CloseButton", &Self::CloseButton)
      .Field("_arrow", &Self::_arrow)
      .Field("WatchAdButton", &Self::WatchAdButton)
      .Field("RemainnigButton", &Self::RemainnigButton)
      .Field("RemainnigButtonText", &Self::RemainnigButtonText)
      .Call("WatchAds", &Self::WatchAds);
}

void NoStarPopup::OnEnabled() {
  buttons.Follow(this, WatchAdButton->Object(), RemainnigButton->Object(), {RemainnigButtonText});
}

void NoStarPopup::CheckForAdShow() { buttons.Show(AddStarManager::IsCoolingDown()); }

void NoStarPopup::OnPopupOpen() {
  CloseButton->OnClick.Add(this, &NoStarPopup::Close);
  PlayButton->OnClick.Add(this, &NoStarPopup::Play);
  SceneButtonsUI_DisplaySignal signal = CountersInFront(kNoStarHudKey, true);
  // CountersInFront has just switched all parts of the HUD off, so the top part must be switched
  // on afterwards.
  signal.SetShowTop(true);
  _signalBus->Fire(signal);
}

void NoStarPopup::OnClose() {
  GamePopup::OnClose();
  // The key must be the same as in OnPopupOpen, so that both signals belong to one popup.
  if (_signalBus) _signalBus->Fire(CountersInFront(kNoStarHudKey, false));
}

void NoStarPopup::OnEscapePressed() {
  // Ties the back key to the close button, so the key does nothing while that button isn't
  // running.
  if (CloseButton->IsRunning()) GamePopup::OnEscapePressed();
}

void NoStarPopup::Close() {
  // Close can come from a press and from the timer in GiveAdWatchReward. Without this check, the
  // second call would open the task list again.
  if (IsClosing()) return;
  GamePopup::Close();
  TasksPopup::Open();
}

void NoStarPopup::Play() {
  if (IsClosing()) return;
  if (_arrow) _arrow->Object().Destroy();
  // Calls the base class, because this class's own Close would also open the task list over the
  // next screen.
  GamePopup::Close();
  const int level = score->GetLevel();
  // Level 1 starts directly, without the enter popup and without the check for lives below.
  if (level < kFirstLevelWithEnterPopup) return LoadLevel();
  // If the content ends at level 500, level 500 can still be played and level 501 leads to the
  // notice.
  if (level > levels->GetMaxLevelCount(CandyLevelTypeEnum::MainUser)) {
    PopupManager->Show("ComingSoonLevelPopup");
  } else if (lives->HasLife()) {
    ::PopupManager::Instance->Show<LevelEnterPopup>();
  } else if (LivesPopup* const popup = PopupManager->Show<LivesPopup>()) {
    popup->InidAd().Init(true);
  }
}

void NoStarPopup::LoadLevel() {
  // Clears what an earlier level has left behind, such as its exit flags and chosen boosters,
  // before the scene loads.
  PopUpAutoOpenManager::IsLevelExited = false;
  PopUpAutoOpenManager::IsLevelFailed = false;
  ByteBrewEvents::ProgressionEvent("Start", score->GetLevel());
  OutOfMovePopUp::OutOfMoveRewardData::ResetOutOfMoveData();
  levels->selectedBoostersToLoad = {};
  loading->LoadMatch3Scene();
}

void NoStarPopup::WatchAds() {
  GameUtilities::WatchAdToGetReward(this, WatchAdTypes::NoStarPopup, {this, &NoStarPopup::AfterWatchad});
}

void NoStarPopup::AfterWatchad(bool started) {
  if (!started) return;
  // Removes all listeners of the play button, so a press can't start a level during the ad.
  PlayButton->OnClick.Clear();
  Run(ResumeUnlessRewarded());
}

// Players who have closed the ad too early get no star, so they can press the play button again.
Routine NoStarPopup::ResumeUnlessRewarded() {
  // Lets a frame pass before asking whether the ad is up, then waits for its end. The half second
  // after that gives GiveAdWatchReward time to set isRewarded, which decides whether the play
  // button works again.
  co_await NextFrame();
  co_await While(&AdMoments::IsFullScreenAdUp);
  co_await Seconds(kPauseForReward);
  if (!isRewarded) PlayButton->OnClick.Add(this, &NoStarPopup::Play);
}

std::vector<ItemAmountPair> NoStarPopup::VideoGift() const { return Reward; }

void NoStarPopup::GiveAdWatchReward() {
  // Must be set before ResumeUnlessRewarded checks it. It isn't reset, so the play button stays
  // off while the popup goes away.
  isRewarded = true;
  GameDelegates::RaiseOnStarWatchAd();
  // Runs as the callback of the reward's movement, then waits another 0.1 seconds. Close also
  // brings the task list back.
  const auto closeSoon = [this] { Tween::After(this, kPauseAfterAdReward, &NoStarPopup::Close); };
  SidePanelPopUp::MoveItemInScreen(Reward, {this, closeSoon}, StarAdButtons::kRewardTitle);
}
