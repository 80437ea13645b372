#pragma once

// The names under which live events and offers add their rewards to GameEventsDataCollect.
namespace RewardsDataCollect {

inline constexpr char EventNameVIP[] = "VIP";
inline constexpr char EventNameAchievements[] = "Achievements";
inline constexpr char EventNameSessionPass[] = "SessionPass";
inline constexpr char EventNameLavaQuest[] = "LavaQuest";
inline constexpr char EventNameSpinner[] = "Spinner";
inline constexpr char EventNameDaily100Days[] = "Daily100Day";
inline constexpr char EventNamePlayTimeReward[] = "PlayTimeReward";
inline constexpr char EventNameHenryForture[] = "HenryForture";
inline constexpr char EventNameSeceratHat[] = "SeceratHat";
inline constexpr char EventNameWeeklyChallenge[] = "WeeklyChallenge";
inline constexpr char EventNameDailyTask[] = "DailyTask";
inline constexpr char EventNameFreeCoins[] = "FreeCoins";
inline constexpr char EventNameBoosterHarvest[] = "BoosterHarvest";
inline constexpr char EventNameMultiplayerEvent[] = "MultiplayerEvent";
inline constexpr char EventNameTeamTournaments[] = "TeamTournaments";
inline constexpr char EventNameTeamTreaasure[] = "TeamTreaasure";
inline constexpr char EventNameStarLeague[] = "StarLeague";
inline constexpr char EventNameCarRace[] = "CarRace";
inline constexpr char EventNameGrannyMission[] = "GrannyMission";
inline constexpr char EventNameBlastFever[] = "BlastFever";
inline constexpr char EventNameSpringSession[] = "SpringSession";

inline bool ModuleFunctional = true;
// Whether rewards can be handed over: ModuleFunctional is true, the player has a unique id, and there is a network.
bool IsModuleFunctional();

}  // namespace RewardsDataCollect
