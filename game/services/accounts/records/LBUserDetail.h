#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/cloud/FieldValue.h"

// A player's public record: profile, progress and scores in events. Each one is a document in the collection "LBData".
// The objects are shared and never copied, so everybody who holds one sees a change.
struct LBUserDetail {
  // The keys in the document. Never change them, because other versions of the game read them too.
  static constexpr char ID_Path[] = "ID";
  static constexpr char DisplayName_Path[] = "DisplayName";
  static constexpr char EmailId_Path[] = "EmailId";
  static constexpr char IsSelectFBPhoto_Path[] = "IsSelectFBPhoto";
  static constexpr char Country_Path[] = "Country";
  static constexpr char ReachLevel_Path[] = "ReachLevel";
  static constexpr char ReachTruck_Path[] = "ReachTruck";
  static constexpr char TeamID_Path[] = "TeamID";
  static constexpr char AvtarPic_Path[] = "AvtarPic";
  static constexpr char AvtarFrame_Path[] = "AvtarFrame";
  static constexpr char Help_Path[] = "Help";
  static constexpr char Request_Path[] = "Request";
  static constexpr char IsActive_Path[] = "IsActive";
  static constexpr char TrmScrore_Path[] = "TrmScrore";
  static constexpr char TeamTournamentScoreDate_Path[] = "TrmScoreDate";
  static constexpr char TeamTrmScore_Path[] = "TeamTrmScore";
  static constexpr char TeamTreasureScoreDate_Path[] = "TeamTrmScoreDate";
  static constexpr char TeamTournamentRounds_Path[] = "TrmScoreRounds";
  static constexpr char TeamTreasureRounds_Path[] = "TeamTrmScoreRounds";
  static constexpr char KeyLeagueScore_Path[] = "KeyLeagueScore";
  static constexpr char IsPurchasedCookPass_Path[] = "IsPurchasedCookPass";
  static constexpr char SpringScore_Path[] = "SpringScore";
  static constexpr char LikeScore_Path[] = "LikeScore";
  static constexpr char FBUserID_Path[] = "FBUserID";
  static constexpr char FBDisplayName_Path[] = "FBDisplayName";
  static constexpr char FBProfilePicUrl_Path[] = "FBProfilePicUrl";
  static constexpr char CarRaceScore_Path[] = "CarRaceScore";
  static constexpr char DavazuzevIvezaScore_Path[] = "DavazuzevIvezaScore";
  static constexpr char TeamQuestPrefsDatastring_Path[] = "TeamQuestPrefsDatastring";
  static constexpr char GoogleProfileUrl_Path[] = "GoogleProfileUrl";
  static constexpr char Gender_Path[] = "Gender";
  static constexpr char BonusLevelScore_Path[] = "BonusLevelScore";
  static constexpr char IsAllLevelCompleted_Path[] = "IsAllLevelCompleted";
  static constexpr char SetCompleted_Path[] = "SetCompleted";
  static constexpr char CardFound_Path[] = "CardFound";
  static constexpr char MaxWinStreak_Path[] = "MaxWinStreak";
  static constexpr char SinceLoginDate_Path[] = "SinceLoginDate";
  static constexpr char ViewedUsers_Path[] = "ViewedUsers";
  static constexpr char ZodiacSigns_Path[] = "ZodiacSigns";
  static constexpr char Slogan_Path[] = "Slogan";
  static constexpr char SeasonPassCollectedKeyCount_Path[] = "SeasonPassCollectedKeyCount";
  static constexpr char SeasonPassStartTime_Path[] = "SeasonPassStartTime";
  static constexpr char SeasonPassCompletedTime_Path[] = "SeasonPassCompletedTime";
  static constexpr char IsVIP_Path[] = "IsVIP";
  static constexpr char vipOfferPlayerDataKeyNew_Path[] = "vipOfferPlayerDataKeyNew";
  static constexpr char ChefFortuneCapCounter_Path[] = "ChefFortuneCapCounter";
  static constexpr char ChefFortuneChestCounter_Path[] = "ChefFortuneChestCounter";
  static constexpr char AchievementDataKey_Path[] = "AchievementDataKey";
  static constexpr char ProgressDictKey_Path[] = "ProgressDictKey";
  static constexpr char ProgressDateDictKey_Path[] = "ProgressDateDictKey";
  static constexpr char BoosterDishHarvestPurchaseDate_Path[] = "BoosterDishHarvestPurchaseDate";
  static constexpr char SpoonDishHarvestPurchaseDate_Path[] = "SpoonDishHarvestPurchaseDate";
  static constexpr char HarvestCurrentProgress_Path[] = "HarvestCurrentProgress";
  static constexpr char HarvestActiveCellID_Path[] = "HarvestActiveCellID";
  static constexpr char BoosterHarvestActiveCellID_Path[] = "BoosterHarvestActiveCellID";
  static constexpr char SpoonHarvestActiveCellID_Path[] = "SpoonHarvestActiveCellID";
  static constexpr char ChefFortuneData_Path[] = "ChefFortuneData";
  static constexpr char FoodRushData_Path[] = "FoodRushData";
  static constexpr char cookingHarvestSaveData_Path[] = "cookingHarvestSaveData";
  static constexpr char BonusLevelDataKey_Path[] = "BonusLevelDataKey";
  static constexpr char BonusLevelEndOnRound_Path[] = "BonusLevelEndOnRound";
  static constexpr char LastUpdateTime_Path[] = "LastUpdateTime";
  static constexpr char GlobalLifeTime_Path[] = "GlobalLifeTime";
  static constexpr char TeamLifeTime_Path[] = "TeamLifeTime";
  static constexpr char PlaymateLifeTime_Path[] = "PlaymateLifeTime";
  static constexpr char IsNoADPurchase_Path[] = "IsNoADPurchase";

  LBUserDetail() = default;
  LBUserDetail(std::string userId, std::string displayName, std::string emailId, bool isfbphoto, std::string country,
               int reachLevel, int reachTruck, std::string teamId, int avatarPic, int avtarFrame, int help, int request,
               bool isactive);
  // Reads a document. Missing fields become 0, false or empty, not the defaults of a new record.
  LBUserDetail(const Fields& userdict, std::string id);

  Fields ToDictionary() const;
  std::string ToString() const;
  // True for a text that was missing in the document and is still empty. It is written as null.
  bool IsUnset(std::string_view key) const;

  std::string ID;
  std::string DisplayName;
  std::string EmailId;
  bool IsSelectFBPhoto = false;
  std::string Country = "India";
  int ReachLevel = 0;
  int EpisodeCompleted = 0;
  std::string TeamID;
  int AvtarPic = 0;
  int AvtarFrame = 0;
  int Help = 0;
  int Request = 0;
  bool IsActive = true;
  int TeamTournamentScore = 0;
  int64_t TeamTournamentScore_Date = 0;
  int TeamTreasureScore = 0;
  int64_t TeamTreasureScore_Date = 0;
  // The points that the player has won in the last two rounds of each team event, as JSON; see TeamPoints.
  std::string TeamTournamentRounds;
  std::string TeamTreasureRounds;
  int KeyLeagueScore = 0;
  bool IsPurchasedCookPass = false;
  int SpringScore = 0;
  int LikeScore = 0;
  std::string FBUserID;
  std::string FBDisplayName;
  std::string FBProfilePicUrl;
  int CarRaceScore = 0;
  int DavazuzevIvezaScore = 0;
  std::string TeamQuestPrefsDatastring;
  std::string GoogleProfileUrl;
  std::string Gender;
  int BonusLevelScore = 0;
  bool IsAllLevelCompleted = false;
  int SetCompleted = 0;
  int CardFound = 0;
  int MaxWinStreak = 0;
  int64_t SinceLoginDate = 0;
  std::string ViewedUsers;
  int ZodiacSigns = 0;
  std::string Slogan;
  int SeasonPassCollectedKeyCount = 0;
  std::string SeasonPassStartTime;
  std::string SeasonPassCompleteTime;
  bool IsVIP = false;
  std::string vipOfferPlayerDataKeyNew;
  std::string BoosterDishHarvestPurchaseDate;
  std::string SpoonDishHarvestPurchaseDate;
  int HarvestCurrentProgress = 0;
  int HarvestActiveCellID = 0;
  int BoosterHarvestActiveCellID = 0;
  int SpoonHarvestActiveCellID = 0;
  std::string ChefFortuneData;
  std::string FoodRushData;
  std::string cookingHarvestSaveData;
  std::string BonusLevelDataKey;
  int BonusLevelEndOnRound = 0;
  int64_t LastUpdateTime = 0;
  int64_t GlobalLifetime = 0;
  int64_t TeamLifeTime = 0;
  int64_t PlaymateLifetime = 0;
  std::string AchievementDataKey;
  std::string ProgressDictKey;
  std::string ProgressDateDictKey;
  bool IsNoADPurchase = false;

  // When this device got the record, in ticks. Not a part of the document.
  int64_t ReadAt = 0;
  // The fields that the document has, as far as this device knows. Only the signed-in player's record has them:
  // UserManager writes the fields that differ from these.
  Fields stored;

 private:
  std::vector<std::string_view> lackedKeys;
};

using UserPtr = std::shared_ptr<LBUserDetail>;

struct LBUserDetailArgs {
  UserPtr user;
};
