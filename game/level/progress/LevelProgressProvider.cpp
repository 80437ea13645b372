/*
 * Answers questions about level progress by passing them to the score manager, the result tracker,
 * LevelPay or the table of remote moves. It keeps no progress itself, so those stay the only place
 * to change a rule.
 */
#include "game/level/progress/LevelProgressProvider.h"

#include "game/core/store/DBKeys.h"
#include "game/core/store/SPrefs.h"
#include "game/level/progress/LevelMovesHandler.h"
#include "game/level/progress/LevelPay.h"
#include "game/level/progress/MyMatch3LevelResultTracker.h"
#include "game/level/progress/MyMockScoreManager.h"

void LevelProgressProvider::Describe(Description<LevelProgressProvider>& type) {
  type.Inject(&LevelProgressProvider::score).Inject(&LevelProgressProvider::results);
}

// Works without a score manager by reading the stored level, or 1 if none is stored. The other
// methods that use `score` need it to be there.
int LevelProgressProvider::GetLevel() { return score ? score->GetLevel() : SPrefs::GetInt(DBKeys::Level, 1); }

void LevelProgressProvider::IncreaseAndCommitLevel() { score->IncreaseAndCommitLevel(); }

void LevelProgressProvider::CountTry() { results->Increase_TryCount(); }

int LevelProgressProvider::GetTryCount() const { return results->Get_TryCount(); }

int LevelProgressProvider::GetLevelCoins() const { return LevelPay::CoinsForWinning(); }

int LevelProgressProvider::GetCoinFactor() const { return LevelPay::CoinFactor(); }

void LevelProgressProvider::JumpToLevel(int level) { score->SetLevelCheat(level); }

bool LevelProgressProvider::IsLevelProgressReady() const { return score->IsReady(); }

std::string LevelProgressProvider::GetPlayPerformanceConclusion() {
  const Match3LevelResultType verdict = results->GetPlayPerformanceConclusion(false);
  // No verdict becomes an empty text rather than the name of the enum value.
  return verdict == Match3LevelResultType::None ? "" : EnumName(verdict);
}

bool LevelProgressProvider::IsEasyModeAvailable() { return results->IsEasyModeAvailable(); }

bool LevelProgressProvider::IsHardModeAvailable() { return results->IsHardModeAvailable(); }

int LevelProgressProvider::GetHardnessFactor() { return results->GetHardnessFactor(); }

bool LevelProgressProvider::HasServerMoves() const {
  const Ref<LevelMovesHandler> table = LevelMovesHandler::instance;
  return table && table->useServerMove && table->IsDataLoaded();
}

// Unlike HasServerMoves, this ignores `useServerMove` and the loaded flag. An entry of 25 moves
// returns 25, and a level without an entry returns nullopt instead of 0.
std::optional<int> LevelProgressProvider::GetLevelMoveData(int level) const {
  if (!LevelMovesHandler::instance) return std::nullopt;
  const auto [found, moves] = LevelMovesHandler::instance->GetLevelMoveData(level);
  return found ? std::optional(moves) : std::nullopt;
}
