/*
 * Keeps one stored record of a won level and moves it through its stages. BeSure() or Owe() writes
 * it, Pay() turns it into wallet amounts, Paid() reads back what was paid, and Settle() deletes
 * it. Pay(), Paid() and Settle() each load the record anew, so the stored stage alone decides what
 * is still to be done.
 */
#include "game/level/record/WonLevel.h"

#include "engine/objects/Description.h"
#include "game/board/powerups/MyMatch3BoosterManager.h"
#include "game/core/store/StoredRecord.h"
#include "game/core/wallet/DataStoreManager.h"
#include "game/level/lives/LifeManager.h"
#include "game/level/progress/MyMockScoreManager.h"
#include "game/level/reports/LevelReports.h"
#include "game/ports/LevelEventsPort.h"
#include "game/ports/ShopPort.h"

namespace {

constexpr char kKey[] = "OpenLevel";

// The state of a won level. The numbers are stored.
//   Sure: the last move of a bonus level is made. The player's level is still the old one.
//   Won: the win is counted, but not paid.
//   Paid: Pay() has paid the reward, but the player hasn't been told.
enum class Stage { None, Sure = 3, Won, Paid };

struct WonLevelRecord {
  static void Describe(Description<WonLevelRecord>& type) {
    type.Field("stage", &WonLevelRecord::stage)
        .Field("stars", &WonLevelRecord::stars)
        .Field("coins", &WonLevelRecord::coins)
        .Field("withBooster", &WonLevelRecord::withBooster);
  }

  Stage stage = Stage::None;
  int stars = 0;
  int coins = 0;
  bool withBooster = false;
};

WonLevelRecord Stored() { return StoredRecord::Load<WonLevelRecord>(kKey).value_or(WonLevelRecord()); }

void Store(Stage stage, WonLevel::Reward reward) {
  // Without a booster manager the record says that no booster was used.
  const Ref<MyMatch3BoosterManager> boosters = MyMatch3BoosterManager::Instance;
  StoredRecord::Save(kKey,
                     WonLevelRecord{stage, reward.stars, reward.coins, boosters && boosters->IsUseBoosterInThisLevel});
}

}  // namespace

void WonLevel::BeSure(Reward reward) { Store(Stage::Sure, reward); }

void WonLevel::Owe(Reward reward) { Store(Stage::Won, reward); }

void WonLevel::Settle() {
  // Load before the key is deleted. A record at None or Sure is dropped without telling the live
  // events.
  const WonLevelRecord record = Stored();
  SPrefs::DeleteKey(kKey);
  if (record.stage >= Stage::Won) LevelEventsPort::Get().GameWonCallback(record.withBooster);
}

void WonLevel::Pay() {
  WonLevelRecord record = Stored();
  // A win left at Sure first gets the life and the higher level that it still lacks. It then goes
  // on as Won in the same call, so the reward below is paid too.
  if (record.stage == Stage::Sure) {
    LifeManager::Instance->GainLife(1, LifeManager::kWonReason);
    MyMockScoreManager::Instance->IncreaseAndCommitLevel();
    record.stage = Stage::Won;
  }
  if (record.stage != Stage::Won) return;
  LevelReports::SendOwedWin(record.coins);
  if (record.coins > 0) DataStoreManager::SetAmount(ScoreTypeEnum::Coin, record.coins);
  if (record.stars > 0) DataStoreManager::SetAmount(ScoreTypeEnum::Star, record.stars);
  if (record.coins > 0 || record.stars > 0) ShopPort::Get().IncreasePotAmount();
  // Paid is stored instead of deleting the key, so that Paid() can still tell the player, and a
  // second Pay() returns early. Saving the loaded record also keeps withBooster, which Store()
  // would read anew.
  record.stage = Stage::Paid;
  StoredRecord::Save(kKey, record);
}

WonLevel::Reward WonLevel::Paid() {
  const WonLevelRecord record = Stored();
  return record.stage == Stage::Paid ? Reward{record.stars, record.coins} : Reward{};
}

bool WonLevel::IsNoted() { return SPrefs::HasKey(kKey); }
