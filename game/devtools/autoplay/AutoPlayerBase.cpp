/*
 * Holds what the automatic players share: starting and ending a run, ranking power-ups, and the
 * special cases of the last moves and of a stuck board. StartAutoPlayAIAgentModule stores the
 * callbacks and runs the Play routine of the derived class, which makes its moves through
 * PerformMove. FinishAfter ends a run and reports it. ShuffleCounter links the two levels: derived
 * classes count failed attempts in it, and TryForcedShuffle acts on it and resets it.
 */
#include "game/devtools/autoplay/AutoPlayerBase.h"

#include "engine/time/Clock.h"
#include "engine/time/Random.h"
#include "game/board/core/moves/Match3LimitsDataManager.h"
#include "game/board/core/shuffle/MyBoardRearrangeController.h"
#include "game/board/powerups/MyPowerBoostHandler.h"
#include "game/devtools/autoplay/Match3AIUtilityTools.h"
#include "game/level/course/Match3GameplayStateManager.h"
#include "game/level/tutorials/Match3TutorialController.h"

namespace {

// Power-up values go up to 4, so the primary piece decides and the secondary only breaks ties: a
// bomb with a rocket scores 100 * 3 + 2 = 302, a rocket with a bomb 203.
constexpr int kPrimaryWeight = 100;
constexpr float kHighestDraw = 100;
constexpr double kBetweenForcedShuffles = 10;

}  // namespace

void AutoPlayerBase::Describe(Description<AutoPlayerBase>& type) {
  type.Field("LastBestMovePriority", &AutoPlayerBase::LastBestMovePriority)
      .Field("MaxShufflePoint", &AutoPlayerBase::MaxShufflePoint);
}

void AutoPlayerBase::StartAutoPlayAIAgentModule(Callback<> onComplete, Callback<> onAboutToLose) {
  this->onComplete = std::move(onComplete);
  onAboutToFail = std::move(onAboutToLose);
  // A second start must end the earlier routine, or two routines would move pieces on the same
  // board.
  playRoutine.Stop();
  playRoutine = Run(Play());
}

Routine AutoPlayerBase::FinishAfter(float seconds) {
  co_await Seconds(seconds);
  // The handle is cleared before the callback, which may call back into this player. The one from
  // Match3AIAutoPlayer ends in TerminateAutoPlayAIModule, which then has nothing left to stop.
  playRoutine = {};
  ShuffleCounter = 0;
  // The exchange empties the member before the call. A callback that starts the player again can
  // thus store a new onComplete without losing it.
  std::exchange(onComplete, nullptr)();
}

int AutoPlayerBase::GetPowerupScoreValue(DropItemType type) {
  switch (type) {
    case DropItemType::MultiColorBooster: return 4;
    case DropItemType::Bomb: return 3;
    case DropItemType::RocketHorizontal:
    case DropItemType::RocketVertical: return 2;
    case DropItemType::Propeller: return 1;
    default: return 0;
  }
}

int AutoPlayerBase::GetPowerupScoreValue(SquarePos position) {
  return GetPowerupScoreValue(MyPowerBoostHandler::GetPowerBoostType(position));
}

int AutoPlayerBase::GetComboScoreValue(const ComboHint& hint) {
  return kPrimaryWeight * GetPowerupScoreValue(hint.primary) + GetPowerupScoreValue(hint.secondary);
}

bool AutoPlayerBase::HasEnded() {
  return !Match3LimitsDataManager::Instance->CanMoveItem() || Match3GameplayStateManager::Instance->HasEnded();
}

bool AutoPlayerBase::WarnBeforeLastMove() const {
  if (!onAboutToFail || Match3LimitsDataManager::Instance->GetRemainingMoves() != 1) return false;
  // Calls a copy, so the callback may replace the member while it runs.
  Callback<>{onAboutToFail}();
  return true;
}

void AutoPlayerBase::FollowTutorial() {
  if (Match3TutorialController* const tutorials = Match3TutorialController::Instance) tutorials->MockUserInput();
}

bool AutoPlayerBase::TryLastMoves(bool ignoreLevel) const {
  // The draw is tested first, so the hints are searched only if it succeeds. A priority of 0 fails
  // for every draw, and the default of 1000 passes for every draw.
  return LastBestMovePriority > Random::Range(0.f, kHighestDraw) &&
         Match3AIUtilityTools::IsPerformLastMovesAutoPlayAction(
             GameplayCandyHintsManager::Instance->CheckAllPowerUpHints(), ignoreLevel);
}

std::vector<CandySwapInfo> AutoPlayerBase::MergesOf(std::span<const FittedHintTemplate> hints) {
  std::vector<CandySwapInfo> merges;
  for (const FittedHintTemplate& hint : hints) {
    // A hint that creates no power-up is a plain match and is left out.
    if (hint.itemtemplate->powerBoost == DropItemType::None) continue;
    merges.push_back({.score = float(GetPowerupScoreValue(hint.itemtemplate->powerBoost)),
                      .subScore = Match3AIUtilityTools::GetValue(hint.mainPos),
                      .swapHint = hint});
  }
  return merges;
}

bool AutoPlayerBase::TryForcedShuffle() {
  // With a MaxShufflePoint of 40, the 41st failed attempt in a row is the first that can shuffle.
  if (ShuffleCounter <= MaxShufflePoint || Clock::SinceStart() < LastTime) return false;
  // LastTime holds the earliest time of the next shuffle. A shuffle at second 100 sets it to 110;
  // calls before that return false and leave ShuffleCounter as it is.
  LastTime = Clock::SinceStart() + kBetweenForcedShuffles;
  ShuffleCounter = 0;
  MyBoardRearrangeController::Instance->ShuffleItem(true);
  return true;
}
