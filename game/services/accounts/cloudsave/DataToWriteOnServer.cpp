#include "game/services/accounts/cloudsave/DataToWriteOnServer.h"

#include <algorithm>

#include "engine/files/Preferences.h"
#include "engine/inject/Container.h"
#include "game/core/services/DebugClass.h"
#include "game/core/store/DataManager.h"
#include "game/core/store/MyDB.h"
#include "game/core/time/LastSeen.h"
#include "game/level/lives/LifeManager.h"
#include "game/ports/SavedStoryPort.h"
#include "game/services/accounts/cloudsave/EventsMerge.h"
#include "game/shell/purse/Purse.h"
#include "game/services/accounts/cloudsave/KnownCopy.h"
#include "game/services/accounts/cloudsave/ProgressDocuments.h"
#include "game/services/accounts/signin/FBRewardHolder.h"

namespace {

constexpr const char* kTextsAlways[] = {DBKeys::EpisodeCompletedRewardInfos, ProgressDocuments::GiftTimerKey,
                                        DBKeys::LastGameOpenDate, "LastWelcomeBackRewardDate"};
constexpr const char* kTextsIfStored[] = {DBKeys::UnlockedCharacterString,   ProgressDocuments::AchievementsKey,
                                          DBKeys::SeasonPassActiveID,        DBKeys::SeasonPassCollectedRewardsIDs,
                                          DBKeys::SeasonPassPurchaseIDs,     ProgressDocuments::SpinnerTimerKey,
                                          DBKeys::lastWelcomeBackRewardDate, DBKeys::minigameData,
                                          DBKeys::vipOfferPlayerDataKey,     ProgressDocuments::FreeCoinsTimerKey,
                                          ProgressDocuments::MissedDaysKey};
constexpr const char* kMarkedIntegers[] = {DBKeys::DailyRewardClaimed,       DBKeys::DailyRewardDayIndex,
                                           DBKeys::DailyRewardCurrentStreak, DBKeys::DailyRewardLongestStreak,
                                           "GiftOfDay_CurrentReward",        DBKeys::TileMatchLevel,
                                           DBKeys::DailyTaskJustUnlocked,    DBKeys::SelectedEpisodeView,
                                           DBKeys::SelectedEpisode,          DBKeys::PlayTimeReward_BestTime};
// The documents are written one by one, so these stand in that of the counters. What he has read of his team's chat
// does so because no other device looks there for news.
constexpr const char* kTextsAmongCounters[] = {DBKeys::SeasonPassActiveID,
                                               ProgressDocuments::TreasurePhaseKey,
                                               ProgressDocuments::TreasurePhaseEndKey,
                                               DBKeys::LastGameOpenDate,
                                               LastSeen::Key,
                                               ProgressDocuments::SeenTeamChatKey};

// Up to here a missing key does not end a list: a copy that lacked one room would else cost all the later ones.
int FurthestPosition() {
  int furthest = 0;
  for (const char* const key : ProgressDocuments::PositionKeys) furthest = std::max(furthest, MyDB::GetIntData(key));
  return furthest;
}

}  // namespace

Fields DataToWriteOnServer::GetDataModel() {
  // Records that changed in this frame are not in the stored text yet.
  if (DataManager* const records = Container::Process().Get<DataManager>()) records->Save();
  return {{Concat(ProgressDocuments::GameModelData, DBKeys::GameDataModelKey),
           MyDB::GetStringData(DBKeys::GameDataModelKey)}};
}

Fields DataToWriteOnServer::GetGlobalData() {
  Fields fields;
  for (const char* const key : ProgressDocuments::ResourceKeys) fields[key] = MyDB::GetIntData(key);
  for (const char* const key : ProgressDocuments::PositionKeys) fields[key] = MyDB::GetIntData(key);
  if (MyDB::HasKey(Purse::Key)) fields[Purse::Key] = Purse::SharedText();
  return fields;
}

Fields DataToWriteOnServer::GetMapObjectsData() {
  SavedStoryPort::Get().StoreRooms();
  Fields fields;
  const int reached = FurthestPosition();
  for (int area = 1; area <= ProgressDocuments::MostAreas; ++area) {
    const std::string key = Concat(ProgressDocuments::AreaKey, area);
    if (!MyDB::HasKey(key) && area >= reached) break;
    const std::string states = MyDB::GetStringData(key);
    if (!states.empty()) fields[Concat(ProgressDocuments::AreaMarker, area)] = states;
  }
  return fields;
}

// By the store's keys, not by the quests: the choices in an episode that only a newer game has must stay in the copy.
Fields DataToWriteOnServer::GetScrollDataModels() {
  SavedStoryPort::Get().StoreChoices();
  Fields fields;
  const int lastArea = std::min(MyDB::GetIntData(DBKeys::ActiveAreaNo), ProgressDocuments::MostAreas);
  const std::vector<std::string> keys = Preferences::Keys();
  for (int area = 1; area <= lastArea; ++area) {
    const std::string prefix = Concat("E_", area, "_T_");
    for (const std::string& key : keys) {
      const std::string choice = key.starts_with(prefix) ? MyDB::GetStringData(key) : "";
      if (choice.empty()) continue;
      fields[ProgressDocuments::ChoiceMarker + key] = choice;
      DebugClass::DebugNormalMessage("Sending : ", key, " ", choice);
    }
  }
  return fields;
}

Fields DataToWriteOnServer::GetMainTaskLockUnlocksData() {
  Fields fields;
  const int reached = FurthestPosition();
  for (int episode = 1; episode <= ProgressDocuments::MostEpisodes; ++episode) {
    const std::string key = Concat("E_", episode, "_MainTaskUnlocks");
    if (!MyDB::HasKey(key) && episode >= reached) break;
    if (MyDB::HasKey(key)) fields[ProgressDocuments::UnlocksMarker + key] = MyDB::GetStringData(key);
  }
  return fields;
}

Fields DataToWriteOnServer::GetGameOtherStringData() {
  Fields fields;
  const auto add = [&](const char* key) {
    fields[Concat(ProgressDocuments::OtherStringMarker, key)] = MyDB::GetStringData(key);
  };
  for (const char* const key : kTextsAlways) add(key);
  const auto addIfStored = [&](const char* key) {
    if (MyDB::HasKey(key)) add(key);
  };
  std::ranges::for_each(kTextsIfStored, addIfStored);
  std::ranges::for_each(ProgressDocuments::PetNameKeys, addIfStored);
  std::ranges::for_each(ProgressDocuments::ToldKeys, addIfStored);
  const std::string scenes = SavedStoryPort::Get().OwedScenes(KnownCopy::Look(ProgressDocuments::OwedScenesField));
  if (!scenes.empty()) fields[ProgressDocuments::OwedScenesField] = scenes;
  EventsMerge::AddTo(fields);
  return fields;
}

bool DataToWriteOnServer::HasUnsavedMarks() {
  return std::ranges::any_of(ProgressDocuments::ToldKeys, [](const char* key) {
    const std::string told = MyDB::GetStringData(key);
    return !told.empty() && told != KnownCopy::Look(Concat(ProgressDocuments::OtherStringMarker, key));
  });
}

bool DataToWriteOnServer::HasUnsavedScenes() {
  const std::string known = KnownCopy::Look(ProgressDocuments::OwedScenesField);
  return SavedStoryPort::Get().OwedScenes(known) != known;
}

Fields DataToWriteOnServer::GetGameOtherIntData() {
  using ProgressDocuments::OtherStringMarker;
  Fields fields;
  for (const char* const key : kMarkedIntegers) {
    fields[Concat(ProgressDocuments::OtherIntMarker, key)] = MyDB::GetIntData(key);
  }
  const auto addIfStored = [&](const char* key) {
    if (MyDB::HasKey(key)) fields[Concat(ProgressDocuments::OtherIntMarker, key)] = MyDB::GetIntData(key);
  };
  for (const char* const key : ProgressDocuments::SavingsKeys) addIfStored(key);
  addIfStored(ProgressDocuments::BoughtStarterPacksKey);
  for (const char* const key : ProgressDocuments::GivenOnceKeys) addIfStored(key);
  for (const char* const key : ProgressDocuments::CounterKeys) fields[key] = MyDB::GetIntData(key);
  // The mark has two forms on the device.
  if (FBRewardHolder::IsCollected()) fields[DBKeys::FBLoginRewardCollected] = 1;
  for (const char* const key : ProgressDocuments::PassKeyCounts) {
    if (MyDB::HasKey(key)) fields[Concat(OtherStringMarker, key)] = MyDB::GetIntData(key);
  }
  for (const char* const key : kTextsAmongCounters) {
    if (MyDB::HasKey(key)) fields[Concat(OtherStringMarker, key)] = MyDB::GetStringData(key);
  }
  EventsMerge::AddCountingTo(fields);
  fields[Concat(OtherStringMarker, DBKeys::TotalLifeCount)] = LifeManager::Instance->MaxLives();
  return fields;
}
