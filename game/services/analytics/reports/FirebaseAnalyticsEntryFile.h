#pragma once

#include <string>
#include <string_view>

#include "engine/objects/Component.h"
#include "engine/objects/Strings.h"
#include "game/services/analytics/reports/ValueBuckets.h"

// Reports milestones and crashes to the cloud's analytics. Reports before the cloud has started are dropped.
class FirebaseAnalyticsEntryFile final : public Component {
 public:
  static constexpr char SubStepForPlay[] = "SubStepForPlay";
  static constexpr char LevelWinFormat[] = "MM_LW_{0}";
  static constexpr char LevelWinFormatNew[] = "LW_{0}";
  static constexpr char LevelFailFormat[] = "MM_LF_{0}";
  static constexpr char LevelEntryFormat[] = "MM_LE_{0}";
  static constexpr char ExtraMoves[] = "_MV_{0}";
  static constexpr char GCCollectString[] = "GcCollect";
  static constexpr char MinigameStart[] = "MinigameStart";
  static constexpr char MinigameEnd[] = "MinigameEnd";
  static constexpr char AssetBundleDownload[] = "AssetBundleDownload";
  static constexpr char AssetBundleCache[] = "AssetBundleCache";
  static constexpr char AssetBundleLoad[] = "AssetBundleLoad";
  static constexpr char ApiHandler[] = "ApiHandler";
  static constexpr char PanelRope[] = "PanelRope";
  static constexpr char CommunityTab[] = "CommunityTab";
  static constexpr char CharacterMoveToActivity[] = "CharacterMoveToActivity";

  static inline Ref<FirebaseAnalyticsEntryFile> Instance;
  static inline std::string LastStepName = "LastStepName";
  static void Describe(Description<FirebaseAnalyticsEntryFile>& type);

  void FirebaseGameEvent(std::string_view EventName);
  void FirebaseGameEvent(std::string_view EventName, std::string_view parameterName, std::string_view parameterValue);
  void LogEvent_SpecificLevelWin(int levelNumber) { FirebaseGameEvent(Concat("LevelWin_", levelNumber)); }
  void Event_ChoiceSelectionItem(std::string_view itemName) {
    FirebaseGameEvent(Concat("Event_C_S_O_on_item_:", itemName));
  }
  void Event_PlayButtonClick_Start() { FirebaseGameEvent("Event_Play_Button_Click_Start"); }
  void Event_PlayButtonClick_End() { FirebaseGameEvent("Event_Play_Button_Click_End"); }
  void Event_WatchAdStarted() { FirebaseGameEvent("Event_Watch_Ad_Started"); }
  void Event_WatchAdCompleted() { FirebaseGameEvent("Event_Watch_Ad_Completed"); }
  void Event_AppOpenAdLoaded() { FirebaseGameEvent("Open_App_Ad_Loaded"); }
  void Event_AppOpenAdLoadFail() { FirebaseGameEvent("Open_App_Ad_Fail"); }
  void Event_AppOpenAdShow() { FirebaseGameEvent("Open_App_Ad_Show"); }
  void Event_AppOpenAdClose() { FirebaseGameEvent("Open_App_Ad_Close"); }
  void Event_AppOpenAdLoadFail(std::string_view error) { FirebaseGameEvent("Open_App_Ad_Fail", "Error", error); }

  // These four do nothing, because ordinary levels are reported through ByteBrewEvents.
  void LogEvent_LevelEntry(int /*levelNumber*/) {}
  void LogEvent_LevelWin(int /*levelNumber*/, int /*remaningMoves*/) {}
  void LogEvent_LevelFail(int /*levelNumber*/) {}
  void LogEvent_LevelWinCoinsAndGems(int /*levelNumber*/, int /*remaningMoves*/) {}

  void CrashnlyticKeys(std::string_view key, std::string_view value);
  void CrashnlyticLog(std::string_view log);
  void CrashnlyticException(std::string_view text);
  void CrashnlyticException(const std::exception& exception) { CrashnlyticException(exception.what()); }
  void Event_TaskStart(std::string_view /*TaskName*/, std::string_view TaskId) {
    CrashnlyticLog(Concat("Event_Task_Start_", TaskId));
  }
  void Event_TaskEnd(std::string_view /*TaskName*/, std::string_view TaskId) {
    CrashnlyticLog(Concat("Event_Task_End_", TaskId));
  }

  // Stores the name of the step that the player has reached. Does nothing without a network.
  void LogEventNow(std::string_view EventName);

  // These four return a number as text, padded with zeros: 7 becomes "007" if `valueCount` is 3. Levels get five
  // digits, and buckets three. `format` has a {0} for the number.
  static std::string GetIntValueInNumber(int number, int valueCount);
  static std::string GetFormattedValue(std::string_view format, int valueCount, int value);
  static std::string GetFormattedLevelValue(std::string_view format, int level);
  static std::string GetFormattedBucketValue(std::string_view format, int level, int bucket);
  void _TestPrint();

  void OnCreated() override;

 private:
  BucketRange currencyValueBucketList;
  BucketRange boostersValueBucketList;
  BucketRange movesBucketList;
};
