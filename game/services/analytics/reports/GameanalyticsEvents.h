/*
 * Gives callers the functions and event names of an analytics service, without any sending behind
 * them. Except for GameAnalytics_onInitialize, which prints a coloured debug message, the
 * functions have empty bodies. LogEventNow in FirebaseAnalyticsEntryFile calls OnLogEvent after it
 * has stored the step, so that last call changes nothing. The functions are defined in a header
 * and must stay inline, or two source files that include it would clash when linked.
 */
#pragma once

#include <string_view>

#include "engine/objects/Strings.h"
#include "game/core/services/DebugClass.h"
#include "game/ports/EventParameters.h"

// The calls to a second analytics service. The game doesn't contain that service, so nothing is sent.
namespace GameanalyticsEvents {

inline constexpr char _stringSeparator[] = ":";
inline constexpr char DailyReward[] = "Daily_Reward_";
inline constexpr char MoreAppButtonClick[] = "MrApp_";
inline constexpr char MoreAppGameClick[] = "GSMrApp_";
inline constexpr char GiveRating[] = "Rating_Stars_";
inline constexpr char InAppClick[] = "InAppClicked_";
inline constexpr char UpdateVersion[] = "Update_{0}_click";
// Needs two values, in the order of the numbers in braces, while UpdateVersion above needs one.
inline constexpr char IAPBUY[] = "InAppBuy_{0}_L_{1}";
inline constexpr char MiniGame[] = "Minigame_";

inline void InitializeGameAnalytics() {}
inline void GameAnalyticsATTListenerNotDetermined() {}
inline void GameAnalyticsATTListenerRestricted() {}
inline void GameAnalyticsATTListenerDenied() {}
inline void GameAnalyticsATTListenerAuthorized() {}
inline void GameAnalytics_onInitialize(std::string_view sender, bool e) {
  DebugClass::DebugMessageWithColor(Concat("GA GameAnalytics_onInitialize called Sender ", sender, " , bool : ", e),
                                    "yellow");
}

// The parameter names stand in comments, which avoids warnings about unused parameters and still
// shows callers what to pass.
inline void PinMiniGameStart(int /*LevelNumber*/) {}
inline void PinMiniGameWin(int /*LevelNumber*/) {}
inline void PinMiniGameFail(int /*LevelNumber*/) {}
inline void PinMiniGameRetry(int /*LevelNumber*/) {}
inline void PinMiniGameRetryWatchAD(int /*LevelNumber*/) {}
inline void PinMiniGameSkip(int /*LevelNumber*/) {}
inline void PinMiniGameQuit(int /*LevelNumber*/) {}
inline void PinMiniGameDownloadYes(int /*LevelNumber*/) {}
inline void PinMiniGameDownloadNo(int /*LevelNumber*/) {}
inline void PinMiniGameDownloadRetry(int /*LevelNumber*/) {}
inline void PinMiniGameDownloadClose(int /*LevelNumber*/) {}

inline void OnLogDailyRewardEvent(int /*day*/) {}
inline void OnLogUpdateVersionEvent(std::string_view /*Version*/) {}
// The two overloads accept a name with or without fields. They are independent, so a body added to
// one doesn't serve the other.
inline void OnLogEvent(std::string_view /*eventName*/, const EventParameters& /*fields*/) {}
inline void OnLogEvent(std::string_view /*name*/) {}
inline void OnTaskCompleteEvent(int /*Task*/) {}
inline void OnUniqueTaskCompleteEvent(int /*Task*/) {}
inline void OnLogMoreAppButtonClickEvent(std::string_view /*PopupName*/) {}
inline void OnLogMoreAppGameClickEvent(std::string_view /*GameName*/) {}
inline void OnLogRatingStarEvent(int /*stars*/) {}

}  // namespace GameanalyticsEvents
