/*
 * Describes the fields of the level's record for storage, and builds such a record from the
 * separate notes that older games left. TakeOlder reads all it needs, settles on one stage and
 * then deletes the notes, so a second call finds nothing.
 */
#include "game/level/record/LevelRecord.h"

#include <algorithm>

#include "engine/objects/Description.h"
#include "game/core/store/SPrefs.h"

namespace {

constexpr char kBegun[] = "UnfinishedLevel";
constexpr int kTip = -1;
constexpr char kSure[] = "SurelyWonLevel";
constexpr char kTipChosen[] = "UntouchedTipLevel";
constexpr char kLife[] = "UntouchedLevelLife";
constexpr char kStars[] = "UnpaidLevelStars";
constexpr char kCoins[] = "UnpaidLevelCoins";
constexpr const char* kOlderNotes[] = {kBegun,      kSure,         kTipChosen,         kLife, kStars, kCoins,
                                       "LostLevel", "LostLevelAt", "UntoldLevelReward"};

}  // namespace

void LevelRecord::Describe(Description<LevelRecord>& type) {
  type.Field("stage", &LevelRecord::stage)
      .Field("level", &LevelRecord::level)
      .Field("isTip", &LevelRecord::isTip)
      .Field("hasCostLife", &LevelRecord::hasCostLife)
      .Field("stars", &LevelRecord::stars)
      .Field("coins", &LevelRecord::coins)
      .Field("lostLevel", &LevelRecord::lostLevel)
      .Field("lostAt", &LevelRecord::lostAt);
}

bool LevelRecord::HasOlder() { return std::ranges::any_of(kOlderNotes, &SPrefs::HasKey); }

std::optional<LevelRecord> LevelRecord::TakeOlder() {
  if (!HasOlder()) return {};
  const int begun = SPrefs::GetInt(kBegun);
  // The note holds the number of the level, or -1 for a tip level, which becomes level 0 with
  // isTip set.
  LevelRecord record{.level = std::max(begun, 0),
                     .isTip = begun == kTip || SPrefs::HasKey(kTipChosen),
                     .hasCostLife = SPrefs::HasKey(kLife),
                     .stars = SPrefs::GetInt(kStars, SPrefs::HasKey(kSure) ? 1 : 0),
                     .coins = SPrefs::GetInt(kCoins, SPrefs::GetInt(kSure))};
  // From here the furthest stage wins, as each line overrides those before it. Notes of level 12
  // begun and 30 unpaid coins pass through Begun and end as Won.
  if (record.isTip || record.hasCostLife) record.stage = Stage::Open;
  if (begun != 0) record.stage = Stage::Begun;
  if (SPrefs::HasKey(kSure)) record.stage = Stage::Sure;
  if (SPrefs::HasKey(kCoins)) record.stage = Stage::Won;
  for (const char* const key : kOlderNotes) SPrefs::DeleteKey(key);
  return record;
}
