#include "game/services/accounts/players/CurrentUserDataManager.h"

#include <algorithm>

#include "engine/json/Json.h"
#include "game/core/helpers/GameUtilities.h"
#include "game/core/helpers/KovrinTextExtensions.h"
#include "game/core/services/DebugClass.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/MyDB.h"
#include "game/core/store/SPrefs.h"
#include "game/core/store/StoredEntries.h"
#include "game/ports/EventPeriodsPort.h"
#include "game/ports/StoryPort.h"
#include "game/services/accounts/cloudsave/ClaimsMerge.h"
#include "game/services/accounts/cloudsave/LastSync.h"
#include "game/services/accounts/cloudsave/ProgressDocuments.h"
#include "game/services/accounts/players/CurrentUser.h"
#include "game/services/accounts/players/PlayerTexts.h"
#include "game/services/accounts/players/TeamPoints.h"
#include "game/services/accounts/signin/MyLoginManager.h"
#include "game/shell/payouts/Payouts.h"
#include "game/shell/screens/StoredProfile.h"

namespace {

using Player = LBUserDetail;

// When the record takes a value from this device:
// IfLarger: if it is larger than the record's. If another device has got further, this one may not know that yet, for
// example because the player left it in the middle of a level.
enum class Upload { Always, IfStored, IfLarger };
// When this device takes a value from the record:
// Best: if it is the larger number, or a text that is not blank.
// AsItIs: always, after a sign-in.
// Chosen: unless the player has chosen another value on this device since the record was last written.
// Harvest: merged with all other values of the harvest's week.
enum class Restore { Never, Best, AsItIs, Chosen, Harvest };

template <class T>
struct Mirrored {
  T Player::* field;
  const char* key;
  Upload upload;
  Restore restore = Restore::Never;
};

// Two of the harvest's names are swapped. The field BoosterHarvestActiveCellID has the value that is stored under
// "SpoonHarvestActiveCellID", and the other way round. Stored records rely on that.
constexpr Mirrored<int> kMirroredNumbers[] = {
    {&Player::ReachLevel, DBKeys::Level, Upload::IfLarger},
    {&Player::EpisodeCompleted, DBKeys::ActiveEpisodeNo, Upload::IfLarger},
    {&Player::AvtarPic, DBKeys::AvtarKey, Upload::IfStored, Restore::Chosen},
    {&Player::AvtarFrame, DBKeys::FrameKey, Upload::IfStored, Restore::Chosen},
    {&Player::CardFound, DBKeys::CardFound, Upload::Always, Restore::Best},
    {&Player::SetCompleted, DBKeys::SetCompleted, Upload::Always, Restore::Best},
    {&Player::ZodiacSigns, DBKeys::ZodiacSigns, Upload::Always, Restore::AsItIs},
    {&Player::SeasonPassCollectedKeyCount, DBKeys::SeasonPassCollectedKeysCount, Upload::IfStored},
    {&Player::BonusLevelScore, DBKeys::BonusLevelScore, Upload::Always, Restore::Best},
    // The race is stored under this key as a text. So CarRaceScore is always 0 in the record, and must not be written
    // to this key.
    {&Player::CarRaceScore, DBKeys::CarRaceDataKey, Upload::Always},
    {&Player::HarvestCurrentProgress, DBKeys::HarvestCurrentProgress, Upload::Always, Restore::Harvest},
    {&Player::HarvestActiveCellID, DBKeys::HarvestActiveCellID, Upload::Always, Restore::Harvest},
    {&Player::BoosterHarvestActiveCellID, DBKeys::CoinHarvestActiveCellID, Upload::Always, Restore::Harvest},
    {&Player::SpoonHarvestActiveCellID, DBKeys::PremiumHarvestActiveCellID, Upload::Always, Restore::Harvest},
};

// The points of a contest. They count only in the round in which they were won.
struct ContestPoints {
  int Player::* field;
  const char* key;
  const char* event;
  // The store's key for the player's group of rivals. The group also tells when it began.
  const char* group;
  bool isRestored = true;
};

// The last row is the duel. It lasts half an hour and begins with 0 points, so another device's points never belong to
// it.
constexpr ContestPoints kContestPoints[] = {
    {&Player::KeyLeagueScore, DBKeys::StarLeagueScore, DBKeys::StarLeagueEvent, DBKeys::StarLeagueDataKey},
    {&Player::SpringScore, DBKeys::SpringScore, DBKeys::SpringSeasonEvent, DBKeys::SpringDataKey},
    {&Player::LikeScore, DBKeys::BlastScore, DBKeys::BlastFeverEvent, DBKeys::BlastDataKey},
    {&Player::DavazuzevIvezaScore, DBKeys::DavazuzevIvezaScore, DBKeys::DavazuzevIvezaEvent,
     DBKeys::DavazuzevIvezaDataKey, false},
};

constexpr const TeamPoints* kTeamPoints[] = {&TeamPoints::Tournament, &TeamPoints::Treasure};

constexpr Mirrored<std::string> kMirroredTexts[] = {
    {&Player::Slogan, DBKeys::SloganKey, Upload::IfStored, Restore::Chosen},
    {&Player::SeasonPassStartTime, DBKeys::SeasonPassStartTime, Upload::IfStored, Restore::Best},
    {&Player::SeasonPassCompleteTime, DBKeys::SeasonPassCompleteTime, Upload::IfStored, Restore::Best},
    {&Player::FBProfilePicUrl, DBKeys::ProfilePicURL, Upload::IfStored},
    {&Player::GoogleProfileUrl, DBKeys::GoogleProfileUrl, Upload::IfStored},
    {&Player::Gender, DBKeys::Gender, Upload::IfStored, Restore::Chosen},
    {&Player::vipOfferPlayerDataKeyNew, DBKeys::vipOfferPlayerDataKeyNew, Upload::IfStored},
    {&Player::BoosterDishHarvestPurchaseDate, DBKeys::CoinDishHarvestPurchaseDate, Upload::IfStored, Restore::Harvest},
    {&Player::SpoonDishHarvestPurchaseDate, DBKeys::PremiumDishHarvestPurchaseDate, Upload::IfStored, Restore::Harvest},
    // The end of the week to which all values of the harvest belong.
    {&Player::cookingHarvestSaveData, DBKeys::HarvestEndDate, Upload::IfStored, Restore::Harvest},
    {&Player::ChefFortuneData, DBKeys::HenryFortuneEvent, Upload::IfStored, Restore::Best},
    {&Player::BonusLevelDataKey, DBKeys::BonusLevelScore, Upload::Always},
};

constexpr Mirrored<bool> kMirroredFlags[] = {
    {&Player::IsVIP, DBKeys::IsVIP, Upload::IfStored, Restore::AsItIs},
    {&Player::IsSelectFBPhoto, DBKeys::IsSelectFBPhoto, Upload::Always},
};

// When the player last asked for lives. The store has these times as texts.
constexpr std::pair<int64_t Player::*, const char*> kLifeTimers[] = {
    {&Player::GlobalLifetime, "AskHeart_TimerGlobalChat"},
    {&Player::TeamLifeTime, "AskHeart_Timer"},
    {&Player::PlaymateLifetime, "AskHeart_TimerPrivateChat"},
};

constexpr std::pair<std::string Player::*, const char*> kAchievementTexts[] = {
    {&Player::AchievementDataKey, "AchievementDataKey"},
    {&Player::ProgressDictKey, "ProgressDictKey"},
    {&Player::ProgressDateDictKey, "ProgressDateDictKey"},
};
constexpr char kAchievementsMetKey[] = "FirstTimeSavedAchievementData_OnServer";
constexpr char kSocialIdKey[] = "Facebook";
constexpr int kShortestChosenName = 4;

// Returns the episode that the player is working on. The profile shows the rooms before it as done. So once the story
// is over, returns the number that the next episode would have.
int ReachedEpisode() {
  const StoryPort& story = StoryPort::Get();
  return SPrefs::GetInt(DBKeys::ActiveEpisodeNo) + (story.AreQuestsReady() && story.IsStoryOver() ? 1 : 0);
}

int StoredValue(const Mirrored<int>& row) {
  if (row.field == &Player::EpisodeCompleted) return ReachedEpisode();
  return row.field == &Player::AvtarFrame ? StoredProfile::ChosenFrame() : SPrefs::GetInt(row.key);
}
bool StoredValue(const Mirrored<bool>& row) { return SPrefs::GetBool(row.key); }
std::string StoredValue(const Mirrored<std::string>& row) { return SPrefs::GetString(row.key); }

std::optional<int64_t> StoredTicks(std::string_view key) {
  return KovrinExtensionsMethods::TryParseLong(SPrefs::GetString(key));
}

bool HasRunningGroup(const ContestPoints& points) {
  const int64_t start = Json::Parse(SPrefs::GetString(points.group))["StartDate"].AsInteger().value_or(0);
  return EventPeriodsPort::Get().CheckEvent_LastupdateTime(points.event, start);
}

// True if the player has ever bought a season pass. Such players have a golden name. The store is checked too, because
// the record may not have been written after the purchase.
bool IsGolden(const Player& user) {
  return user.IsPurchasedCookPass || !SPrefs::GetString(DBKeys::SeasonPassPurchaseIDs).empty();
}

// Copies this device's values to a record.
class RecordUpload {
 public:
  explicit RecordUpload(Player& user) : user(user) {}

  bool Run() {
    TakeRows(kMirroredNumbers);
    TakeRows(kMirroredTexts);
    TakeRows(kMirroredFlags);
    TakePoints();
    if (SPrefs::HasKey(DBKeys::Country)) Take(user.Country, GameUtilities::GetCurrentCountry());
    if (MyLoginManager::IsLoggedInWithFacebook()) Take(user.FBUserID, SPrefs::GetString(kSocialIdKey));
    TakeTimes();
    Take(user.MaxWinStreak, std::max(user.MaxWinStreak, MyDB::GetIntData(DBKeys::CurrentWinStreak)));
    TakeName();
    TakeAchievements();
    if (MyDB::GetIntData(DBKeys::NoAds_PurchasedKey) == 1) changed = user.IsNoADPurchase = true;
    Take(user.IsPurchasedCookPass, IsGolden(user));
    return changed;
  }

 private:
  template <class T>
  void Take(T& field, T value) {
    changed |= field != value;
    field = std::move(value);
  }

  void TakeRows(const auto& rows) {
    for (const auto& row : rows) {
      if (row.upload == Upload::IfStored && !SPrefs::HasKey(row.key)) continue;
      if (row.upload == Upload::IfLarger && StoredValue(row) < user.*row.field) continue;
      Take(user.*row.field, StoredValue(row));
    }
  }

  void TakeTimes() {
    for (const auto& [field, key] : kLifeTimers) {
      const int64_t ticks = StoredTicks(key).value_or(user.*field);
      if (ticks != user.*field) DebugClass::DebugNormalMessage("GlobalLifetime ", user.*field, " ", ticks);
      Take(user.*field, ticks);
    }
    if (user.SinceLoginDate == 0) Take(user.SinceLoginDate, StoredTicks(DBKeys::LoggedInDate).value_or(0));
  }

  // While a contest's prize is not claimed, its points stay in the store, even if the next round is already running.
  // They don't count for that round, so 0 is uploaded.
  void TakePoints() {
    for (const ContestPoints& row : kContestPoints) {
      const bool isLeftOver = SPrefs::HasKey(row.group) && !HasRunningGroup(row);
      Take(user.*row.field, isLeftOver ? 0 : SPrefs::GetInt(row.key));
    }
    for (const TeamPoints* const row : kTeamPoints) TakeTeamPoints(*row);
  }

  // The points stay in the record after the player has claimed the prize. The other members of the team may not have
  // claimed theirs yet, and need all points for that.
  void TakeTeamPoints(const TeamPoints& row) {
    Take(user.*row.playersRounds, row.RoundsWithOwn(user));
    const int64_t date = StoredTicks(row.scoreDateKey).value_or(0);
    const int64_t told = user.*row.playersScoreDate;
    // Another device has already begun a later round or joined another team, or this device has no points.
    if (date < told || !row.IsOfOwnTeam()) return;
    const int least = date == told && told != 0 ? user.*row.playersScore : 0;
    Take(user.*row.playersScore, std::max(SPrefs::GetInt(row.scoreKey), least));
    Take(user.*row.playersScoreDate, date);
  }

  void TakeName() {
    std::string name = SPrefs::GetString(DBKeys::Login_UserName);
    if (!PlayerTexts::IsBlank(name) && name == user.DisplayName) return;
    if (PlayerTexts::IsBlank(name)) {
      name = PlayerTexts::IsBlank(user.DisplayName) ? PlayerTexts::InventName() : user.DisplayName;
      SPrefs::SetString(DBKeys::Login_UserName, name);
    }
    DebugClass::DebugNormalMessage("Name Change ", name);
    user.DisplayName = name;
    changed = true;
  }

  // Merges the record's achievements into the store when this device sees them for the first time. After that it only
  // uploads its own.
  void TakeAchievements() {
    const bool recordHasNone = user.AchievementDataKey.empty();
    if (recordHasNone && !SPrefs::HasKey(kAchievementTexts[0].second)) return;
    const bool deviceGives = recordHasNone || SPrefs::HasKey(kAchievementsMetKey);
    for (const auto& [field, key] : kAchievementTexts) {
      if (!deviceGives) {
        const std::string theirs = PlayerTexts::Unescape(user.*field);
        SPrefs::SetString(key, field == &Player::AchievementDataKey
                                   ? ClaimsMerge::MergeAchievements(SPrefs::GetString(key), theirs)
                                   : theirs);
      } else if (recordHasNone || SPrefs::HasKey(key)) {
        user.*field = PlayerTexts::Unescape(SPrefs::GetString(key));
        changed = true;
      }
    }
    SPrefs::SetInt(kAchievementsMetKey, 1);
  }

  Player& user;
  bool changed = false;
};

bool IsChosenName(std::string_view name) {
  const auto characters = std::ranges::count_if(name, [](char byte) { return (byte & 0xC0) != 0x80; });
  return !PlayerTexts::IsBlank(name) && characters >= kShortestChosenName && !name.starts_with("User");
}

void TakeUnlessBlank(std::string& field, std::string_view key) {
  if (std::string stored = SPrefs::GetString(key); !PlayerTexts::IsBlank(stored)) field = std::move(stored);
}

void StoreUnlessBlank(std::string_view key, std::string_view text) {
  if (!PlayerTexts::IsBlank(text)) SPrefs::SetString(key, text);
}

// True if this device still has all payment notes for a round that ended at this time. Earlier versions of the game
// deleted the notes eight days after the round, and one of them may have run here until today.
bool ArePaymentsKnownOf(DateTime endOfRound) {
  constexpr char kKeptSinceKey[] = "PaymentsKeptSince";
  constexpr int kDaysKeptBefore = 8;
  if (!SPrefs::HasKey(kKeptSinceKey))
    SPrefs::SetString(kKeptSinceKey, GameUtilities::Now().AddDays(-kDaysKeptBefore).ToText());
  return endOfRound >= DateTime::Parse(SPrefs::GetString(kKeptSinceKey));
}

// Merges the record's harvest with this device's. The cloud save has the harvest too, but changes of the record arrive
// at once, even if another device still runs an earlier version of the game.
bool TakeHarvest(const Player& user) {
  constexpr char kHarvest[] = "Booster_Harvest";
  const std::optional<DateTime> end = DateTime::Parse(user.cookingHarvestSaveData);
  const std::optional<DateTime> ownEnd = DateTime::Parse(SPrefs::GetString(DBKeys::HarvestEndDate));
  if (end && end < ownEnd && !ArePaymentsKnownOf(*end)) return false;
  // If this device's week is so old that its payment notes are deleted, pass the record of the last sync to the merge.
  // If the week hasn't changed since, another device has already paid for it. Without that record, the week would be
  // paid again.
  const bool isOwnForgotten = ownEnd && ownEnd->AddDays(Payouts::DaysRemembered) <= GameUtilities::Now();
  const std::string known = isOwnForgotten ? LastSync::TextOf(Concat(ProgressDocuments::EventMarker, kHarvest)) : "";
  StoredEntries theirs;
  for (const auto& row : kMirroredNumbers) {
    if (row.restore == Restore::Harvest) theirs.numbers[row.key] = user.*row.field;
  }
  for (const auto& row : kMirroredTexts) {
    const std::string& text = user.*row.field;
    if (row.restore == Restore::Harvest && !text.empty()) theirs.texts[row.key] = text;
  }
  return EventPeriodsPort::Get().Merge(kHarvest, Json::Write(theirs), known);
}

constexpr char kToldNameKey[] = "ToldName";

std::string ToldKeyOf(const char* key) { return Concat("Told", key); }

// Returns what the store remembers about a value once the record has it. Begins with the player's id, because other
// players may sign in on this device.
std::string ToldText(const Player& user, const auto& value) { return Concat(user.ID, ":", value); }

void ForEachChosen(const auto& visit) {
  for (const auto& row : kMirroredNumbers) {
    if (row.restore == Restore::Chosen || row.restore == Restore::AsItIs) visit(row);
  }
  for (const auto& row : kMirroredTexts) {
    if (row.restore == Restore::Chosen) visit(row);
  }
}

void Store(const char* key, int value) { SPrefs::SetInt(key, value); }
void Store(const char* key, const std::string& value) { SPrefs::SetString(key, value); }

// True if the player has chosen a name on this device that is not in the database yet.
bool HasUntoldName(const Player& user) {
  const std::string own = SPrefs::GetString(DBKeys::Login_UserName);
  const std::string told = SPrefs::GetString(kToldNameKey);
  return !PlayerTexts::IsBlank(own) && told.starts_with(user.ID + ":") && told != ToldText(user, own);
}

bool TakeName(const Player& user) {
  const bool isOwn = user.DisplayName == SPrefs::GetString(DBKeys::Login_UserName);
  if (isOwn || PlayerTexts::IsBlank(user.DisplayName) || HasUntoldName(user)) return false;
  SPrefs::SetString(DBKeys::Login_UserName, user.DisplayName);
  SPrefs::SetString(DBKeys::GamePlayerName, user.DisplayName);
  SPrefs::SetString(kToldNameKey, ToldText(user, user.DisplayName));
  return true;
}

// Stores the picture, frame, slogan, gender and zodiac sign that the player has chosen on another device. Returns true
// if there was anything new.
bool TakeProfile(const Player& user) {
  bool isNews = false;
  ForEachChosen([&](const auto& row) {
    const auto own = StoredValue(row);
    const std::string toldKey = ToldKeyOf(row.key);
    const bool isChosenHere = SPrefs::HasKey(row.key) && SPrefs::GetString(toldKey) != ToldText(user, own);
    if ((user.*row.field == own && SPrefs::HasKey(row.key)) || isChosenHere) return;
    Store(row.key, user.*row.field);
    SPrefs::SetString(toldKey, ToldText(user, user.*row.field));
    isNews = true;
  });
  return isNews;
}

bool TakeAdRemoval(const Player& user) {
  if (!user.IsNoADPurchase || MyDB::GetIntData(DBKeys::NoAds_PurchasedKey) == 1) return false;
  MyDB::SETDATA(DBKeys::NoAds_PurchasedKey, 1);
  return true;
}

bool TakeVipPass(const Player& user) {
  const std::string own = SPrefs::GetString(DBKeys::vipOfferPlayerDataKeyNew);
  const std::string joined = ClaimsMerge::MergeVipPasses(own, user.vipOfferPlayerDataKeyNew);
  StoreUnlessBlank(DBKeys::vipOfferPlayerDataKeyNew, joined);
  return joined != own;
}

// Stores when the player has last asked for lives, on any device. The wait until the next request counts from then on.
bool TakeLifeTimers(const Player& user) {
  bool isNews = false;
  for (const auto& [field, key] : kLifeTimers) {
    if (user.*field <= StoredTicks(key).value_or(0)) continue;
    SPrefs::SetString(key, Concat(user.*field));
    isNews = true;
  }
  return isNews;
}

// Only stores the text. The fortune merges it with its own progress when `onUserDataChaged` is raised.
bool TakeFortune(const Player& user) {
  const std::string& theirs = user.ChefFortuneData;
  if (PlayerTexts::IsBlank(theirs) || theirs == SPrefs::GetString(DBKeys::HenryFortuneEvent)) return false;
  SPrefs::SetString(DBKeys::HenryFortuneEvent, theirs);
  return true;
}

}  // namespace

void CurrentUserDataManager::IsUpdateRequireWithLocalDB(const Callback<bool>& IsRequire) {
  IsRequire(RecordUpload(*CurrentUser::User()).Run());
}

UserPtr CurrentUserDataManager::GetLocalUpdatedUser(UserPtr user, int reachlevel, const std::string& UserName) {
  for (const ContestPoints& row : kContestPoints) {
    const int64_t written = DateTime::FromUnix(user->LastUpdateTime).Ticks();
    if (!EventPeriodsPort::Get().CheckEvent_LastupdateTime(row.event, written)) user.get()->*row.field = 0;
  }
  user->ReachLevel = std::max(user->ReachLevel, reachlevel);
  user->EpisodeCompleted = std::max(user->EpisodeCompleted, SPrefs::GetInt(DBKeys::ActiveEpisodeNo));
  user->AvtarPic = SPrefs::GetInt(DBKeys::AvtarKey, user->AvtarPic);
  if (SPrefs::HasKey(DBKeys::FrameKey)) user->AvtarFrame = StoredProfile::ChosenFrame();
  if (PlayerTexts::IsBlank(user->DisplayName)) {
    user->DisplayName = PlayerTexts::IsBlank(UserName) ? PlayerTexts::InventName() : UserName;
  } else if (IsChosenName(UserName)) {
    user->DisplayName = UserName;
  }
  user->IsPurchasedCookPass = IsGolden(*user);
  TakeUnlessBlank(user->FBProfilePicUrl, DBKeys::ProfilePicURL);
  TakeUnlessBlank(user->GoogleProfileUrl, DBKeys::GoogleProfileUrl);
  user->IsSelectFBPhoto = MyLoginManager::IsLoggedInWithFacebook();
  return user;
}

void CurrentUserDataManager::SetCurrentUserIntegerKeysOnLocal() {
  const Player& user = *CurrentUser::User();
  for (const auto& row : kMirroredNumbers) {
    if (row.restore == Restore::Best) SetGreaterIntKey(user.*row.field, row.key);
    if (row.restore == Restore::AsItIs) SPrefs::SetInt(row.key, user.*row.field);
  }
  for (const auto& row : kMirroredTexts) {
    if (row.restore == Restore::Best) StoreUnlessBlank(row.key, user.*row.field);
  }
  for (const auto& row : kMirroredFlags) {
    if (row.restore == Restore::AsItIs) SPrefs::SetBool(row.key, user.*row.field);
  }
  for (const ContestPoints& row : kContestPoints) {
    if (row.isRestored && HasRunningGroup(row)) SetGreaterIntKey(user.*row.field, row.key);
  }
  for (const TeamPoints* const row : kTeamPoints) row->FollowPublicScore();
  TakeVipPass(user);
  TakeHarvest(user);
  StoreUnlessBlank(DBKeys::Login_UserName, user.DisplayName);
  StoreUnlessBlank(DBKeys::GamePlayerName, user.DisplayName);
  TakeAdRemoval(user);
  TakeLifeTimers(user);
}

std::vector<std::pair<std::string, std::string>> CurrentUserDataManager::ToldBy(const LBUserDetail& user) {
  std::vector<std::pair<std::string, std::string>> told = {{kToldNameKey, ToldText(user, user.DisplayName)}};
  ForEachChosen([&](const auto& row) { told.emplace_back(ToldKeyOf(row.key), ToldText(user, user.*row.field)); });
  return told;
}

void CurrentUserDataManager::MergeProfile(LBUserDetail& user) {
  // A name that was chosen on this device is newer than the record's. In all other cases the record's name holds.
  if (HasUntoldName(user)) user.DisplayName = SPrefs::GetString(DBKeys::Login_UserName);
  TakeProfile(user);
  ForEachChosen([&](const auto& row) {
    const bool isKnownHere = SPrefs::GetString(ToldKeyOf(row.key)).starts_with(user.ID + ":");
    if (isKnownHere && SPrefs::HasKey(row.key)) user.*row.field = StoredValue(row);
  });
}

bool CurrentUserDataManager::TakeFromOtherDevice() {
  const Player& user = *CurrentUser::User();
  const bool news[] = {TakeName(user),    TakeProfile(user),    TakeAdRemoval(user), TakeVipPass(user),
                       TakeFortune(user), TakeLifeTimers(user), TakeHarvest(user)};
  return std::ranges::count(news, true) > 0;
}

// Deletes the picture that was chosen on this device, so that the photo is shown instead. Keeps it if this player's
// record has been synced with this device before.
void CurrentUserDataManager::UseAccountPhoto(const std::string& address) {
  SPrefs::SetString(DBKeys::GoogleProfileUrl, address);
  SPrefs::SetBool(DBKeys::IsSelectFBPhoto, false);
  const std::string told = SPrefs::GetString(ToldKeyOf(DBKeys::AvtarKey));
  if (!told.starts_with(SPrefs::GetString(DBKeys::Login_UserID) + ":")) SPrefs::DeleteKey(DBKeys::AvtarKey);
}

void CurrentUserDataManager::SetGreaterIntKey(int ServerValue, std::string_view LocalKeyName) {
  if (SPrefs::GetInt(LocalKeyName) < ServerValue) SPrefs::SetInt(LocalKeyName, ServerValue);
}

void CurrentUserDataManager::DeleteCurrentUsersEventData() { EventPeriodsPort::Get().ForgetAllEvents(); }

void CurrentUserDataManager::DeleteCurrentUsersLoginCredentials() {
  SPrefs::DeleteKey(DBKeys::Login_UserID);
  SPrefs::DeleteKey(DBKeys::Login_UserName);
}
