/*
 * Converts a player's record from a document of the server and back. One table, kUserFields, pairs
 * each key with its member, and both directions walk through it, so they can't disagree about a
 * key. The constructor also notes which texts the document lacked, and IsUnset uses this so that
 * ToDictionary writes them as null rather than as empty texts. After the table, both directions
 * correct a few fields that need special treatment.
 */
#include "game/services/accounts/records/LBUserDetail.h"

#include <algorithm>

#include "engine/objects/Strings.h"
#include "game/core/helpers/GameUtilities.h"
#include "game/services/accounts/records/RecordFields.h"
#include "game/shell/screens/StoredProfile.h"

namespace {

using User = LBUserDetail;

// A new field needs a row here, or it is neither read nor written. Keys and members can have
// different names: "ReachTruck" belongs to EpisodeCompleted, and "TrmScrore" to
// TeamTournamentScore. The key is what the documents contain, so rename the member if you must,
// but not the key.
constexpr RecordField<User> kUserFields[] = {
    {User::ID_Path, &User::ID},
    {User::DisplayName_Path, &User::DisplayName},
    {User::EmailId_Path, &User::EmailId},
    {User::IsSelectFBPhoto_Path, &User::IsSelectFBPhoto},
    {User::Country_Path, &User::Country},
    {User::ReachLevel_Path, &User::ReachLevel},
    {User::ReachTruck_Path, &User::EpisodeCompleted},
    {User::TeamID_Path, &User::TeamID},
    {User::AvtarPic_Path, &User::AvtarPic},
    {User::AvtarFrame_Path, &User::AvtarFrame},
    {User::Help_Path, &User::Help},
    {User::Request_Path, &User::Request},
    {User::IsActive_Path, &User::IsActive},
    {User::TrmScrore_Path, &User::TeamTournamentScore},
    {User::TeamTournamentScoreDate_Path, &User::TeamTournamentScore_Date},
    {User::TeamTrmScore_Path, &User::TeamTreasureScore},
    {User::TeamTreasureScoreDate_Path, &User::TeamTreasureScore_Date},
    {User::TeamTournamentRounds_Path, &User::TeamTournamentRounds},
    {User::TeamTreasureRounds_Path, &User::TeamTreasureRounds},
    {User::KeyLeagueScore_Path, &User::KeyLeagueScore},
    {User::IsPurchasedCookPass_Path, &User::IsPurchasedCookPass},
    {User::SpringScore_Path, &User::SpringScore},
    {User::LikeScore_Path, &User::LikeScore},
    {User::FBUserID_Path, &User::FBUserID},
    {User::FBDisplayName_Path, &User::FBDisplayName},
    {User::FBProfilePicUrl_Path, &User::FBProfilePicUrl},
    {User::CarRaceScore_Path, &User::CarRaceScore},
    {User::DavazuzevIvezaScore_Path, &User::DavazuzevIvezaScore},
    {User::TeamQuestPrefsDatastring_Path, &User::TeamQuestPrefsDatastring},
    {User::GoogleProfileUrl_Path, &User::GoogleProfileUrl},
    {User::Gender_Path, &User::Gender},
    {User::BonusLevelScore_Path, &User::BonusLevelScore},
    {User::IsAllLevelCompleted_Path, &User::IsAllLevelCompleted},
    {User::SetCompleted_Path, &User::SetCompleted},
    {User::CardFound_Path, &User::CardFound},
    {User::MaxWinStreak_Path, &User::MaxWinStreak},
    {User::SinceLoginDate_Path, &User::SinceLoginDate},
    {User::ViewedUsers_Path, &User::ViewedUsers},
    {User::ZodiacSigns_Path, &User::ZodiacSigns},
    {User::Slogan_Path, &User::Slogan},
    {User::SeasonPassCollectedKeyCount_Path, &User::SeasonPassCollectedKeyCount},
    {User::SeasonPassStartTime_Path, &User::SeasonPassStartTime},
    {User::SeasonPassCompletedTime_Path, &User::SeasonPassCompleteTime},
    {User::IsVIP_Path, &User::IsVIP},
    {User::vipOfferPlayerDataKeyNew_Path, &User::vipOfferPlayerDataKeyNew},
    {User::AchievementDataKey_Path, &User::AchievementDataKey},
    {User::ProgressDictKey_Path, &User::ProgressDictKey},
    {User::ProgressDateDictKey_Path, &User::ProgressDateDictKey},
    {User::BoosterDishHarvestPurchaseDate_Path, &User::BoosterDishHarvestPurchaseDate},
    {User::SpoonDishHarvestPurchaseDate_Path, &User::SpoonDishHarvestPurchaseDate},
    {User::HarvestCurrentProgress_Path, &User::HarvestCurrentProgress},
    {User::HarvestActiveCellID_Path, &User::HarvestActiveCellID},
    {User::BoosterHarvestActiveCellID_Path, &User::BoosterHarvestActiveCellID},
    {User::SpoonHarvestActiveCellID_Path, &User::SpoonHarvestActiveCellID},
    {User::ChefFortuneData_Path, &User::ChefFortuneData},
    {User::FoodRushData_Path, &User::FoodRushData},
    {User::cookingHarvestSaveData_Path, &User::cookingHarvestSaveData},
    {User::BonusLevelDataKey_Path, &User::BonusLevelDataKey},
    {User::BonusLevelEndOnRound_Path, &User::BonusLevelEndOnRound},
    {User::LastUpdateTime_Path, &User::LastUpdateTime},
    {User::GlobalLifeTime_Path, &User::GlobalLifetime},
    {User::TeamLifeTime_Path, &User::TeamLifeTime},
    {User::PlaymateLifeTime_Path, &User::PlaymateLifetime},
    {User::IsNoADPurchase_Path, &User::IsNoADPurchase},
};

// A date that is damaged in the local store can be long, and the server would refuse the whole record because of it. So
// null is written instead.
constexpr const char* kDates[] = {User::SeasonPassStartTime_Path, User::SeasonPassCompletedTime_Path,
                                  User::BoosterDishHarvestPurchaseDate_Path, User::SpoonDishHarvestPurchaseDate_Path,
                                  User::cookingHarvestSaveData_Path};
// Counted in characters. A text of 40 is still written, and one of 41 becomes null.
constexpr size_t kLongestDate = 40;

}  // namespace

// Sets only the basic profile. The other members keep the defaults from the header, and lackedKeys
// stays empty, so ToDictionary writes empty texts as empty, not as null.
LBUserDetail::LBUserDetail(std::string userId, std::string displayName, std::string emailId, bool isfbphoto,
                           std::string country, int reachLevel, int reachTruck, std::string teamId, int avatarPic,
                           int avtarFrame, int help, int request, bool isactive)
    : ID(std::move(userId)),
      DisplayName(std::move(displayName)),
      EmailId(std::move(emailId)),
      IsSelectFBPhoto(isfbphoto),
      Country(std::move(country)),
      ReachLevel(reachLevel),
      EpisodeCompleted(reachTruck),
      TeamID(std::move(teamId)),
      AvtarPic(avatarPic),
      AvtarFrame(avtarFrame),
      Help(help),
      Request(request),
      IsActive(isactive) {}

LBUserDetail::LBUserDetail(const Fields& userdict, std::string id) {
  for (const RecordField<User>& field : kUserFields) {
    const auto entry = userdict.find(field.key);
    // A missing field is read as a null value instead of being skipped. This replaces the member's
    // default: without the key "IsActive", IsActive becomes false although a new record starts
    // with true.
    const FieldValue value = entry == userdict.end() ? FieldValue() : entry->second;
    field.Read(*this, value);
    // Remembers texts that were missing or null. Numbers and flags are not remembered, so a
    // missing number is later written as 0. The list holds views, which stay valid because the
    // keys are static constants.
    if (field.IsText() && value.IsNull()) lackedKeys.emplace_back(field.key);
  }
  // The id from the caller wins over the field "ID" in the document. This must come after the
  // loop, which would overwrite it.
  ID = std::move(id);
  // Also has to follow the loop, because it corrects the number that was read there.
  AvtarFrame = StoredProfile::ListedFrame(AvtarFrame);
  // A country that is present but empty is replaced by the current one. If the document has no
  // country at all, it stays empty and is written back as null.
  if (Country.empty() && !IsUnset(Country_Path)) Country = GameUtilities::GetCurrentCountry();
}

// Looks at the member's present value, so nobody has to update lackedKeys when a text is set. For
// example, a document without "Slogan" gives true. After Slogan is set to "Hi" the result is
// false, and "Hi" is written.
bool LBUserDetail::IsUnset(std::string_view key) const {
  if (std::ranges::count(lackedKeys, key) == 0) return false;
  // The search always finds a row, because lackedKeys contains only keys from this table. So the
  // result can be used without a check.
  return std::ranges::find_if(kUserFields, [&](const auto& field) { return field.key == key; })
      ->Write(*this)
      .Text()
      .empty();
}

// Builds the fields to write. The table fills the map first, and the steps after it replace or
// remove single entries, so they must stay below the loop.
Fields LBUserDetail::ToDictionary() const {
  Fields fields;
  for (const RecordField<User>& field : kUserFields)
    fields[field.key] = IsUnset(field.key) ? FieldValue() : field.Write(*this);
  for (const char* const date : kDates) {
    if (fields[date].Text().size() > kLongestDate) fields[date] = FieldValue();
  }
  // This field is read from a document but is never part of the result.
  fields.erase(FoodRushData_Path);
  // Leave these fields out if they are empty. Earlier versions of the game don't write them, and WarnOfWrongShape would
  // report every such record.
  for (const char* const rounds : {TeamTournamentRounds_Path, TeamTreasureRounds_Path}) {
    // The constructor accepts records without these keys, and the members are then empty.
    if (fields[rounds].Text().empty()) fields.erase(rounds);
  }
  // A team id of spaces only is written as empty, while any other id is written unchanged,
  // including spaces around it. This also replaces the null that the loop writes for a missing
  // team id, so the field is a text in every result.
  fields[TeamID_Path] = Strings::Trim(TeamID).empty() ? "" : TeamID;
  return fields;
}

// Lists a part of the fields in one line of text. It doesn't use kUserFields, so a new field
// appears here only if you add it by hand. Some labels differ from the keys: ViewedUsers is shown
// as "ViewUsers", and TeamQuestPrefsDatastring as "TeamQuestPrefsData". Don't search the output by
// key.
std::string LBUserDetail::ToString() const {
  return Concat("ID: ", ID, ", DisplayName: ", DisplayName, ", EmailId: ", EmailId,
                ", IsSelectFBPhoto: ", IsSelectFBPhoto, ", Country: ", Country, ", ReachLevel: ", ReachLevel,
                ", ReachTruck: ", EpisodeCompleted, ", TeamID: ", TeamID, ", AvtarPic: ", AvtarPic,
                ", AvtarFrame: ", AvtarFrame, ", Help: ", Help, ", Request: ", Request, ", IsActive: ", IsActive,
                ", TrmScore: ", TeamTournamentScore, ", TeamTrmScore: ", TeamTreasureScore,
                ", KeyLeagueScore: ", KeyLeagueScore, ", IsPurchasedCookPass: ", IsPurchasedCookPass,
                ", SpringScore: ", SpringScore, ", LikeScore: ", LikeScore, ", FBUserID: ", FBUserID,
                ", FBDisplayName: ", FBDisplayName, ", FBProfilePicUrl: ", FBProfilePicUrl,
                ", DavazuzevIvezaScore: ", DavazuzevIvezaScore, ", TeamQuestPrefsData: ", TeamQuestPrefsDatastring,
                ", GoogleProfileUrl: ", GoogleProfileUrl, ", Gender: ", Gender, ", BonusLevelScore: ", BonusLevelScore,
                ", IsAllLevelCompleted: ", IsAllLevelCompleted, ", SetCompleted: ", SetCompleted,
                ", CardFound: ", CardFound, ", MaxWinStreak: ", MaxWinStreak, ", SinceLoginDate: ", SinceLoginDate,
                ", ViewUsers: ", ViewedUsers, ", ZodiacSigns: ", ZodiacSigns, ", Slogan: ", Slogan,
                ", SeasonPassCollectedKeyCount: ", SeasonPassCollectedKeyCount,
                ", SeasonPassStartTime: ", SeasonPassStartTime, ", SeasonPassCompleteTime: ", SeasonPassCompleteTime,
                ", IsVIP: ", IsVIP, ", vipOfferPlayerDataKeyNew: ", vipOfferPlayerDataKeyNew,
                ", CarRaceScore : ", CarRaceScore, ", LastUpdateTime : ", LastUpdateTime);
}
