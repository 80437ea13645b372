/*
 * Measures how far each goal has come and gathers the figures of a play into one keyed report. For
 * some goals a score is taken at the start of the level, and the same function is run again later,
 * so the difference is the progress. Goals without such a score use their collected count. The
 * goals and the board must therefore be set up before the starting scores are taken.
 */
#include "engine/json/Format.h"
#include "game/board/core/goals/Match3MyTargetItemManager.h"
#include "game/board/core/hints/GoalScores.h"
#include "game/board/core/kinds/Match3TargetItemEnum.h"
#include "game/board/core/kinds/ObstacleItemType.h"
#include "game/board/core/level/MyCandyLevelMaster.h"
#include "game/board/core/log/Match3LogManager.h"
#include "game/board/core/moves/Match3LimitsDataManager.h"
#include "game/ports/LevelProgressPort.h"

namespace {

using Goal = Match3TargetItemEnum;

// For these goals, GetTargetDoneRatio compares what is left on the board with what was there at the start: the layers
// of obstacles, or the squares that pieces must still fall to reach their exit.
constexpr std::pair<Goal, int (*)()> kScores[] = {
    {Goal::SimpleBox, [] { return GoalScores::GetBaseObstacleDurabilityScore(ObstacleItemType::SimpleBox1); }},
    {Goal::HoneyBee, [] { return GoalScores::GetBaseObstacleDurabilityScore(ObstacleItemType::HoneyBee1); }},
    {Goal::PinkJelly, [] { return GoalScores::GetBaseObstacleDurabilityScore(ObstacleItemType::PinkJelly1); }},
    {Goal::ChocoKulfi, GoalScores::GetChocoKulfiDurabilityScore},
    {Goal::PinkFruit, GoalScores::GetPinkFruitDurabilityScore},
    {Goal::BlueCup, GoalScores::GetBlueCupDurabilityScore},
    {Goal::Penguin, GoalScores::GetPenguinDurabilityScore},
    {Goal::LeafAndTeddy, GoalScores::GetLeafAndTeddyDurabilityScore},
    {Goal::StraberryPie,
     [] { return GoalScores::GetBaseBlockDurabilityScore(SquareGroupBlockType::StraberryPieBlock); }},
};

// A whole of 0 counts as done, which also avoids a division by zero. The casts keep the fraction:
// 3 of 4 gives 0.75, where int division would give 0.
float Share(int part, int whole) { return whole == 0 ? 1 : float(part) / float(whole); }

// Returns text, not a number: a share of 2 of 3 becomes 0.67.
std::string TwoPlaces(float value) { return Format("{0:0.00}", value); }

}  // namespace

void Match3LogManager::PrepareInitialTargetAmountList() {
  for (const auto& [goal, score] : kScores) {
    // Only goals of this level get an entry. GetTargetDoneRatio takes a missing entry as the sign
    // to use the collected count.
    if (Match3MyTargetItemManager::Instance->IsTarget(goal)) m_startingDurabilityScoreList[goal] = score();
  }
}

float Match3LogManager::GetTargetDoneRatio(const Match3TargetItemBaseModel& target) const {
  const auto start = m_startingDurabilityScoreList.find(target.match3targetItemType);
  if (start == m_startingDurabilityScoreList.end()) return Share(target.current, target.amount);
  // The search can't fail, since the map's keys come from kScores. The score is worked out anew on
  // each call.
  const int now = std::ranges::find(kScores, start->first, &std::pair<Goal, int (*)()>::first)->second();
  // With 12 layers at the start and 3 left, this is (12 - 3) / 12 = 0.75. A starting score of 0
  // gives 1.
  return Share(start->second - now, start->second);
}

Match3LogManager::Extras Match3LogManager::GenerateLogExtras() const {
  const MyCandyLevelMaster& master = *MyCandyLevelMaster::Instance;
  Extras extras;
  extras["anyBoostersUsed"] = GetTotalUsedBoosterAmount() > 0;
  extras["boosterStats"] = m_usedBoosterAmountList;
  extras["extraMovesUsed"] = m_extraMovesTakenAmount > 0;
  extras["extraMovesTotal"] = m_extraMovesTakenAmount;
  extras["movesLeft"] = Match3LimitsDataManager::Instance->GetRemainingMoves();
  extras["movesMade"] = m_movesMadeAmount;
  extras["movesBegin"] = Match3LimitsDataManager::Instance->GetInitialMoves();
  extras["powerupUsed"] = GetUsedPowerUpAmount();
  extras["powerupCombo"] = m_usedComboAmount;
  extras["MultiColorBoosterComboTotal"] = m_usedMultiColorBoosterComboAmount;
  extras["MultiColorBoosterComboBomb"] = m_usedMultiColorBoosterBombAmount;
  extras["MultiColorBoosterComboPropeller"] = m_usedMultiColorBoosterPropellerAmount;
  extras["MultiColorBoosterComboMultiColorBooster"] = m_usedMultiColorBoosterMultiColorBoosterAmount;
  extras["MultiColorBoosterComboRocket"] = m_usedMultiColorBoosterRocketAmount;
  extras["bomb"] = GetUsedBombAmount();
  extras["Propeller"] = GetUsedPropellerAmount();
  extras["Rocket"] = GetUsedRocketAmount();
  extras["crossbooster"] = m_usedCrossBoosterAmount;
  // Share would return 1 for 0 moves, which would look like a combo on every move, so the key is
  // left out instead.
  if (m_movesMadeAmount > 0)
    extras["MultiColorBoosterComboRatio"] = Share(m_usedMultiColorBoosterComboAmount, m_movesMadeAmount);
  extras["randomLevel"] = master.IsLevelRandom();
  if (m_movesMadeAmount > 0) extras["powerupRatio"] = TwoPlaces(Share(m_createdPowerUpAmount, m_movesMadeAmount));
  extras["shuffle"] = m_shuffleAmount;
  // Goals are numbered from 1 in list order, so the keys are target1, target2 and so on, each with
  // its ratio as text.
  int number = 0;
  for (const GoalModelPtr& goal : Match3MyTargetItemManager::Instance->currentItembaseTargetsItem) {
    extras[Concat("target", ++number)] = TwoPlaces(GetTargetDoneRatio(*goal));
  }
  extras["tryNumber"] = LevelProgressPort::Get().GetTryCount();
  extras["easyMode"] = master.IsLevelEasy();
  extras["hardMode"] = master.IsLevelHard();
  extras["streakNumber"] = m_streakAmount;
  return extras;
}
