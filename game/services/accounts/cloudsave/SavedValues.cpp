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
#include "game/core/time/SoundTime.h"
#include "game/services/accounts/cloudsave/ClaimsMerge.h"
#include "game/services/accounts/cloudsave/KnownCopy.h"
#include "game/shell/payouts/Payouts.h"

namespace SavedValues {

namespace {

// Of the wheel, the gift and the free coins.
constexpr TimeSpan kLongestGiftWait = TimeSpan::FromDays(1);

int64_t NumberIn(std::string_view text) { return Json::Node(text).AsInteger().value_or(0); }

constexpr Join Theirs([](int /*own*/, int theirs) { return theirs; },
                      [](const std::string& /*own*/, const std::string& theirs) { return theirs; });

int Greater(int own, int theirs) { return std::max(own, theirs); }
// No story has more.
int Further(int own, int theirs) { return theirs > ProgressDocuments::MostEpisodes ? own : std::max(own, theirs); }
// The copy was written before any view was open. Taken for a view, it would show the guest without her room.
int OpenView(int own, int theirs) { return theirs == 0 ? own : theirs; }

std::string Later(const std::string& own, const std::string& theirs) {
  return NumberIn(theirs) > NumberIn(own) ? theirs : own;
}

// It holds up the next gift, so the later one counts, unless the other device's clock was ahead.
std::string LaterWait(const std::string& own, const std::string& theirs) {
  const DateTime end = DateTime::FromTicks(NumberIn(theirs));
  const bool isSound = SoundTime::Near(end, kLongestGiftWait) == end;
  return isSound && end > GameUtilities::Now() ? Later(own, theirs) : own;
}

// "<team>:<second of a message>", or the moment of a letter alone.
std::string LaterMessage(const std::string& own, const std::string& theirs) {
  const auto secondIn = [](std::string_view seen) { return NumberIn(seen.substr(seen.find(':') + 1)); };
  return secondIn(theirs) > secondIn(own) ? theirs : own;
}

// One that has just begun here goes on.
std::string Day(const std::string& own, const std::string& theirs) {
  return own == Concat(GameUtilities::Now().Ticks()) ? own : theirs;
}

std::string Payments(const std::string& own, const std::string& theirs) {
  return Payouts::Joined(own, theirs, KnownCopy::Look(Payouts::Key));
}

// "a$b" and "b$c" as "a$b$c".
std::string Ids(const std::string& own, const std::string& theirs) {
  std::vector<std::string> ids;
  for (const std::string& id : Strings::Split(Concat(own, "$", theirs), '$')) {
    if (!id.empty() && std::ranges::count(ids, id) == 0) ids.push_back(id);
  }
  return Strings::Join(ids, "$");
}

// Whoever the player has met on either side, he has met.
std::string Characters(const std::string& own, const std::string& theirs) {
  using Ids = std::vector<std::string>;
  const std::optional<Ids> others = Json::Read<Ids>(theirs);
  if (!others) return own;
  Ids met = Json::Read<Ids>(own).value_or(Ids());
  for (const std::string& id : *others) {
    if (std::ranges::count(met, id) == 0) met.push_back(id);
  }
  return Json::Write(met);
}

// Under their plain names an earlier game would take what stands in the copy for this device's own.
constexpr Place kTileStocks{ProgressDocuments::GameOtherIntData, "Tile_", false};
constexpr Place kOwed{ProgressDocuments::GameOtherStringData, "Owed_", true};

constexpr char kDogName[] = "DogName";
constexpr char kOwedEpisodes[] = "OwedEpisodeCompletions";

// Those that neither side has completed since both last had them.
std::string OwedEpisodes(const std::string& own, const std::string& theirs) {
  const auto read = [](const std::string& text) {
    const auto ids = Json::Read<std::vector<int>>(text).value_or(std::vector<int>());
    return std::set<int>(ids.begin(), ids.end());
  };
  const std::set<int> ours = read(own);
  const std::set<int> others = read(theirs);
  const std::set<int> known = read(KnownCopy::Look(Concat(kOwed.marker, kOwedEpisodes)));
  std::vector<int> owed;
  std::ranges::set_union(ours, others, std::back_inserter(owed));
  std::erase_if(owed, [&](int id) { return known.contains(id) && !(ours.contains(id) && others.contains(id)); });
  return Json::Write(owed);
}

constexpr char kOwedSpins[] = "SpinnerOwedSpins";

// Each is a digit, and the letters of its name.
std::multiset<std::string> SpinsIn(const std::string& owed) {
  std::multiset<std::string> spins;
  for (size_t begin = 0, end = 0; begin < owed.size(); begin = end) {
    end = std::min(owed.find_first_of("0123456789", begin + 1), owed.size());
    spins.insert(owed.substr(begin, end - begin));
  }
  return spins;
}

// The spins of the wheels that are paid for: those of both, less what either has turned since both last had the same.
std::string OwedSpins(const std::string& own, const std::string& theirs) {
  std::multiset<std::string> owed = SpinsIn(own);
  owed.merge(SpinsIn(theirs));
  for (const std::string& spin : SpinsIn(KnownCopy::Look(Concat(kOwed.marker, kOwedSpins)))) {
    if (const auto known = owed.find(spin); known != owed.end()) owed.erase(known);
  }
  std::string joined;
  for (const std::string& spin : owed) {
    const bool hasName = spin.size() > 1;
    if (!hasName || !joined.ends_with(spin)) joined += spin;
  }
  return joined;
}

// The documents are written one by one, so what tells a period stands beside its counts too.
constexpr Place kCounters{ProgressDocuments::GameOtherIntData, "", false};
constexpr Place kMarkedCounters{ProgressDocuments::GameOtherIntData, ProgressDocuments::OtherStringMarker, false};
constexpr Place kTextsAmongInts{ProgressDocuments::GameOtherIntData, ProgressDocuments::OtherStringMarker, true};

const Value kValues[] = {
    // Coins, stars and boosters: the last stand in BoosterKinds.
    {DBKeys::CoinStorage, GlobalData, Sum, Always},
    {DBKeys::StarStorage, GlobalData, Sum, Always},
    {DBKeys::PiggyBankAmount, OtherInts, Sum},
    // The extra levels that he has won, whose count begins anew after the last one.
    {DBKeys::TipLevel, OtherInts, Sum},
    // The tray game's boosters.
    {"UNDO", OtherInts, Sum, 0, 3},
    {"SUGGEST", OtherInts, Sum, 0, 4},
    {"SHUFFLE", OtherInts, Sum, 0, 4},
    {"Extractor", OtherInts, Sum, 0, 4},
    {"AddOneSlot", OtherInts, Sum, 0, 4},
    // The power-ups of the tile-match game.
    {"powerUp_Undo", kTileStocks, Sum, 0, 3},
    {"powerUp_Shuffle", kTileStocks, Sum, 0, 3},
    {"powerUp_Hint", kTileStocks, Sum, 0, 3},
    {"powerUp_ExtraSlot", kTileStocks, Sum, 0, 1},
    {Payouts::Key, {ProgressDocuments::GlobalData, "", true}, Payments},
    {Payouts::OlderKey, OtherTexts, Payouts::JoinedOlder},

    // How far he has come.
    {DBKeys::Level, GlobalData, Greater, Always},
    {DBKeys::ActiveAreaNo, GlobalData, Further, Always | Position},
    {DBKeys::ActiveEpisodeNo, GlobalData, Further, Always | Position},
    {DBKeys::StoryEpisodeNo, GlobalData, Further, Always | Position},
    {DBKeys::SelectedEpisode, OtherInts, Further, Always},
    {DBKeys::SelectedEpisodeView, OtherInts, OpenView, Always},
    {DBKeys::UnlockedCharacterString, OtherTexts, Characters},
    {DBKeys::TileMatchLevel, OtherInts, Greater, Always},
    {DBKeys::minigameData, OtherTexts, Theirs},
    {"AchievementDataKey", OtherTexts, ClaimsMerge::JoinAchievements},
    {DBKeys::EpisodeCompletedRewardInfos, OtherTexts, ClaimsMerge::JoinEpisodeGifts, Always},
    // The end of an episode that he has seen come, and with it its chest.
    {kOwedEpisodes, kOwed, OwedEpisodes, Told},
    {kOwedSpins, kOwed, OwedSpins, Told},
    {DBKeys::DailyTaskJustUnlocked, OtherInts, Theirs, Always},
    {DBKeys::PlayTimeReward_BestTime, OtherInts, Greater, Always},

    // What is bought or given once: also the coins for allowing reminders and for the latest update, and the lessons of
    // the tray game.
    {DBKeys::vipOfferPlayerDataKey, OtherTexts, ClaimsMerge::JoinSingleVipPasses, SellOnce},
    {"GetNotificationRewardKey", OtherInts, Greater, SellOnce},
    {DBKeys::lastUpdateVersion, OtherInts, Greater, SellOnce},
    {"tut_1", OtherInts, Greater, SellOnce},
    {"tut_2", OtherInts, Greater, SellOnce},
    {"tut_3", OtherInts, Greater, SellOnce},
    {"tut_4", OtherInts, Greater, SellOnce},
    {DBKeys::FBLoginRewardCollected, kCounters, Greater, Always},

    // Achievements that wait for him, new tasks, the question for stars.
    {"AlreadyAchievedStringsKey", OtherTexts, ClaimsMerge::JoinMarks, Told},
    {"IntroducedQuests", OtherTexts, ClaimsMerge::JoinMarks, Told},
    {"InAppRatingIsDone", OtherTexts, ClaimsMerge::JoinMarks, Told},
    // His other device does not look here for news, which this would be all the time.
    {ProgressDocuments::SeenTeamChatKey, kTextsAmongInts, LaterMessage},
    {ProgressDocuments::SeenLettersKey, kTextsAmongInts, LaterMessage},
    {DBKeys::CatName, OtherTexts, Theirs, Chosen | Told},
    {kDogName, OtherTexts, Theirs, Chosen | Told},

    // The moments from which the next gift is free. That of the welcome tells a new phone how long he was away.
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

FieldValue Value::Joined(const FieldValue& own, const FieldValue& theirs) const {
  // Where this device alone has chosen anew since both had the same, that holds.
  if (Is(Chosen) && !own.Text().empty() && theirs.Text() == KnownCopy::Look(Field())) return own;
  return place.isText ? FieldValue(join.texts(own.Text(), theirs.Text()))
                      : FieldValue(join.numbers(own.Int(), theirs.Int()));
}

bool Value::Store(const FieldValue& value) const {
  const FieldValue own = Own();
  if (place.isText ? value.Text() == own.Text() : value.Int() == own.Int()) return false;
  place.isText ? SPrefs::SetString(key, value.Text()) : SPrefs::SetInt(key, value.Int());
  return true;
}

bool Value::Merge(const FieldValue& theirs) const {
  if (place.isText ? !theirs.AsText() : !IsCount(theirs)) return false;
  Store(Joined(Own(), theirs));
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
      if (each->Is(Switch::OfPlayer)) all.push_back({each->key, OtherTexts, Theirs, Chosen | Told});
    }
    return all;
  }();
  return values;
}

std::span<const Value> Balances() {
  static const std::vector<Value> balances = [] {
    std::vector<Value> sums;
    std::ranges::copy_if(All(), std::back_inserter(sums), [](const Value& value) { return value.join == Sum; });
    return sums;
  }();
  return balances;
}

int FirstOf(std::string_view balance) {
  const std::span<const Value> balances = Balances();
  const auto found = std::ranges::find(balances, balance, &Value::key);
  return found == balances.end() ? 0 : found->first;
}

const Value* Of(std::string_view field) {
  for (const Value& value : All()) {
    const std::string_view marker = value.place.marker;
    if (field.starts_with(marker) && field.substr(marker.size()) == value.key) return &value;
  }
  return nullptr;
}

Fields Written(std::string_view document) {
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
