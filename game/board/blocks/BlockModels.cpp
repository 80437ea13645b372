/*
 * Decides which hits each kind of block accepts. Several checks also record the hit, as an id in a
 * set or as a time, so asking twice about the same hit can give two answers. Jam cups go further
 * and send a new hit from inside the check.
 */
#include "game/board/blocks/BlockModels.h"

#include <algorithm>

#include "engine/time/Clock.h"
#include "engine/time/Random.h"
#include "game/board/core/hits/TriggeringCandyHelpers.h"

using enum TriggeredSourceType;

bool BrittleBlockModel::CheckTriggerSource(TriggeredSourceType source, int, DropItemType) {
  return source == PowerBoost || source == Neighbor || source == Mallet;
}

bool BlastableBlockModel::CheckTriggerSource(TriggeredSourceType source, int sourceId, DropItemType) {
  // `insert` reports whether the id is new. If a power-up with the id 7 reaches three squares of
  // the block, the first call returns true and the other two return false. The mallet is tested
  // first, so its id isn't stored.
  return source == Mallet || (source == PowerBoost && triggerIds.insert(sourceId).second);
}

bool ChocoKulfiBlockModel::CheckTriggerSource(TriggeredSourceType source, int sourceId, DropItemType sourceType) {
  if (source != Neighbor && source != Match && source != Merge)
    return BlastableBlockModel::CheckTriggerSource(source, sourceId, sourceType);
  const auto now = float(Clock::SinceScene());
  // A refused match doesn't restart the wait. Of matches at 10.0, 10.3 and 10.5 seconds, the first
  // and the third count.
  if (now - lastNormalBlastTime < waitBeetweenNormalBlast) return false;
  lastNormalBlastTime = now;
  return true;
}

bool HenBlockModel::CheckTriggerSource(TriggeredSourceType source, int, DropItemType) {
  if (source == Mallet) return true;
  // `LastTime` holds the end of the wait, not the time of the last hit. A power-up at 5.0 seconds
  // keeps others out until 5.1.
  if (source != PowerBoost || LastTime > Clock::Now()) return false;
  LastTime = Clock::Now() + TimeGap;
  return true;
}

bool JamCupsBlockModel::CheckTriggerSource(TriggeredSourceType source, int sourceId, DropItemType sourceType) {
  if (source == Neighbor) return sourceType != DropItemType::None && ContainsType(sourceType);
  if (source == Mallet || (source == PowerBoost && AdmitPowerUp(sourceId))) HitRandomCup(sourceId);
  return false;
}

bool JamCupsBlockModel::ContainsType(DropItemType dropType) const {
  return std::ranges::find(dropTypes, dropType) != dropTypes.end();
}

bool JamCupsBlockModel::AdmitPowerUp(int sourceId) {
  const auto now = float(Clock::SinceScene());
  // The time is tested first, so an id that comes too early isn't stored and can still be accepted
  // later.
  if (now <= powerUpLastHitTime + powerUpDelay || !powerUpTriggerIds.insert(sourceId).second) return false;
  powerUpLastHitTime = now;
  return true;
}

void JamCupsBlockModel::HitRandomCup(int sourceId) const {
  std::vector<DropItemType> cups = dropTypes;
  std::erase(cups, DropItemType::None);
  if (cups.empty()) return;
  // Sent as a match beside the block, in a colour that it still has, so the hit passes the test
  // for `Neighbor` in CheckTriggerSource.
  TriggeringCandyHelpers::TriggerEvent(mainPosition, Neighbor, sourceId, cups[Random::Range(0, int(cups.size()))]);
}
