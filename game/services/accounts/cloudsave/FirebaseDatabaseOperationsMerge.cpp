#include <algorithm>
#include <charconv>
#include <cmath>

#include "engine/json/Json.h"
#include "engine/objects/Log.h"
#include "game/core/helpers/GameUtilities.h"
#include "game/core/services/DebugClass.h"
#include "game/core/services/GameDelegates.h"
#include "game/core/store/MyDB.h"
#include "game/core/store/SPrefs.h"
#include "game/core/time/LastSeen.h"
#include "game/core/time/SoundTime.h"
#include "game/core/wallet/DataStoreManager.h"
#include "game/hud/unlocks/UnlockFeast.h"
#include "game/level/lives/LifeManager.h"
#include "game/ports/SavedStoryPort.h"
#include "game/ports/SeasonPassPort.h"
#include "game/services/accounts/cloudsave/ClaimsMerge.h"
#include "game/services/accounts/cloudsave/DailyMerge.h"
#include "game/services/accounts/cloudsave/EventsMerge.h"
#include "game/services/accounts/cloudsave/FirebaseDatabaseOperations.h"
#include "game/shell/purse/Purse.h"
#include "game/services/accounts/cloudsave/KnownCopy.h"
#include "game/services/accounts/cloudsave/PaidTwice.h"
#include "game/services/accounts/cloudsave/ProgressDocuments.h"
#include "game/services/accounts/cloudsave/Purses.h"
#include "game/services/accounts/cloudsave/SavedRecordsMerge.h"
#include "game/services/accounts/cloudsave/SeasonPassMerge.h"
#include "game/services/accounts/cloudsave/TreasureMerge.h"
#include "game/startup/delivery/bundles/ResetQuestAfterDataReload.h"

namespace {

using Operations = FirebaseDatabaseOperations;
using MergeRule = bool (*)(const std::string&, const std::string&);

// The game adds to what it restores, so a number must leave room.
constexpr int kLargestCount = 1'000'000'000;
// The level at which the story opens.
constexpr int kOpeningLevel = 2;
// Of the wheel, the gift and the free coins.
constexpr TimeSpan kLongestGiftWait = TimeSpan::FromDays(1);

constexpr std::pair<std::string_view, MergeRule> kMergeRules[] = {
    {ProgressDocuments::AreaMarker, Operations::SyncMapObjectsData},
    {ProgressDocuments::ChoiceMarker, Operations::SyncScrollModelData},
    {ProgressDocuments::UnlocksMarker, Operations::SyncMainTaskUnlocksDBData},
    {ProgressDocuments::GameModelData, Operations::SyncBaseGameModelData},
    {ProgressDocuments::OtherStringMarker, Operations::SyncGameOtherStringData},
    {ProgressDocuments::OtherIntMarker, Operations::SyncGameOtherIntData}};

constexpr std::pair<std::string_view, std::string (*)(const std::string&, const std::string&)> kJoinedRecords[] = {
    {DBKeys::EpisodeCompletedRewardInfos, ClaimsMerge::JoinEpisodeGifts},
    {ProgressDocuments::AchievementsKey, ClaimsMerge::JoinAchievements},
    {DBKeys::vipOfferPlayerDataKey, ClaimsMerge::JoinSingleVipPasses}};

MergeRule RuleFor(std::string_view field) {
  for (const auto& [marker, rule] : kMergeRules) {
    if (field.find(marker) != std::string_view::npos) return rule;
  }
  return Operations::SyncMyDBData;
}

template <class Number>
std::optional<Number> NumberIn(std::string_view text) {
  Number number{};
  const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
  return error == std::errc() && end == text.data() + text.size() ? std::optional(number) : std::nullopt;
}

std::optional<int> CountIn(std::string_view text, int most = kLargestCount) {
  const std::optional<int> count = NumberIn<int>(text);
  return count && *count >= -most && *count <= most ? count : std::nullopt;
}

bool IsAmong(std::string_view key, const auto& keys) { return std::ranges::find(keys, key) != std::end(keys); }

bool Take(const std::string& key, const std::string& text) {
  if (text == MyDB::GetStringData(key)) return false;
  SPrefs::SetString(key, text);
  return true;
}

// When only one side has chosen anew since this device last knew the copy, its choice holds; else the greater text.
bool IsChoiceTheirs(const std::string& own, const std::string& theirs, const std::string& before) {
  if (!own.empty() && !before.empty() && (theirs == before || own == before)) return theirs != before;
  return ClaimsMerge::IsGreaterAsText(theirs, own);
}

bool IsListText(const std::string& text) { return text.empty() || Json::Parse(text).IsList(); }

int64_t SecondIn(std::string_view seenChat) {
  return NumberIn<int64_t>(seenChat.substr(seenChat.find(':') + 1)).value_or(0);
}

bool PrefersServerText(const std::string& key, const std::string& value) {
  const std::string local = MyDB::GetStringData(key);
  const int64_t now = GameUtilities::Now().Ticks();
  if (key == ProgressDocuments::SeenTeamChatKey) return SecondIn(value) > SecondIn(local);
  if (key == DBKeys::LastGameOpenDate) return local != Concat(now);
  if (key == LastSeen::Key) {
    const int64_t seen = NumberIn<int64_t>(value).value_or(0);
    return seen <= now && seen > NumberIn<int64_t>(local).value_or(0);
  }
  // They hold up the next gift, so the later one counts.
  if (IsAmong(key, ProgressDocuments::WaitKeys)) {
    const int64_t end = NumberIn<int64_t>(value).value_or(0);
    // The other device's clock was ahead.
    const DateTime moment = DateTime::FromTicks(end);
    if (key != DBKeys::lastWelcomeBackRewardDate && SoundTime::Near(moment, kLongestGiftWait) != moment) return false;
    // The welcome's end tells a new phone how long its owner was away.
    const bool isOfUse = end > now || key == DBKeys::lastWelcomeBackRewardDate;
    return isOfUse && end > NumberIn<int64_t>(local).value_or(0);
  }
  return true;
}

// Whoever the player has met on either side, he has met.
bool JoinCharacters(const std::string& value) {
  using Ids = std::vector<std::string>;
  const std::optional<Ids> theirs = Json::Read<Ids>(value);
  if (!theirs) return value.empty();
  Ids met = Json::Read<Ids>(MyDB::GetStringData(DBKeys::UnlockedCharacterString)).value_or(Ids());
  for (const std::string& id : *theirs) {
    if (!IsAmong(id, met)) met.push_back(id);
  }
  SPrefs::SetString(DBKeys::UnlockedCharacterString, Json::Write(met));
  return true;
}

// What the devices add up is the purses' business.
bool IsCounted(std::string_view field) {
  const auto isIts = [&](const auto& balance) { return balance.second == field; };
  return std::ranges::any_of(ProgressDocuments::SharedBalances(), isIts);
}

void MergeDocument(const Fields& document, MergeRule (*ruleFor)(std::string_view)) {
  std::vector<std::string> senseless;
  for (const auto& [field, value] : document) {
    if (IsAmong(field, ProgressDocuments::BookkeepingFields)) continue;
    const std::optional<std::string> text = value.AsText();
    const bool isSensible = text && (IsCounted(field) ? CountIn(*text).has_value() : ruleFor(field)(field, *text));
    if (!isSensible) senseless.push_back(field);
  }
  if (!senseless.empty()) Log::Warning("Left out of the cloud copy: ", Strings::Join(senseless, ", "));
}

// The rules write past the wallet, whose counters are on the screen.
void WithCountersFollowing(const std::function<void()>& merge) {
  const std::pair<ScoreTypeEnum, int> before[] = {
      {ScoreTypeEnum::Coin, DataStoreManager::GetAmount(ScoreTypeEnum::Coin)},
      {ScoreTypeEnum::Star, DataStoreManager::GetAmount(ScoreTypeEnum::Star)}};
  std::map<Match3BoosterType, int> boosters;
  for (const BoosterKind& booster : BoosterKinds::kAll)
    boosters[booster.type] = DataStoreManager::GetAmount(booster.type);
  merge();
  const auto tell = [](auto kind, int amount, auto& change) {
    const int now = DataStoreManager::GetAmount(kind);
    if (now != amount) change.Raise({kind, now, amount});
  };
  for (const auto& [currency, amount] : before) tell(currency, amount, DataStoreManager::ScoreTypeAmountChange);
  for (const auto& [booster, amount] : boosters) tell(booster, amount, DataStoreManager::BoosterTypeAmountChange);
}

}  // namespace

void FirebaseDatabaseOperations::WriteOnlineDataToLocal(const std::vector<Fields>& ServeData) {
  const int level = MyDB::GetIntData(DBKeys::Level);
  for (const Fields& document : ServeData) PaidTwice::TakeBack(document);
  WithCountersFollowing([&] {
    const std::optional<SeasonPassMerge::Keys> passKeys = SeasonPassMerge::LeftBy(ServeData);
    const std::vector<Fields> periods = TreasureMerge::Reconciled(SeasonPassMerge::Reconciled(ServeData));
    const std::vector<Fields> documents = DailyMerge::Reconciled(periods);
    for (const Fields& document : documents) MergeDocument(document, RuleFor);
    EventsMerge::Join(documents);
    if (passKeys) SeasonPassMerge::Pay(*passKeys);
    for (const Fields& document : documents) {
      Purses::Take(document);
      KnownCopy::NoteShares(document);
    }
  });
  if (MyDB::GetIntData(DBKeys::Level) > std::max(level, kOpeningLevel)) SavedStoryPort::Get().SkipIntroduction();
}

void FirebaseDatabaseOperations::WriteGlobleDataToLocal(const Fields& ServeData) {
  PaidTwice::TakeBack(ServeData);
  WithCountersFollowing([&] {
    MergeDocument(ServeData, [](std::string_view) -> MergeRule { return SyncMyDBData; });
    Purses::Take(ServeData);
  });
  KnownCopy::NoteShares(ServeData);
}

// What was paid twice is taken back with the rest of the copy.
void FirebaseDatabaseOperations::WritePurseToLocal(const Fields& ServeData) {
  if (Purses::AreShared()) WithCountersFollowing([&] { Purses::Take(ServeData); });
}

bool FirebaseDatabaseOperations::SyncMapObjectsData(Name field, Name value) {
  const std::optional<int> area = NumberIn<int>(Strings::Replace(field, ProgressDocuments::AreaMarker, ""));
  if (!area) return false;
  const std::string key = Concat(ProgressDocuments::AreaKey, *area);
  // An area of a newer game is kept for the day when this one has it too.
  if (SavedStoryPort::Get().TasksOfArea(*area).empty()) {
    SPrefs::SetString(key, value);
    return true;
  }
  if (!IsListText(value)) return false;
  const std::string joined =
      ClaimsMerge::JoinEntries(MyDB::GetStringData(key), value, "Key", "Value", KnownCopy::Look(field));
  if (Take(key, joined)) SavedStoryPort::Get().ShowRestoredRoom(*area);
  return true;
}

bool FirebaseDatabaseOperations::SyncScrollModelData(Name field, Name value) {
  DebugClass::DebugNormalMessage("Recieving  : ", field, "<====>", value);
  if (!value.empty() && !Json::Parse(value).IsObject()) return false;
  const std::string key = Strings::Replace(field, ProgressDocuments::ChoiceMarker, "");
  if (IsChoiceTheirs(MyDB::GetStringData(key), value, KnownCopy::Look(field)) && Take(key, value)) {
    DebugClass::DebugNormalMessage("online scroll data set ");
    GameDelegates::RaiseOnDataChangeOfLockUnlock();
  } else {
    DebugClass::DebugErrorMessage("LocalHasMore online Data");
  }
  return true;
}

bool FirebaseDatabaseOperations::SyncMainTaskUnlocksDBData(Name field, Name value) {
  if (!IsListText(value)) return false;
  // The open episode would else write its older list back.
  const std::string key = Strings::Replace(field, ProgressDocuments::UnlocksMarker, "");
  const std::string own = MyDB::GetStringData(key);
  if (Take(key, ClaimsMerge::JoinEntries(own, value, "MainTaskID", "MaxColumnUnlocked"))) {
    GameDelegates::RaiseOnDataChangeOfLockUnlock();
  }
  return true;
}

// The storage has its own line for a text that it cannot read.
bool FirebaseDatabaseOperations::SyncBaseGameModelData(Name, Name value) {
  if (value.empty() || !SavedRecordsMerge::Join(value)) return true;
  ResetQuestAfterDataReload::Instance->ResetDataRelatedToTask();
  SavedStoryPort::Get().SkipIntroduction();
  return true;
}

bool FirebaseDatabaseOperations::SyncGameOtherStringData(Name field, Name value) {
  // They come last.
  if (field.starts_with(ProgressDocuments::EventMarker)) return true;
  if (field == ProgressDocuments::OwedScenesField) {
    SavedStoryPort::Get().JoinOwedScenes(value, KnownCopy::Look(field));
    return true;
  }
  const std::string key = Strings::Replace(field, ProgressDocuments::OtherStringMarker, "");
  if (IsAmong(key, ProgressDocuments::PassKeyCounts)) return SyncGameOtherIntData(key, value);
  if (key == DBKeys::UnlockedCharacterString) return JoinCharacters(value);
  for (const auto& [record, join] : kJoinedRecords) {
    if (key != record) continue;
    SPrefs::SetString(key, join(MyDB::GetStringData(key), value));
    return true;
  }
  if (IsAmong(key, ProgressDocuments::ToldKeys)) {
    SPrefs::SetString(key, ClaimsMerge::JoinMarks(MyDB::GetStringData(key), value));
  } else if (PrefersServerText(key, value)) {
    SPrefs::SetString(key, value);
  }
  return true;
}

bool FirebaseDatabaseOperations::SyncGameOtherIntData(Name field, Name value) {
  const std::string key = Strings::Replace(field, ProgressDocuments::OtherIntMarker, "");
  if (key == DBKeys::TotalLifeCount) {
    if (SeasonPassPort::Get().IsSeasonPassPurchased()) LifeManager::MaxLife = LifeManager::kMaxLifeWithSeasonPass;
    return true;
  }
  const bool isEpisode = key == DBKeys::SelectedEpisode;
  const std::optional<int> count = CountIn(value, isEpisode ? ProgressDocuments::MostEpisodes : kLargestCount);
  if (!count) return false;
  // A mark for each.
  if (key == ProgressDocuments::BoughtStarterPacksKey) return MyDB::SETDATA(key, MyDB::GetIntData(key) | *count);
  // The copy was written before any view was open. Taken for a view, it would show the guest without her room.
  if (key == DBKeys::SelectedEpisodeView && *count == 0) return true;
  const bool onlyGrows = isEpisode || key == DBKeys::TileMatchLevel || key == DBKeys::DailyRewardLongestStreak ||
                         key == DBKeys::PlayTimeReward_BestTime || IsAmong(key, ProgressDocuments::GivenOnceKeys);
  if (!onlyGrows || *count > MyDB::GetIntData(key)) MyDB::SETDATA(key, *count);
  return true;
}

bool FirebaseDatabaseOperations::SyncMyDBData(Name field, Name value) {
  if (field == Purse::Key) {
    Purse::Join(value, KnownCopy::Look(field));
    return true;
  }
  const bool isPosition = IsAmong(field, ProgressDocuments::PositionKeys);
  if (const std::optional<int> count = CountIn(value, isPosition ? ProgressDocuments::MostEpisodes : kLargestCount)) {
    SetGreaterValueFromPair(field, *count);
    return true;
  }
  // Stored in another form, the device's own good number would read as 0.
  if (isPosition || IsAmong(field, ProgressDocuments::ResourceKeys) || IsAmong(field, ProgressDocuments::CounterKeys)) {
    return false;
  }
  if (const std::optional<float> real = NumberIn<float>(value); real && std::isfinite(*real)) {
    SPrefs::SetFloat(field, *real);
  } else if (MyDB::GetStringData(field).size() < value.size()) {
    SPrefs::SetString(field, value);
  }
  return true;
}

void FirebaseDatabaseOperations::SetGreaterValueFromPair(Name Key, int DataValue) {
  if (DataValue <= MyDB::GetIntData(Key) && MyDB::HasKey(Key)) return;
  MyDB::SETDATA(Key, DataValue);
  if (Key == DBKeys::Level) UnlockFeast::TakeAllForKnown(DataValue);
}
