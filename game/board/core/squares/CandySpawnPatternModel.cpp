/*
 * Hands out the items of a list one by one through a shared counter; the pattern type decides what
 * happens at the end of the list.
 */
#include "game/board/core/squares/CandySpawnPatternModel.h"

#include "game/board/core/level/I_EnumerableExtensionsProvider.h"

CandySpawnPatternModel::CandySpawnPatternModel(const CandySpawnPatternTypeData& data)
    : Patterntype(data.CandyPatterntype),
      patternItems(data.patternItems),
      isImmediateSpawnAvailable(data.isImmediateSpawnAvailable),
      isGenerator(data.isGenerator) {
  // ShuffleFirst mixes the first round too, whereas Shuffle plays it in the given order.
  if (Patterntype == CandySpawnPatternEnumTypes::ShuffleFirst) I_EnumerableExtensionsProvider::Shuffle(patternItems);
}

CandySpawnPatternItem CandySpawnPatternModel::PopItem() {
  if (patternItems.empty()) return {};
  // The item is copied because the next call may clear or shuffle the list.
  const CandySpawnPatternItem item = patternItems[counter];
  IncreaseCounter();
  return item;
}

void CandySpawnPatternModel::IncreaseCounter() {
  // With three items, the third call raises the counter to 3 and ends the round.
  if (++counter < int(patternItems.size())) return;
  if (Patterntype == CandySpawnPatternEnumTypes::Once) return patternItems.clear();
  CandyPatternResetCounter();
}

void CandySpawnPatternModel::CandyPatternResetCounter() {
  counter = 0;
  const bool reshuffles =
      Patterntype == CandySpawnPatternEnumTypes::Shuffle || Patterntype == CandySpawnPatternEnumTypes::ShuffleFirst;
  if (reshuffles) I_EnumerableExtensionsProvider::Shuffle(patternItems);
}
