/*
 * Counts the extra chances of a level, remembers the board at the first few, and turns both into
 * event parameters. The state is static and reading doesn't reset it, so Clear has to run between
 * levels.
 */
#include "game/services/analytics/records/LevelFailByteBrewData.h"

#include "engine/objects/Strings.h"
#include "game/board/core/goals/Match3MyTargetItemManager.h"
#include "game/board/core/moves/Match3LimitsDataManager.h"

namespace {

// The length of this table decides how many boards are remembered and from which count on the last
// parameter is sent.
constexpr const char* kOrdinals[] = {"First", "Second", "Third"};

GameExtraChanceTakenCount BoardAsItStands() {
  GameExtraChanceTakenCount board;
  // The empty board is still remembered, so that the position in the list keeps matching the
  // number of the chance.
  if (!Match3LimitsDataManager::Instance || !Match3MyTargetItemManager::Instance) return board;
  board.remainingMoves = Concat(Match3LimitsDataManager::Instance->GetRemainingMoves());
  const std::vector<GoalModelPtr>& goals = Match3MyTargetItemManager::Instance->currentItembaseTargetsItem;
  // Stops at the shorter of the two lists, and reports a goal that was exceeded as 0.
  for (size_t goal = 0; goal < std::min(goals.size(), board.targetsRemaining.size()); ++goal)
    board.targetsRemaining[goal] = Concat(std::max(goals[goal]->Remaining(), 0));
  return board;
}

}  // namespace

// A bool adds 0 or 1. A fourth chance is still counted, but its board isn't remembered.
void LevelFailByteBrewData::TakenExtraChance(bool isCoinExtraChance, bool isWatchAdExtraChance) {
  ExtraChanceTakenCoinCounter += isCoinExtraChance;
  ExtraChanceTakenWatchAdCounter += isWatchAdExtraChance;
  ++ExtraChanceTakenCounter;
  if (remembered.size() < std::size(kOrdinals)) remembered.push_back(BoardAsItStands());
}

EventParameters LevelFailByteBrewData::GetExtraChanceData(bool isLevelComplete) {
  const auto word = [](bool holds) { return holds ? "True" : "False"; };
  EventParameters parameters;
  // The first chance gives "FirstRemainingMoves" and "TargetRemaining1Try_T1" to
  // "TargetRemaining1Try_T3", with empty texts for goals that the level doesn't have.
  for (size_t chance = 0; chance < remembered.size(); ++chance) {
    parameters.emplace_back(Concat(kOrdinals[chance], "RemainingMoves"), remembered[chance].remainingMoves);
    for (int goal = 0; const std::string& remaining : remembered[chance].targetsRemaining)
      parameters.emplace_back(Concat("TargetRemaining", chance + 1, "Try_T", ++goal), remaining);
  }
  // Joins both values into one text: a level won after two chances gives "True2".
  parameters.emplace_back("Result", Concat(word(isLevelComplete), ExtraChanceTakenCounter));
  parameters.emplace_back("SecondChanceCoin", Concat(ExtraChanceTakenCoinCounter));
  parameters.emplace_back("SecondChanceWatchAd", Concat(ExtraChanceTakenWatchAdCounter));
  parameters.emplace_back("SecondChanceUsed", Concat(ExtraChanceTakenCounter));
  if (ExtraChanceTakenCounter >= std::ssize(kOrdinals))
    parameters.emplace_back("IsFailedEvenAfter3Chance", word(!isLevelComplete));
  return parameters;
}

void LevelFailByteBrewData::Clear() {
  ExtraChanceTakenCounter = ExtraChanceTakenCoinCounter = ExtraChanceTakenWatchAdCounter = 0;
  remembered.clear();
}
