/*
 * Gives each analytics event its name and passes it to the ByteBrewHandler. Most functions differ
 * just in that name and end in Send, which drops the event while there is no handler. Events about
 * a level's result or balance go through SendWithGroup, which adds the player's group to the name.
 * Progress takes another path: SendProgression looks for a known word in the given text and
 * reports the step that belongs to it. Purchases and tracked ads call the handler directly, with
 * the same check for null.
 */
#include "game/services/analytics/events/ByteBrewEvents.h"

#include "engine/cloud/Telemetry.h"
#include "engine/json/Format.h"
#include "game/board/core/source/UserFirebaseGroupHandler.h"
#include "game/core/services/DebugClass.h"
#include "game/services/analytics/events/ByteBrewHandler.h"

namespace ByteBrewEvents {

namespace {

// Links a word that callers use in their text with the step that the telemetry expects.
struct StepWord {
  const char* word;
  ProgressionStep step;
};
constexpr StepWord kStart{ProgressionStart, ProgressionStep::Started};
constexpr StepWord kFail{ProgressionFail, ProgressionStep::Failed};
constexpr StepWord kComplete{ProgressionComplete, ProgressionStep::Completed};

void Send(std::string_view name, const EventParameters& parameters) {
  if (ByteBrewHandler::instance) ByteBrewHandler::instance->ByteBrewCustomEventWithParameters(name, parameters);
}

void SendWithGroup(std::string_view name, const EventParameters& parameters) {
  // The group becomes part of the event's name, in capitals. With the group "a", "LevelWin" is
  // sent as "LevelWinA", so each group has events of its own.
  Send(Concat(name, Strings::Upper(UserFirebaseGroupHandler::MyLevelUserGroup())), parameters);
}

// Reports the step whose word occurs in `type`, for example a failure for "Failed". The first match in `words` counts.
void SendProgression(std::string_view type, std::initializer_list<StepWord> words, std::string_view environment,
                     std::string_view prefix, int level) {
  // The order of `words` decides, not the position in the text. For "FailComplete",
  // ProgressionEvent reports a failure, but ProgressionTileMatchLevelEvent reports a completion,
  // because its list has kComplete before kFail. The search is case-sensitive, so "fail" matches
  // nothing.
  const auto found =
      std::ranges::find_if(words, [&](const StepWord& step) { return type.find(step.word) != type.npos; });
  // A text without a known word is ignored, as is every step while there is no handler.
  if (found == words.end() || !ByteBrewHandler::instance) return;
  // The level is filled up with zeros to four digits, so "Level_" and 57 give "Level_0057". Names
  // then sort in the order of the levels up to 9999.
  ByteBrewHandler::instance->ByteBrewProgressionEvent(found->step, environment,
                                                      Concat(prefix, Format("{0:0000}", level)), 1);
}

}  // namespace

void ProgressionEvent(std::string_view Type, int level) {
  // Here the group goes into the environment and keeps its spelling: the group "a" gives
  // "Progressiona". SendWithGroup would have changed it to capitals.
  SendProgression(Type, {kStart, kFail, kComplete},
                  Format(ProgressionEnviroment, UserFirebaseGroupHandler::MyLevelUserGroup()), ProgressionLevel, level);
  // Written in any case, even if no word matched or no handler exists. The message therefore
  // doesn't show that an event was sent.
  DebugClass::DebugNormalMessage("sendBBEvent Progression 1.4");
}

void ProgressionTileMatchLevelEvent(std::string_view Type, int levelNo) {
  DebugClass::DebugNormalMessage("sendBBEvent Progression : sendBBEvent Progression 1.0");
  // These levels share one environment for all groups, and their own prefix keeps them apart from
  // the main levels: level 7 becomes "TileMatchLevel_0007".
  SendProgression(Type, {kStart, kComplete, kFail}, "Default", ProgressionTileMatchLevel, levelNo);
  DebugClass::DebugNormalMessage("sendBBEvent Progression 1.4");
}

void WinEvent(const EventParameters& keyValuePairs) { SendWithGroup("LevelWin", keyValuePairs); }
void FailEvent(const EventParameters& keyValuePairs) { SendWithGroup("LevelFail", keyValuePairs); }
void FirstAttempLevelEvent(const EventParameters& keyValuePairs) { SendWithGroup("FirstAttempLevel", keyValuePairs); }
void CurrencyBalanceEvent(const EventParameters& keyValuePairs) { SendWithGroup("CurrencyBalance", keyValuePairs); }
void InAppPurchaseEvent(const EventParameters& keyValuePairs) { SendWithGroup("Inapppurchase", keyValuePairs); }
void WatchAdEvent(const EventParameters& keyValuePairs) { Send("WatchAd", keyValuePairs); }
void DaysEvent(const EventParameters& keyValuePairs) { Send("Days", keyValuePairs); }
void SuspenseEvent(const EventParameters& keyValuePairs) { Send("Suspense", keyValuePairs); }
void TaskEvent(const EventParameters& keyValuePairs) { Send("Task", keyValuePairs); }
void MiniGameEvent(const EventParameters& keyValuePairs) { Send("MiniGame", keyValuePairs); }
void DownloadEvent(const EventParameters& keyValuePairs) { Send("Download", keyValuePairs); }
void SessionEvent(const EventParameters& keyValuePairs) { Send("Session", keyValuePairs); }
void SessionScreenEvent(const EventParameters& keyValuePairs) { Send("SessionScreen", keyValuePairs); }
void ByteBrewCustomTileMatchLevelBalanceEventsEvent(const EventParameters& keyValuePairs) {
  Send("TileMatchLevelBalance", keyValuePairs);
}
void ByteBrewCustomTileMatchBalanceEventsEvent(const EventParameters& keyValuePairs) {
  Send("TileMatchBalance", keyValuePairs);
}
void ByteBrewCustomTileMatchLevelWinEventsEvent(const EventParameters& keyValuePairs) {
  Send("TileMatchLevelWin", keyValuePairs);
}
void ByteBrewCustomTileMatchLevelFailedEventsEvent(const EventParameters& keyValuePairs) {
  Send("TileMatchLevelFailed", keyValuePairs);
}

void LevelIssueEvent(const EventParameters& keyValuePairs) {
  // The parameters also go to the error log, one line for each, so that the issue can be seen even
  // when there is no handler to send it.
  for (const auto& [key, value] : keyValuePairs) DebugClass::DebugErrorMessage(key, " : ", value);
  Send("IssueLevel", keyValuePairs);
}

void GameEventsEvent(std::string_view header, const EventParameters& keyValuePairs) {
  // An event without a name can't be assigned to a live event, so it is dropped.
  if (!header.empty()) Send(header, keyValuePairs);
}

void InAppPurchaseTrackingEvent(std::string_view store, std::string_view currency, float amount,
                                std::string_view itemID, std::string_view category, std::string_view receipt,
                                std::string_view signature) {
  if (ByteBrewHandler::instance)
    ByteBrewHandler::instance->ByteBrewInAppTrakingEvent(store, currency, amount, itemID, category, receipt, signature);
}

void WatchAdTrackEvent(AdType adType, std::string_view adButton, std::string_view AdID, AdProvider adsProvider) {
  if (ByteBrewHandler::instance) ByteBrewHandler::instance->WatchAdTrackEvent(adType, adButton, AdID, adsProvider);
}

}  // namespace ByteBrewEvents
