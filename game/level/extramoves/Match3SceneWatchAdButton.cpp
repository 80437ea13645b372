#include "game/level/extramoves/Match3SceneWatchAdButton.h"

#include "engine/objects/GameObject.h"
#include "engine/ui/Text.h"
#include "game/board/core/animation/BoardAnimationTrackMaster.h"
#include "game/board/core/goals/Match3MyTargetItemManager.h"
#include "game/board/core/level/BoardRoles.h"
#include "game/core/globals/GlobalVariable.h"
#include "game/core/guards/ImmidiateClickDetect.h"
#include "game/core/helpers/GameUtilitiesAds.h"
#include "game/core/items/WatchAdTypes.h"
#include "game/level/extramoves/LevelScreenExtraMoveHandler.h"
#include "game/level/progress/MyMockScoreManager.h"
#include "game/ports/AdsPort.h"

REGISTER(Match3SceneWatchAdButton);

namespace {

constexpr int kFirstLevel = 21;
constexpr float kAdPressGap = 1;
constexpr float kWaitForReward = 1;

}  // namespace

void Match3SceneWatchAdButton::Describe(Description<Match3SceneWatchAdButton>& type) {
  type.Field("adRewardButton", &Match3SceneWatchAdButton::adRewardButton)
      .Field("adRewardMoveText", &Match3SceneWatchAdButton::adRewardMoveText)
      .Call("WatchAds", &Match3SceneWatchAdButton::WatchAds);
}

void Match3SceneWatchAdButton::OnStart() {
  adRewardMoveText->SetPlain(Concat("+", GlobalVariable::ExtraMoveInMatch3Scene));
  adRewardButton->SetActive(MyMockScoreManager::Instance->GetLevel() >= kFirstLevel && GameUtilities::HasAdProvider() &&
                            !LevelScreenExtraMoveHandler::Instance->canShowExtraMovePopup());
}

// Hides the button when the level is won, because the skip button needs its place.
void Match3SceneWatchAdButton::OnUpdate() {
  if (PlayState() && PlayState()->IsComplete()) adRewardButton->SetActive(false);
}

void Match3SceneWatchAdButton::WatchAds() {
  // If the level has ended, or pieces in the air will win it, more moves are of no use any more.
  const bool isAsGoodAsWon = Match3MyTargetItemManager::Instance->AreTargetsCompleteWithIntCommitPairs();
  if (PlayState()->HasEnded() || isAsGoodAsWon || ImmidiateClickDetect::IsImmidiateClick(kAdPressGap)) return;
  const auto wait = [this](bool isShown) {
    if (isShown) Run(KeepLevelOpenBehindAd());
  };
  GameUtilities::WatchAdToGetReward(this, WatchAdTypes::Match3SceneExtraMove, {this, wait});
}

// Keeps the board busy while the ad is shown. Otherwise the last move could end meanwhile, and a bonus level would be
// won before its new moves arrive.
Routine Match3SceneWatchAdButton::KeepLevelOpenBehindAd() {
  const Lock busy = BoardAnimationTrackMaster::Instance->Hold(Object(), "MovesForAd");
  do {
    co_await NextFrame();
  } while (AdsPort::Get().IsFullScreenAdUp());
  co_await UnscaledSeconds(kWaitForReward);
}

void Match3SceneWatchAdButton::GiveAdWatchReward() {
  adRewardButton->SetActive(false);
  LevelScreenExtraMoveHandler::Instance->AddExtraMoveFromSceneButton(GlobalVariable::ExtraMoveInMatch3Scene);
}
