#include "game/services/accounts/cloudsave/SavedValues.h"

#include <algorithm>
#include <set>

#include "engine/json/Json.h"
#include "engine/objects/Strings.h"
#include "game/core/helpers/GameUtilities.h"
#include "game/core/items/BoosterKinds.h"
#include "game/core/store/MyDB.h"
#include "game/core/store/SPrefs.h"
#include "game/core/store/Switches.h"
#include "game/core/time/GameTimeRecord.h"
#include "game/core/time/PlausibleTime.h"
#include "game/services/accounts/cloudsave/ClaimsMerge.h"
#include "game/services/accounts/cloudsave/LastSync.h"
#include "game/services/accounts/cloudsave/SharedBalances.h"
#include "game/shell/payouts/Payouts.h"

namespace SavedValues {

namespace {

// The longest wait for the wheel, the gift of the day and the free coins.
constexpr TimeSpan kLongestGiftWait = TimeSpan::FromDays(1);

int64_t NumberIn(std::string_view text) { return Json::Node(text).AsInteger().value_or(0); }

constexpr ValueMerge Theirs([](int /*own*/, int theirs) { return theirs; },
                            [](const std::string& /*own*/, const std::string& theirs) { return theirs; });

int Greater(int own, int theirs) { return std::max(own, theirs); }
// Returns the smaller of two times. 0 means that there is none yet.
int Shorter(int own, int theirs) { return own == 0 || theirs == 0 ? std::max(own, theirs) : std::min(own, theirs); }
// Merges the version for which the player was last rewarded. Usually the larger one holds. But a newly installed game
// stores its own version without a reward. So on a device that is new to the account, the account's version holds,
// unless the player has already got the reward for this device's version.
int Rewarded(int own, int theirs) {
  const bool isOwnPaid = Payouts::IsPaid(Concat("Update ", own), Payouts::Round::ForGood());
  return theirs > 0 && !isOwnPaid && !SharedBalances::AreShared() ? theirs : std::max(own, theirs);
}
// Ignores a number beyond the last possible episode.
int Further(int own, int theirs) { return theirs > ProgressDocuments::MostEpisodes ? own : std::max(own, theirs); }
// Merges which view of an episode was last open (MakeOverSceneViewType). 0 in the cloud save usually means that no view
// was open yet. It is ignored, because it would open the salon instead of the room.
int MergeOpenView(int own, int theirs) { return theirs == 0 ? own : theirs; }

std::string Later(const std::string& own, const std::string& theirs) {
  return NumberIn(theirs) > NumberIn(own) ? theirs : own;
}

// Returns the later end of a wait, so that no gift comes too early. If both waits are over, returns the other device's
// end. Devices with an earlier version of the game keep their own then. If this one did so too, two open games would
// answer each other's saves forever. Ignores an end that a wrong clock has stored.
std::string LaterWait(const std::string& own, const std::string& theirs) {
  const DateTime end = DateTime::FromTicks(NumberIn(theirs));
  if (PlausibleTime::ClampFuture(end, kLongestGiftWait) != end) return own;
  const std::string later = Later(own, theirs);
  return DateTime::FromTicks(NumberIn(later)) > GameUtilities::Now() ? later : theirs;
}

// Returns the later one of two messages that the player has seen. The texts have the form "<team>:<second>", or just
// "<second>" for a letter.
std::string LaterMessage(const std::string& own, const std::string& theirs) {
  const auto secondIn = [](std::string_view seen) { return NumberIn(seen.substr(seen.find(':') + 1)); };
  return secondIn(theirs) > secondIn(own) ? theirs : own;
}

// Returns the other device's day, unless this device has begun a new day at this very moment.
std::string Day(const std::string& own, const std::string& theirs) {
  return own == Concat(GameUtilities::Now().Ticks()) ? own : theirs;
}

std::string Payments(const std::string& own, const std::string& theirs) {
  return Payouts::MergeNotes(own, theirs, LastSync::TextOf(Payouts::Key));
}

// Merges "a$b" and "b$c" to "a$b$c".
std::string Ids(const std::string& own, const std::string& theirs) {
  return ClaimsMerge::MergeMarks("$" + own, "$" + theirs).substr(1);
}

// Returns the characters that the player has met on either device. Keeps the order of the other device's list, so that
// both devices end up with the same text.
std::string Characters(const std::string& own, const std::string& theirs) {
  using Ids = std::vector<std::string>;
  std::optional<Ids> met = Json::Read<Ids>(theirs);
  if (!met) return own;
  for (const std::string& id : Json::Read<Ids>(own).value_or(Ids())) {
    if (std::ranges::count(*met, id) == 0) met->push_back(id);
  }
  return Json::Write(*met);
}

// These fields need a prefix. With their plain names, earlier versions of the game would store the values of the cloud
// as their own.
constexpr Place kTileStocks{ProgressDocuments::GameOtherIntData, "Tile_", false};
constexpr Place kOwed{ProgressDocuments::GameOtherStringData, "Owed_", true};

constexpr char kDogName[] = "DogName";
constexpr char kOwedEpisodes[] = "OwedEpisodeCompletions";

// Merges the finished episodes that still wait for their completion, which brings a chest. Returns those of both
// devices, without those that either has completed since the last sync.
std::string OwedEpisodes(const std::string& own, const std::string& theirs) {
  const auto read = [](const std::string& text) {
    const auto ids = Json::Read<std::vector<int>>(text).value_or(std::vector<int>());
    return std::set<int>(ids.begin(), ids.end());
  };
  const std::set<int> ours = read(own);
  const std::set<int> others = read(theirs);
  const std::set<int> known = read(LastSync::TextOf(Concat(kOwed.marker, kOwedEpisodes)));
  std::vector<int> owed;
  std::ranges::set_union(ours, others, std::back_inserter(owed));
  std::erase_if(owed, [&](int id) { return known.contains(id) && !(ours.contains(id) && others.contains(id)); });
  return Json::Write(owed);
}

constexpr char kOwedSpins[] = "SpinnerOwedSpins";

// Splits "1ab2cd" into "1ab" and "2cd": the kind of a wheel, and the spin's name.
std::multiset<std::string> SpinsIn(const std::string& owed) {
  std::multiset<std::string> spins;
  for (size_t begin = 0, end = 0; begin < owed.size(); begin = end) {
    end = std::min(owed.find_first_of("0123456789", begin + 1), owed.size());
    spins.insert(owed.substr(begin, end - begin));
  }
  return spins;
}

// Returns the paid spins of both devices, without those that either has used since the last sync.
std::string OwedSpins(const std::string& own, const std::string& theirs) {
  std::multiset<std::string> owed = SpinsIn(own);
  owed.merge(SpinsIn(theirs));
  for (const std::string& spin : SpinsIn(LastSync::TextOf(Concat(kOwed.marker, kOwedSpins)))) {
    if (const auto known = owed.find(spin); known != owed.end()) owed.erase(known);
  }
  std::string joined;
  for (const std::string& spin : owed) {
    const bool hasName = spin.size() > 1;
    if (!hasName || !joined.ends_with(spin)) joined += spin;
  }
  return joined;
}

// Counts and the day or round to which they belong could be in different documents, which may be saved at different
// times. So the day or round is saved twice: as a text, and once more beside the counts (`kTextsAmongInts`).
constexpr Place kCounters{ProgressDocuments::GameOtherIntData, "", false};
constexpr Place kMarkedCounters{ProgressDocuments::GameOtherIntData, ProgressDocuments::OtherStringMarker, false};
constexpr Place kTextsAmongInts{ProgressDocuments::GameOtherIntData, ProgressDocuments::OtherStringMarker, true};

const Value kValues[] = {
    // Balances: coins and stars. The boosters are added from BoosterKinds.
    {DBKeys::CoinStorage, GlobalData, Sum, Always},
    {DBKeys::StarStorage, GlobalData, Sum, Always},
    {DBKeys::PiggyBankAmount, OtherInts, Sum},
    // The number of extra levels won. It starts over after the last one.
    {DBKeys::TipLevel, OtherInts, Sum},
    // Boosters of the tray game.
    {"UNDO", OtherInts, Sum, 0, 3},
    {"SUGGEST", OtherInts, Sum, 0, 4},
    {"SHUFFLE", OtherInts, Sum, 0, 4},
    {"Extractor", OtherInts, Sum, 0, 4},
    {"AddOneSlot", OtherInts, Sum, 0, 4},
    // Power-ups of the tile-match game.
    {"powerUp_Undo", kTileStocks, Sum, 0, 3},
    {"powerUp_Shuffle", kTileStocks, Sum, 0, 3},
    {"powerUp_Hint", kTileStocks, Sum, 0, 3},
    {"powerUp_ExtraSlot", kTileStocks, Sum, 0, 1},
    {Payouts::Key, {ProgressDocuments::GlobalData, "", true}, Payments},
    {Payouts::OlderKey, OtherTexts, Payouts::MergeOlderPayments},

    // The player's progress.
    {DBKeys::Level, GlobalData, Greater, Always},
    {DBKeys::ActiveAreaNo, GlobalData, Further, Always | Position},
    {DBKeys::ActiveEpisodeNo, GlobalData, Further, Always | Position},
    {DBKeys::StoryEpisodeNo, GlobalData, Further, Always | Position},
    {DBKeys::SelectedEpisode, OtherInts, Further, Always},
    {DBKeys::SelectedEpisodeView, OtherInts, MergeOpenView, Always},
    {DBKeys::UnlockedCharacterString, OtherTexts, Characters},
    {DBKeys::TileMatchLevel, OtherInts, Greater, Always},
    {DBKeys::minigameData, OtherTexts, Theirs},
    {"AchievementDataKey", OtherTexts, ClaimsMerge::MergeAchievements},
    {DBKeys::EpisodeCompletedRewardInfos, OtherTexts, ClaimsMerge::MergeEpisodeGifts, Always},
    // Finished episodes that still wait for their completion, which brings a chest.
    {kOwedEpisodes, kOwed, OwedEpisodes, TriggersSave},
    {kOwedSpins, kOwed, OwedSpins, TriggersSave},
    {DBKeys::DailyTaskJustUnlocked, OtherInts, Theirs, Always},
    {DBKeys::PlayTimeReward_BestTime, OtherInts, Greater, Always},
    // How long the player needs for a level. The bots in contests go by it.
    {GameTimeRecord::MinPlayTimeKey, OtherInts, Shorter},
    {GameTimeRecord::MaxPlayTimeKey, OtherInts, Greater},

    // Things that are bought or given only once. "GetNotificationRewardKey" is the gift for allowing reminders,
    // `lastUpdateVersion` the one for updating, "tut_1" to "tut_4" are the tray game's lessons.
    {DBKeys::vipOfferPlayerDataKey, OtherTexts, ClaimsMerge::MergeSingleVipPasses, SellOnce},
    {"GetNotificationRewardKey", OtherInts, Greater, SellOnce},
    {DBKeys::lastUpdateVersion, OtherInts, Rewarded, SellOnce},
    {"tut_1", OtherInts, Greater, SellOnce},
    {"tut_2", OtherInts, Greater, SellOnce},
    {"tut_3", OtherInts, Greater, SellOnce},
    {"tut_4", OtherInts, Greater, SellOnce},
    {DBKeys::FBLoginRewardCollected, kCounters, Greater, Always},

    // Things that the player is shown once: achieved goals, new tasks, the question for a rating.
    {"AlreadyAchievedStringsKey", OtherTexts, ClaimsMerge::MergeMarks, TriggersSave},
    {"IntroducedQuests", OtherTexts, ClaimsMerge::MergeMarks, TriggersSave},
    {"InAppRatingIsDone", OtherTexts, ClaimsMerge::MergeMarks, TriggersSave},
    // These are in a document that other devices do not watch, because they change all the time.
    {ProgressDocuments::SeenTeamChatKey, kTextsAmongInts, LaterMessage, TriggersSave},
    {ProgressDocuments::SeenLettersKey, kTextsAmongInts, LaterMessage, TriggersSave},
    {DBKeys::CatName, OtherTexts, Theirs, Chosen | TriggersSave},
    {kDogName, OtherTexts, Theirs, Chosen | TriggersSave},

    // The times at which the next gift is free. `lastWelcomeBackRewardDate` also tells a new device how long the player
    // was away.
    {"SpinnerTimer", OtherTexts, LaterWait},
    {"GiftOfDayRewardTimer", OtherTexts, LaterWait, Always},
    {ProgressDocuments::FreeCoinsTimerKey, OtherTexts, LaterWait},
    {DBKeys::lastWelcomeBackRewardDate, OtherTexts, Later},
    {"LastWelcomeBackRewardDate", OtherTexts, Theirs, Always},
    {"GiftOfDay_CurrentReward", OtherInts, Theirs, Always},

    {DBKeys::LastGameOpenDate, OtherTexts, Day, Always | OfCalendar},
    {DBKeys::LastGameOpenDate, kTextsAmongInts, Day, OfCalendar},
    {DBKeys::DailyRewardClaimed, OtherInts, Theirs, Always | OfCalendar},
    {DBKeys::DailyRewardDayIndex, OtherInts, Theirs, Always | OfCalendar},
    {DBKeys::DailyRewardCurrentStreak, OtherInts, Theirs, Always | OfCalendar},
    {DBKeys::DailyRewardLongestStreak, OtherInts, Greater, Always},

    {ProgressDocuments::TreasurePhaseKey, kTextsAmongInts, WithItsRound},
    {ProgressDocuments::TreasurePhaseEndKey, kTextsAmongInts, WithItsRound},
    {DBKeys::totalSaleOfferCollectedRewardCount, kCounters, WithItsRound, Always},
    {DBKeys::totalSpoonTreasureCollectedRewardCount, kCounters, WithItsRound, Always},
    {DBKeys::totalBoosterTreasureCollectedRewardCount, kCounters, WithItsRound, Always},
    {DBKeys::SeasonPassActiveID, OtherTexts, WithItsRound},
    {DBKeys::SeasonPassActiveID, kTextsAmongInts, WithItsRound},
    {DBKeys::SeasonPassCollectedKeysCount, kMarkedCounters, WithItsRound},
    {DBKeys::CoinPassCollectedKeysCount, kMarkedCounters, WithItsRound},
    {DBKeys::OtherPassCollectedKeysCount, kMarkedCounters, WithItsRound},
    {DBKeys::CoinPassCollectedKeysCount, kCounters, WithItsRound, Always},
    {DBKeys::OtherPassCollectedKeysCount, kCounters, WithItsRound, Always},

    {DBKeys::SeasonPassPurchaseIDs, OtherTexts, Ids, SellOnce},
    {DBKeys::SeasonPassCollectedRewardsIDs, OtherTexts, Ids, SellOnce},
    {DBKeys::IsSeasonPassPurchased, kCounters, WithItsRound, Always},
};

}  // namespace

int OwnNumber(int own, int /*theirs*/) { return own; }
std::string OwnText(const std::string& own, const std::string& /*theirs*/) { return own; }

std::string Value::Field() const { return Concat(place.marker, key); }

FieldValue Value::Own() const {
  return place.isText ? FieldValue(MyDB::GetStringData(key)) : FieldValue(MyDB::GetIntData(key));
}

FieldValue Value::Merged(const FieldValue& own, const FieldValue& theirs) const {
  // If only this device has changed the player's choice since the last sync, that choice holds.
  if (Is(Chosen) && !own.Text().empty() && theirs.Text() == LastSync::TextOf(Field())) return own;
  return place.isText ? FieldValue(merge.texts(own.Text(), theirs.Text()))
                      : FieldValue(merge.numbers(own.Int(), theirs.Int()));
}

bool Value::Store(const FieldValue& value) const {
  const FieldValue own = Own();
  if (place.isText ? value.Text() == own.Text() : value.Int() == own.Int()) return false;
  place.isText ? SPrefs::SetString(key, value.Text()) : SPrefs::SetInt(key, value.Int());
  return true;
}

bool Value::Merge(const FieldValue& theirs) const {
  if (place.isText ? !theirs.AsText() : !IsCount(theirs)) return false;
  Store(Merged(Own(), theirs));
  return true;
}

bool IsCount(const FieldValue& value) {
  const std::optional<int64_t> count = value.AsInteger();
  return count && *count >= -LargestCount && *count <= LargestCount;
}

std::span<const Value> All() {
  static const std::vector<Value> values = [] {
    std::vector<Value> all(std::begin(kValues), std::end(kValues));
    for (const BoosterKind& booster : BoosterKinds::All()) all.push_back({booster.storageKey, GlobalData, Sum, Always});
    for (const Switch* const each : Switch::all) {
      if (each->Is(Switch::OfPlayer)) all.push_back({each->key, OtherTexts, Theirs, Chosen | TriggersSave});
    }
    return all;
  }();
  return values;
}

std::span<const Value> Balances() {
  static const std::vector<Value> balances = [] {
    std::vector<Value> sums;
    std::ranges::copy_if(All(), std::back_inserter(sums), [](const Value& value) { return value.merge == Sum; });
    return sums;
  }();
  return balances;
}

int StartAmountOf(std::string_view balance) {
  const std::span<const Value> balances = Balances();
  const auto found = std::ranges::find(balances, balance, &Value::key);
  return found == balances.end() ? 0 : found->startAmount;
}

const Value* FindByField(std::string_view field) {
  for (const Value& value : All()) {
    const std::string_view marker = value.place.marker;
    if (field.starts_with(marker) && field.substr(marker.size()) == value.key) return &value;
  }
  return nullptr;
}

Fields FieldsToSave(std::string_view document) {
  Fields fields;
  for (const Value& value : All()) {
    if (value.place.document == document && (value.Is(Always) || MyDB::HasKey(value.key)))
      fields[value.Field()] = value.Own();
  }
  return fields;
}

void Drop(Flag group, Fields& document) {
  for (const Value& value : All()) {
    if (value.Is(group)) document.erase(value.Field());
  }
}

}  // namespace SavedValues
