#include "game/services/accounts/players/CurrentUserDataManager.h"

#include <algorithm>

#include "game/core/helpers/GameUtilities.h"
#include "game/core/helpers/KovrinTextExtensions.h"
#include "game/core/services/DebugClass.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/MyDB.h"
#include "game/core/store/SPrefs.h"
#include "game/ports/EventPeriodsPort.h"
#include "game/services/accounts/players/CurrentUser.h"
#include "game/services/accounts/players/PlayerTexts.h"
#include "game/services/accounts/signin/MyLoginManager.h"

namespace {

using Player = LBUserDetail;

enum class Upload { Always, IfStored };
// Best: the larger number, or a text that is not blank.
// LaterDate: of two texts that begin with the year.
enum class Restore { Never, Best, AsItIs, LaterDate };

template <class T>
struct Mirrored {
  T Player::* field;
  const char* key;
  Upload upload;
  Restore restore = Restore::Never;
};

// The harvest's booster fields carry the spoon keys, and the other way round. Stored records rely on that.
constexpr Mirrored<int> kMirroredNumbers[] = {
    {&Player::ReachLevel, DBKeys::Level, Upload::Always},
    {&Player::EpisodeCompleted, DBKeys::ActiveEpisodeNo, Upload::Always},
    {&Player::AvtarPic, DBKeys::AvtarKey, Upload::IfStored},
    {&Player::AvtarFrame, DBKeys::FrameKey, Upload::IfStored},
    {&Player::CardFound, DBKeys::CardFound, Upload::Always, Restore::Best},
    {&Player::SetCompleted, DBKeys::SetCompleted, Upload::Always, Restore::Best},
    {&Player::ZodiacSigns, DBKeys::ZodiacSigns, Upload::Always, Restore::AsItIs},
    {&Player::SeasonPassCollectedKeyCount, DBKeys::SeasonPassCollectedKeysCount, Upload::IfStored},
    {&Player::BonusLevelScore, DBKeys::BonusLevelScore, Upload::Always, Restore::Best},
    {&Player::TeamTournamentScore, DBKeys::TeamTournamentScore, Upload::Always, Restore::Best},
    {&Player::TeamTreasureScore, DBKeys::TeamTreasureScore, Upload::Always, Restore::Best},
    {&Player::KeyLeagueScore, DBKeys::StarLeagueScore, Upload::Always, Restore::Best},
    {&Player::SpringScore, DBKeys::SpringScore, Upload::Always, Restore::Best},
    {&Player::LikeScore, DBKeys::BlastScore, Upload::Always, Restore::Best},
    {&Player::CarRaceScore, DBKeys::CarRaceDataKey, Upload::Always, Restore::Best},
    {&Player::DavazuzevIvezaScore, DBKeys::DavazuzevIvezaScore, Upload::Always, Restore::Best},
    {&Player::HarvestCurrentProgress, DBKeys::HarvestCurrentProgress, Upload::Always},
    {&Player::HarvestActiveCellID, DBKeys::HarvestActiveCellID, Upload::Always},
    {&Player::BoosterHarvestActiveCellID, DBKeys::CoinHarvestActiveCellID, Upload::Always},
    {&Player::SpoonHarvestActiveCellID, DBKeys::PremiumHarvestActiveCellID, Upload::Always},
};

constexpr Mirrored<std::string> kMirroredTexts[] = {
    {&Player::Slogan, DBKeys::SloganKey, Upload::IfStored},
    {&Player::SeasonPassStartTime, DBKeys::SeasonPassStartTime, Upload::IfStored, Restore::Best},
    {&Player::SeasonPassCompleteTime, DBKeys::SeasonPassCompleteTime, Upload::IfStored, Restore::Best},
    {&Player::FBProfilePicUrl, DBKeys::ProfilePicURL, Upload::IfStored},
    {&Player::GoogleProfileUrl, DBKeys::GoogleProfileUrl, Upload::IfStored},
    {&Player::Gender, DBKeys::Gender, Upload::IfStored},
    {&Player::vipOfferPlayerDataKeyNew, DBKeys::vipOfferPlayerDataKeyNew, Upload::IfStored, Restore::Best},
    {&Player::BoosterDishHarvestPurchaseDate, DBKeys::CoinDishHarvestPurchaseDate, Upload::IfStored,
     Restore::LaterDate},
    {&Player::SpoonDishHarvestPurchaseDate, DBKeys::PremiumDishHarvestPurchaseDate, Upload::IfStored,
     Restore::LaterDate},
    // The week to which the cells and the count of the harvest belong.
    {&Player::cookingHarvestSaveData, DBKeys::HarvestEndDate, Upload::IfStored},
    {&Player::ChefFortuneData, DBKeys::HenryFortuneEvent, Upload::IfStored, Restore::Best},
    {&Player::BonusLevelDataKey, DBKeys::BonusLevelScore, Upload::Always},
};

constexpr Mirrored<bool> kMirroredFlags[] = {
    {&Player::IsVIP, DBKeys::IsVIP, Upload::IfStored, Restore::AsItIs},
    {&Player::IsSelectFBPhoto, DBKeys::IsSelectFBPhoto, Upload::Always},
};

// These are stored as texts.
constexpr std::pair<int64_t Player::*, const char*> kLifeTimers[] = {
    {&Player::GlobalLifetime, "AskHeart_TimerGlobalChat"},
    {&Player::TeamLifeTime, "AskHeart_Timer"},
    {&Player::PlaymateLifetime, "AskHeart_TimerPrivateChat"},
};
constexpr std::pair<int64_t Player::*, const char*> kScoreDates[] = {
    {&Player::TeamTournamentScore_Date, DBKeys::TeamTournamentScore_Date},
    {&Player::TeamTreasureScore_Date, DBKeys::TeamTreasureScore_Date},
};

constexpr std::pair<std::string Player::*, const char*> kAchievementTexts[] = {
    {&Player::AchievementDataKey, "AchievementDataKey"},
    {&Player::ProgressDictKey, "ProgressDictKey"},
    {&Player::ProgressDateDictKey, "ProgressDateDictKey"},
};
constexpr char kAchievementsMetKey[] = "FirstTimeSavedAchievementData_OnServer";
constexpr char kSocialIdKey[] = "Facebook";
constexpr int kShortestChosenName = 4;

int StoredValue(const Mirrored<int>& row) { return SPrefs::GetInt(row.key); }
bool StoredValue(const Mirrored<bool>& row) { return SPrefs::GetBool(row.key); }
std::string StoredValue(const Mirrored<std::string>& row) { return SPrefs::GetString(row.key); }

std::optional<int64_t> StoredTicks(std::string_view key) {
  return KovrinExtensionsMethods::TryParseLong(SPrefs::GetString(key));
}

// One pass of local values into a record.
class RecordUpload {
 public:
  explicit RecordUpload(Player& user) : user(user) {}

  bool Run() {
    TakeRows(kMirroredNumbers);
    TakeRows(kMirroredTexts);
    TakeRows(kMirroredFlags);
    if (SPrefs::HasKey(DBKeys::Country)) Take(user.Country, GameUtilities::GetCurrentCountry());
    if (MyLoginManager::IsLoggedInWithFacebook()) Take(user.FBUserID, SPrefs::GetString(kSocialIdKey));
    TakeTimes();
    TakeName();
    TakeAchievements();
    if (MyDB::GetIntData(DBKeys::NoAds_PurchasedKey) == 1) changed = user.IsNoADPurchase = true;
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
      if (row.upload == Upload::Always || SPrefs::HasKey(row.key)) Take(user.*row.field, StoredValue(row));
    }
  }

  void TakeTimes() {
    for (const auto& [field, key] : kLifeTimers) {
      const int64_t ticks = StoredTicks(key).value_or(user.*field);
      if (ticks != user.*field) DebugClass::DebugNormalMessage("GlobalLifetime ", user.*field, " ", ticks);
      Take(user.*field, ticks);
    }
    if (user.SinceLoginDate == 0) Take(user.SinceLoginDate, StoredTicks(DBKeys::LoggedInDate).value_or(0));
    for (const auto& [field, key] : kScoreDates) {
      if (const std::optional<int64_t> ticks = StoredTicks(key)) {
        Take(user.*field, *ticks);
      } else if (SPrefs::HasKey(key)) {
        SPrefs::DeleteKey(key);
      }
    }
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

  // A device that meets the record's achievements for the first time takes them; from then on it gives its own.
  void TakeAchievements() {
    const bool recordHasNone = user.AchievementDataKey.empty();
    if (recordHasNone && !SPrefs::HasKey(kAchievementTexts[0].second)) return;
    const bool deviceGives = recordHasNone || SPrefs::HasKey(kAchievementsMetKey);
    for (const auto& [field, key] : kAchievementTexts) {
      if (!deviceGives) {
        SPrefs::SetString(key, PlayerTexts::Unescape(user.*field));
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

// A new week lowers the cells and a claim lowers the count, so the larger number need not be the later one. The later
// week wins, within it the further cell, and within that the larger count.
void RestoreHarvest(const Player& user) {
  constexpr int kDaysOfHarvest = 7;
  const std::string& week = user.cookingHarvestSaveData;
  const std::string ownWeek = SPrefs::GetString(DBKeys::HarvestEndDate);
  const std::optional<DateTime> end = DateTime::Parse(week);
  const bool hasBegun = end && *end <= GameUtilities::Now().AddDays(kDaysOfHarvest);
  const bool isLaterWeek = hasBegun && week > ownWeek;
  if (!isLaterWeek && week != ownWeek) return;

  const auto place = [](int cell, int count) { return std::pair(std::max(cell, 1), count); };
  const auto own = place(SPrefs::GetInt(DBKeys::HarvestActiveCellID), SPrefs::GetInt(DBKeys::HarvestCurrentProgress));
  if (isLaterWeek || place(user.HarvestActiveCellID, user.HarvestCurrentProgress) > own) {
    SPrefs::SetInt(DBKeys::HarvestActiveCellID, user.HarvestActiveCellID);
    SPrefs::SetInt(DBKeys::HarvestCurrentProgress, user.HarvestCurrentProgress);
  }
  const std::pair<const char*, int> boughtTracks[] = {
      {DBKeys::CoinHarvestActiveCellID, user.BoosterHarvestActiveCellID},
      {DBKeys::PremiumHarvestActiveCellID, user.SpoonHarvestActiveCellID}};
  for (const auto& [key, cell] : boughtTracks) {
    if (isLaterWeek || cell > SPrefs::GetInt(key)) SPrefs::SetInt(key, cell);
  }
  if (isLaterWeek) SPrefs::SetString(DBKeys::HarvestEndDate, week);
}

}  // namespace

void CurrentUserDataManager::IsUpdateRequireWithLocalDB(const Callback<bool>& IsRequire) {
  IsRequire(RecordUpload(*CurrentUser::User()).Run());
}

UserPtr CurrentUserDataManager::GetLocalUpdatedUser(UserPtr user, int reachlevel, const std::string& UserName) {
  user->ReachLevel = reachlevel;
  user->EpisodeCompleted = SPrefs::GetInt(DBKeys::ActiveEpisodeNo);
  user->AvtarPic = SPrefs::GetInt(DBKeys::AvtarKey, user->AvtarPic);
  user->AvtarFrame = SPrefs::GetInt(DBKeys::FrameKey, user->AvtarFrame);
  if (PlayerTexts::IsBlank(user->DisplayName)) {
    user->DisplayName = PlayerTexts::IsBlank(UserName) ? PlayerTexts::InventName() : UserName;
  } else if (IsChosenName(UserName)) {
    user->DisplayName = UserName;
  }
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
    const bool isLater = row.restore == Restore::LaterDate && user.*row.field > SPrefs::GetString(row.key);
    if (row.restore == Restore::Best || isLater) StoreUnlessBlank(row.key, user.*row.field);
  }
  for (const auto& row : kMirroredFlags) {
    if (row.restore == Restore::AsItIs) SPrefs::SetBool(row.key, user.*row.field);
  }
  RestoreHarvest(user);
  StoreUnlessBlank(DBKeys::Login_UserName, user.DisplayName);
  StoreUnlessBlank(DBKeys::GamePlayerName, user.DisplayName);
  if (user.IsNoADPurchase) MyDB::SETDATA(DBKeys::NoAds_PurchasedKey, 1);
}

void CurrentUserDataManager::SetGreaterIntKey(int ServerValue, std::string_view LocalKeyName) {
  if (SPrefs::GetInt(LocalKeyName) < ServerValue) SPrefs::SetInt(LocalKeyName, ServerValue);
}

void CurrentUserDataManager::DeleteCurrentUsersEventData() {
  using namespace DBKeys;
  for (const char* event :
       {CarRaceEvent, TeamTournamentEvent, TeamTreasureEvent, StarLeagueEvent, SpringSeasonEvent, BlastFeverEvent}) {
    EventPeriodsPort::Get().DeleteEventKeys(event, true);
  }
  for (const char* key : {TeamTournamentDataKey, TeamTreasureDataKey, BlastDataKey, SpringDataKey, CarRaceDataKey,
                          StarLeagueDataKey, DavazuzevIvezaDataKey, SpringScore, BlastScore, TeamTreasureScore,
                          TeamTournamentScore, StarLeagueScore, DavazuzevIvezaScore}) {
    SPrefs::DeleteKey(key);
  }
}

void CurrentUserDataManager::DeleteCurrentUsersLoginCredentials() {
  SPrefs::DeleteKey(DBKeys::Login_UserID);
  SPrefs::DeleteKey(DBKeys::Login_UserName);
}
