/*
 * While the letter box goal is not yet met, passes moves on to the boxes in the active area, and
 * closes all boxes once it is. Init resets the state for a level, and a signal then moves
 * ActiveBoard along. RegisterMove either tells the boxes or starts CheckGoal. Once
 * AllPermanentlyClosed is set, moves are ignored until the next Init.
 */
#include "game/board/pieces/obstacles/letterbox/LetterBoxManager.h"

#include <algorithm>

#include "engine/inject/Signals.h"
#include "game/board/core/kinds/Match3TargetItemEnum.h"
#include "game/board/core/kinds/ObstacleItemType.h"
#include "game/board/core/level/CandyLevelModelData.h"
#include "game/board/pieces/helpers/BoardChores.h"
#include "game/board/pieces/obstacles/letterbox/LetterBoxObstacleController.h"

REGISTER(LetterBoxManager);

namespace {

constexpr Match3TargetItemEnum kGoal = Match3TargetItemEnum::LetterBox;
constexpr ObstacleItemType kFirst = ObstacleItemType::LetterBoxCandy1;
constexpr ObstacleItemType kLast = ObstacleItemType::LetterBoxCandy3;

}  // namespace

void LetterBoxManager::Describe(Description<LetterBoxManager>& type) { type.Inject(&LetterBoxManager::_signalBus); }

void LetterBoxManager::Init(const CandyLevelModelData& _LevelModel) {
  // Comes first, so that a goal check still waiting from the last level cannot close the boxes of
  // this one.
  StopAll();
  AllPermanentlyClosed = isHurried = false;
  ActiveBoard = PerMoveObstacleController::kEveryArea;
  BoardsOfLetterBox.clear();
  for (const MultiBoardBaseModel& area : _LevelModel.boardBaseAreas) BoardsOfLetterBox.push_back(area.index);
}

void LetterBoxManager::RegisterMove() {
  if (!BoardChores::HasGoal(kGoal) || AllPermanentlyClosed) return;
  if (BoardChores::IsGoalMet(kGoal)) return CheckGoalSoon(0);
  // `rest` still runs if the board has not been idle since the last move. Read this before the
  // restart, and before the boxes are told, because they ask for IsHurried.
  isHurried = rest.IsRunning();
  rest.Stop();
  rest = Run(BoardChores::WaitUntilIdle());
  PerMoveObstacleController::RegisterMoveOnAll(kFirst, kLast, ActiveBoard);
}

bool LetterBoxManager::IsNextBoardAreaContainsLetterBoxes(int CurrentBoard) const {
  // With areas 0, 1 and 2, area 1 gives true and area 2 gives false.
  return std::ranges::count(BoardsOfLetterBox, CurrentBoard + 1) > 0;
}

void LetterBoxManager::CheckGoalSoon(float delay) {
  if (BoardChores::HasGoal(kGoal)) Run(CheckGoal(delay));
}

void LetterBoxManager::CloseAllIfTargetAchieved() {
  if (!AllPermanentlyClosed) return;
  for (const auto& controller : PerMoveObstacleController::AllOnTop(kFirst, kLast)) {
    if (auto* const box = dynamic_cast<LetterBoxObstacleController*>(controller.Get())) box->PermanentCloseLetterBox();
  }
}

void LetterBoxManager::OnStart() { _signalBus->Subscribe(this, &LetterBoxManager::OnActiveBoardChange); }

void LetterBoxManager::OnActiveBoardChange(const OnActiveBoardChangeSignal& signal) {
  ActiveBoard = signal.NewBoardIndex;
}

Routine LetterBoxManager::CheckGoal(float delay) {
  co_await BoardChores::WaitUntilIdle();
  co_await Seconds(delay);
  // Several checks can wait at once. The first to find the goal met sets the flag, and the others
  // end here.
  if (AllPermanentlyClosed || !BoardChores::IsGoalMet(kGoal)) co_return;
  AllPermanentlyClosed = true;
  CloseAllIfTargetAchieved();
}
