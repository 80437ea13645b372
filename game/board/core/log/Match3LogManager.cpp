/*
 * Keeps the running counts of one play of a level and answers questions about them. The start of a
 * level clears the counts, then notes the starting scores of the goals and the time. Events are
 * recorded through the Save methods, and the getters add up totals from two tables: uses per
 * power-up and uses per booster.
 */
#include "game/board/core/log/Match3LogManager.h"

#include "engine/time/Clock.h"
#include "game/core/items/BoosterKinds.h"
#include "game/core/items/Match3BoosterType.h"
#include "game/ports/LevelProgressPort.h"
#include "game/ports/LevelReportPort.h"

REGISTER(Match3LogManager);

namespace {

template <class Table>
int SumOf(const Table& table) {
  int sum = 0;
  for (const auto& [kind, uses] : table) sum += uses;
  return sum;
}

}  // namespace

void Match3LogManager::Initilized() {
  // Clearing comes first, because it also empties the starting scores that the next call fills.
  ClearData();
  PrepareInitialTargetAmountList();
  LevelStartTime = float(Clock::Unscaled());
}

void Match3LogManager::ClearData() {
  // Assigning a fresh base part resets all inherited counters at once, including any that are
  // added to PlayCounters later.
  static_cast<PlayCounters&>(*this) = {};
  m_usedPoweredUpAmountList.clear();
  // Each known booster gets an entry of 0, so the report lists unused ones too. SaveBoosterUse
  // ignores a kind without an entry.
  for (const BoosterKind& booster : BoosterKinds::All()) m_usedBoosterAmountList[booster.type] = 0;
  m_startingDurabilityScoreList.clear();
}

void Match3LogManager::SaveBoosterUse(Match3BoosterType booster) {
  if (m_usedBoosterAmountList.contains(booster)) ++m_usedBoosterAmountList[booster];
}

void Match3LogManager::SaveMultiColorBoosterUse(DropItemType selectedbooster) {
  using enum DropItemType;
  ++m_usedMultiColorBoosterAmount;
  if (selectedbooster == Bomb) ++m_usedMultiColorBoosterBombAmount;
  if (selectedbooster == RocketHorizontal || selectedbooster == RocketVertical) ++m_usedMultiColorBoosterRocketAmount;
  if (selectedbooster == MultiColorBooster) ++m_usedMultiColorBoosterMultiColorBoosterAmount;
  if (selectedbooster == Propeller) ++m_usedMultiColorBoosterPropellerAmount;
  if (selectedbooster == FourSideRocket) ++m_usedCrossBoosterAmount;
  // A FourSideRocket raises the total but not this sum. After one use with a Bomb and one with a
  // FourSideRocket, the total is 2 and this is 1.
  m_usedMultiColorBoosterComboAmount = m_usedMultiColorBoosterBombAmount + m_usedMultiColorBoosterPropellerAmount +
                                       m_usedMultiColorBoosterMultiColorBoosterAmount +
                                       m_usedMultiColorBoosterRocketAmount;
}

int Match3LogManager::GetTotalUsedBoosterAmount() const { return SumOf(m_usedBoosterAmountList); }

int Match3LogManager::GetUsedBooster(Match3BoosterType type) const {
  const int* const uses = m_usedBoosterAmountList.Find(type);
  return uses ? *uses : 0;
}

// With 5 uses in all, 2 of them of the three kinds in GetOutUsedBooster, this gives 3.
int Match3LogManager::GetInUsedBooster() const { return GetTotalUsedBoosterAmount() - GetOutUsedBooster(); }

int Match3LogManager::GetOutUsedBooster() const {
  using enum Match3BoosterType;
  return GetUsedBooster(BombAndRocket) + GetUsedBooster(DoublePropellers) + GetUsedBooster(MultiColorBooster);
}

int Match3LogManager::GetUsedPowerUpAmount() const { return SumOf(m_usedPoweredUpAmountList); }

int Match3LogManager::GetUsedBombAmount() const { return UsesOf(DropItemType::Bomb); }

int Match3LogManager::GetUsedPropellerAmount() const { return UsesOf(DropItemType::Propeller); }

int Match3LogManager::GetUsedRocketAmount() const {
  return UsesOf(DropItemType::RocketHorizontal) + UsesOf(DropItemType::RocketVertical);
}

int Match3LogManager::UsesOf(DropItemType powerUp) const {
  const auto found = m_usedPoweredUpAmountList.find(powerUp);
  return found == m_usedPoweredUpAmountList.end() ? 0 : found->second;
}

float Match3LogManager::GetLevelPlayTime() const { return float(Clock::Unscaled()) - LevelStartTime; }

void Match3LogManager::SendLevelFailDebug() {
  LevelReportPort::Get().LogEvent_LevelFail(LevelProgressPort::Get().GetLevel());
}

Match3LogManager::Extras Match3LogManager::GenerateTipDebugExtras() const {
  Extras extras;
  extras["shuffle"] = m_shuffleAmount;
  return extras;
}
