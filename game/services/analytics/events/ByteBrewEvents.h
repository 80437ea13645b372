#pragma once

#include <string>
#include <string_view>

#include "game/ports/EventParameters.h"

enum class AdProvider;
enum class AdType;

// The analytics events of the game. These functions return nothing and can't fail. Without a ByteBrewHandler they do
// nothing.
namespace ByteBrewEvents {

inline constexpr char ProgressionStart[] = "Start";
inline constexpr char ProgressionFail[] = "Fail";
inline constexpr char ProgressionComplete[] = "Complete";
inline constexpr char ProgressionEnviroment[] = "Progression{0}";
inline constexpr char ProgressionLevel[] = "Level_";
inline constexpr char ProgressionTileMatchLevel[] = "TileMatchLevel_";
inline constexpr char Interaction[] = "Interaction_{0}";

// TaskId is the story task that the player is working on, such as "C01_T0007". TaskIteration counts the interactions
// that were reported for it.
inline std::string TaskId;
inline int TaskIteration = 0;

// For these two, `Type` must contain ProgressionStart, ProgressionFail or ProgressionComplete.
void ProgressionEvent(std::string_view Type, int level);
void ProgressionTileMatchLevelEvent(std::string_view Type, int levelNo);

void WinEvent(const EventParameters& keyValuePairs);
void FailEvent(const EventParameters& keyValuePairs);
void FirstAttempLevelEvent(const EventParameters& keyValuePairs);
void CurrencyBalanceEvent(const EventParameters& keyValuePairs);
void InAppPurchaseEvent(const EventParameters& keyValuePairs);
void WatchAdEvent(const EventParameters& keyValuePairs);
void DaysEvent(const EventParameters& keyValuePairs);
void SuspenseEvent(const EventParameters& keyValuePairs);
void TaskEvent(const EventParameters& keyValuePairs);
void MiniGameEvent(const EventParameters& keyValuePairs);
void DownloadEvent(const EventParameters& keyValuePairs);
void SessionEvent(const EventParameters& keyValuePairs);
void SessionScreenEvent(const EventParameters& keyValuePairs);
void ByteBrewCustomTileMatchLevelBalanceEventsEvent(const EventParameters& keyValuePairs);
void ByteBrewCustomTileMatchBalanceEventsEvent(const EventParameters& keyValuePairs);
void ByteBrewCustomTileMatchLevelWinEventsEvent(const EventParameters& keyValuePairs);
void ByteBrewCustomTileMatchLevelFailedEventsEvent(const EventParameters& keyValuePairs);
void LevelIssueEvent(const EventParameters& keyValuePairs);
// Reports something about a live event. `header` is the event's name in ByteBrewEventsHeader.
void GameEventsEvent(std::string_view header, const EventParameters& keyValuePairs);

void InAppPurchaseTrackingEvent(std::string_view store, std::string_view currency, float amount,
                                std::string_view itemID, std::string_view category, std::string_view receipt,
                                std::string_view signature);
void WatchAdTrackEvent(AdType adType, std::string_view adButton, std::string_view AdID, AdProvider adsProvider);

}  // namespace ByteBrewEvents
