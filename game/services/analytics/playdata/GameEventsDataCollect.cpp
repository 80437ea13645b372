/*
 * Collects rewards in two stages. AddEventRewardData adds to one entry per event name, and saves
 * the whole list under All_EventDataKey. SaveDataToDictionary packs that list into one JSON text,
 * appends it to the batches under AllDataSaveKey, and returns the batches merged by key. It leaves
 * the list in place, so the caller has to clear it with DeleteData, or the next call packs the
 * same entries again.
 */
#include "game/services/analytics/playdata/GameEventsDataCollect.h"

#include "engine/json/Format.h"
#include "game/core/items/RewardableItemEnum.h"
#include "game/core/services/DebugClass.h"
#include "game/services/analytics/records/AnalyticsRecord.h"

namespace {

// Returns the counter in `entry` for this kind of item, or null if the kind isn't counted.
int* CounterOf(EventStructure& entry, RewardableItemEnum item) {
  // Unlimited kinds have counters of their own, so they don't mix with pieces: Propeller adds to
  // Boosters.Propeller, but Unlimited_Propeller adds to InfiniteBoosters.Propeller_Infinite.
  switch (item) {
    case RewardableItemEnum::MagicWand: return &entry.Boosters.MagicWand;
    case RewardableItemEnum::Mallet: return &entry.Boosters.Mallet;
    case RewardableItemEnum::MultiRocket: return &entry.Boosters.MultiRocket;
    case RewardableItemEnum::TNT: return &entry.Boosters.TNT;
    case RewardableItemEnum::MultiColorBooster: return &entry.Boosters.MultiColorBooster;
    case RewardableItemEnum::Propeller: return &entry.Boosters.Propeller;
    case RewardableItemEnum::BombAndRocket: return &entry.Boosters.BombRocket;
    case RewardableItemEnum::Unlimited_Life: return &entry.InfiniteHeartTime;
    case RewardableItemEnum::Coin: return &entry.Coins;
    case RewardableItemEnum::WildCard: return &entry.Cards;
    case RewardableItemEnum::Unlimited_BombAndRocket: return &entry.InfiniteBoosters.BombRocket_Infinite;
    case RewardableItemEnum::Unlimited_MultiColorBooster: return &entry.InfiniteBoosters.MultiColorBooster_Infinite;
    case RewardableItemEnum::Unlimited_Propeller: return &entry.InfiniteBoosters.Propeller_Infinite;
    // The caller skips such an item, but still keeps the entry and its reward text.
    default: return nullptr;
  }
}

}  // namespace

void GrantedBoosters::Describe(Description<GrantedBoosters>& type) {
  type.Field("MultiColorBooster", &GrantedBoosters::MultiColorBooster)
      .Field("BombRocket", &GrantedBoosters::BombRocket)
      .Field("Propeller", &GrantedBoosters::Propeller)
      .Field("Mallet", &GrantedBoosters::Mallet)
      .Field("MagicWand", &GrantedBoosters::MagicWand)
      .Field("MultiRocket", &GrantedBoosters::MultiRocket)
      .Field("TNT", &GrantedBoosters::TNT)
      .Field("OutOfMoves", &GrantedBoosters::OutOfMoves);
}

void GrantedBoosterTimes::Describe(Description<GrantedBoosterTimes>& type) {
  type.Field("MultiColorBooster_Infinite", &GrantedBoosterTimes::MultiColorBooster_Infinite)
      .Field("BombRocket_Infinite", &GrantedBoosterTimes::BombRocket_Infinite)
      .Field("Propeller_Infinite", &GrantedBoosterTimes::Propeller_Infinite);
}

void EventStructure::Describe(Description<EventStructure>& type) {
  type.Field("EventName", &EventStructure::EventName)
      .Field("Level", &EventStructure::Level)
      .Field("Coins", &EventStructure::Coins)
      .Field("InfiniteHeartTime", &EventStructure::InfiniteHeartTime)
      .Field("Boosters", &EventStructure::Boosters)
      .Field("InfiniteBoosters", &EventStructure::InfiniteBoosters)
      .Field("Cards", &EventStructure::Cards)
      .Field("RewardGrantedString", &EventStructure::RewardGrantedString);
}

void GameEventsDataCollect::AddEventRewardData(std::string_view EventName, const std::vector<ItemAmountPair>& rewards,
                                               std::optional<std::string> RewardGrantedString) {
  // An event without a name, or a list that has reached MaxDocCount, leaves both the list and the
  // store as they are.
  if (EventName.empty() || !ModuleFunctional || _EventStructure_List.size() >= MaxDocCount) return;
  const auto known = std::ranges::find(_EventStructure_List, EventName, &EventStructure::EventName);
  // The reference stays valid to the end of the method, because nothing below adds to the list.
  EventStructure& entry =
      known != _EventStructure_List.end() ? *known : _EventStructure_List.emplace_back(std::string(EventName));
  // Notes of repeated grants are joined in one text. In a new entry, the reasons "A" and then "B"
  // give ",A,B".
  entry.RewardGrantedString += RewardGrantedString ? "," + *RewardGrantedString : PlayData::NowText() + ",";
  for (const ItemAmountPair& reward : rewards) {
    // Amounts add up over calls: Coin rewards of 50 and then 20 bring the Coins of a new entry to
    // 70.
    if (int* const counter = CounterOf(entry, reward.itemType)) *counter += reward.amount;
  }
  AnalyticsRecord::Save(All_EventDataKey, _EventStructure_List);
  DebugClass::DebugNormalMessage("EventRewradData : ", SPrefs::GetString(All_EventDataKey));
}

void GameEventsDataCollect::InitOfflineSavedData() {
  _EventStructure_List = AnalyticsRecord::Load<std::vector<EventStructure>>(All_EventDataKey);
  DebugClass::DebugNormalMessage("InitOfflineSavedData-(EventRewardData): ", SPrefs::GetString(All_EventDataKey));
  // A stored list of 30 entries is kept. One of 31 is dropped as a whole, from memory and from the
  // store.
  if (_EventStructure_List.size() > MaxDocCount) DeleteData();
}

PlayDataBatch GameEventsDataCollect::SaveDataToDictionary() {
  auto AllData = AnalyticsRecord::Load<std::vector<PlayDataBatch>>(AllDataSaveKey);
  // Sets the level at the time of packing, not the one at which the reward was given.
  for (EventStructure& entry : _EventStructure_List) entry.Level = PlayData::Level();
  // At level 12 this appends a batch with the single key ERC_12, which holds the whole list.
  // Nothing is appended if the list is empty or MaxDocCount batches are stored.
  if (HasData() && AllData.size() < MaxDocCount)
    AllData.push_back({{Format(KeyFormat, PlayData::Level()), Json::Write(_EventStructure_List)}});
  PlayDataBatch DataToWriteOnServer;
  for (const PlayDataBatch& batch : AllData) {
    for (const auto& [key, entries] : batch) {
      if (DataToWriteOnServer.size() > MaxDocCount) break;
      // emplace doesn't overwrite, so if two batches have the key ERC_12, the text of the older
      // one is returned.
      const bool isNew = DataToWriteOnServer.emplace(key, entries).second;
      DebugClass::DebugNormalMessage(
          isNew ? "DataToWriteOnServer not contain key adding : " : "Same key already added : ", key, ",", entries);
    }
  }
  // Saves the full list of batches, not the merged map, so batches with a repeated key stay
  // stored.
  if (!DataToWriteOnServer.empty()) AnalyticsRecord::Save(AllDataSaveKey, AllData);
  DebugClass::DebugNormalMessage("EventTestDocData : ", SPrefs::GetString(AllDataSaveKey));
  return DataToWriteOnServer;
}

void GameEventsDataCollect::DeleteAllData() {
  DebugClass::DebugNormalMessage("FirebaseTestEventController  DeleteAllData called");
  SPrefs::DeleteKey(AllDataSaveKey);
}

void GameEventsDataCollect::DeleteData() {
  DebugClass::DebugNormalMessage("FirebaseTestEventController  DeleteData called");
  _EventStructure_List.clear();
  // The store must be cleared along with the list, or InitOfflineSavedData would bring the entries
  // back at the next start.
  SPrefs::DeleteKey(All_EventDataKey);
}
