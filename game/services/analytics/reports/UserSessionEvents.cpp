/*
 * Keeps the day and session counters in SPrefs, tallies one run of the game in memory, and reports
 * both through ByteBrewEvents. OnStart first updates the counters and then opens the session,
 * because the first screen event already reads them. From then on LogScreen, OnPause and the ad
 * and purchase counters fill the tallies, and OnQuit sends them as one summary. StopEvent blocks
 * the two sending methods, but not the counting.
 */
#include "game/services/analytics/reports/UserSessionEvents.h"

#include "engine/json/Format.h"
#include "game/core/helpers/GameUtilities.h"
#include "game/core/services/DebugClass.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/SPrefs.h"
#include "game/core/wallet/DataStoreManager.h"
#include "game/ports/StoryPort.h"
#include "game/services/accounts/players/CurrentUser.h"
#include "game/services/analytics/events/ByteBrewEvents.h"

REGISTER(UserSessionEvents);

namespace {

constexpr char kDateForm[] = "MM/dd/yyyy HH:mm:ss";

std::string StoredNumber(std::string_view key) { return Concat(SPrefs::GetInt(key)); }

std::string DayName() { return GameUtilities::Now().ToText("dddd"); }

// Returns 1 if no level is stored. In the very first session, that is the case at the start.
int LevelNumber() { return SPrefs::GetInt(DBKeys::Level, 1); }

// Finished tasks are recorded in two places, and the higher number counts: 7 and 9 give 9.
int TaskNumber() { return std::max(StoryPort::Get().GetTotalCompletedTaskID(), UserSessionEvents::UniqueTaskNo()); }

// Takes the ID of the loaded user, or the one in SPrefs if no user is loaded. If the chosen ID is
// empty, the result is "Device".
std::string ReportedUserId() {
  const std::string id =
      CurrentUser::IsCurrentUserLoaded() ? CurrentUser::User()->ID : SPrefs::GetString(DBKeys::UserUniqueIDForDataSave);
  return id.empty() ? "Device" : id;
}

}  // namespace

int UserSessionEvents::UniqueTaskNo() { return SPrefs::GetInt(DBKeys::UniqueTask); }

void UserSessionEvents::OnCreated() {
  if (instance) return Object().Destroy();
  instance = this;
}

void UserSessionEvents::OnStart() {
  TrackDayAndSession();
  StartSession();
}

void UserSessionEvents::OnPause(bool paused) {
  if (paused) PauseSession();
}

void UserSessionEvents::TrackDayAndSession() {
  // Without the time of day, two starts on one date compare as equal. The text is parsed again
  // with the same form, so both uses must change together.
  const std::string today = GameUtilities::Now().Date().ToText(kDateForm);
  if (!SPrefs::HasKey(InstallDateKey)) {
    SPrefs::SetString(InstallDateKey, today);
    SPrefs::SetInt(DayKey, 1);
    // Zero, because the current session is added further down.
    SPrefs::SetInt(SessionNoKey, 0);
  }
  const std::optional<DateTime> last = DateTime::Parse(SPrefs::GetString(LastDateOfPlayKey), kDateForm);
  // Only days of play count: after a break of a week, the day number goes up by 1, not 7. If the
  // clock was set back, the stored date lies after today, and neither that date nor the day number
  // changes.
  const bool isNewDay = last && last->Date() < GameUtilities::Now().Date();
  if (!last || isNewDay) SPrefs::SetString(LastDateOfPlayKey, today);
  if (isNewDay) SPrefs::SetInt(DayKey, SPrefs::GetInt(DayKey) + 1);
  SPrefs::SetInt(SessionNoKey, isNewDay ? 1 : SPrefs::GetInt(SessionNoKey) + 1);
  SessionStartLevel = LevelNumber();
  // The first run gives "D1_S1", a second start on that date "D1_S2", and the next start on a
  // later date "D2_S1".
  sessionUniqueId = Concat("D", SPrefs::GetInt(DayKey), "_S", SPrefs::GetInt(SessionNoKey));
}

void UserSessionEvents::StartSession() {
  sessionStartTime = GameUtilities::Now();
  sessionScreenLog.clear();
  sessionPauseLog.clear();
  // Must come before LogScreen below, which sets it again if the quests are ready.
  SessionStartQuest.reset();
  rewardWatchCount = interstitialShowCount = bannerAdCount = inAppViews = inAppPurchases = 0;
  LogScreen("Session Start");
}

void UserSessionEvents::LogScreen(std::string_view screenName) {
  // The quests are not loaded yet when the session starts, but always before the player can complete one.
  if (!SessionStartQuest && StoryPort::Get().AreQuestsReady()) SessionStartQuest = TaskNumber();
  LastScreen = screenName;
  ++sessionScreenLog[LastScreen];
  FireScreenEvent(screenName);
  DebugClass::DebugNormalMessage("Screen/Popup Opened: ", screenName);
}

void UserSessionEvents::PauseSession() {
  sessionPauseLog.push_back(GameUtilities::Now().ToText("hh:mm tt"));
  DebugClass::DebugNormalMessage("Session Paused at ", sessionPauseLog.back());
}

void UserSessionEvents::RemoveLastPauseSession() {
  // Calling pop_back on an empty vector is undefined, and an ad may be counted when no pause is in
  // the list.
  if (!sessionPauseLog.empty()) sessionPauseLog.pop_back();
}

void UserSessionEvents::IncrementAdCount(std::string_view adType) {
  if (adType == "banner") ++bannerAdCount;
  if (adType != "rewarded" && adType != "interstitial") return;
  // Drops the newest pause, so the ad's own pause must be recorded before this call. Otherwise an
  // earlier pause by the player would be lost.
  RemoveLastPauseSession();
  ++(adType == "rewarded" ? rewardWatchCount : interstitialShowCount);
}

// Pauses are not subtracted, so the duration is the whole time from start to quit.
void UserSessionEvents::EndSession() { FireEvent(GameUtilities::Now() - sessionStartTime); }

void UserSessionEvents::FireScreenEvent(std::string_view ScreenName) const {
  if (StopEvent) return;
  ByteBrewEvents::SessionScreenEvent({{"Day", StoredNumber(DayKey)},
                                      {"Session No", StoredNumber(SessionNoKey)},
                                      {"DayName", DayName()},
                                      {"Screen_Name", std::string(ScreenName)},
                                      {"UserID", ReportedUserId()}});
}

void UserSessionEvents::FireEvent(TimeSpan sessionDuration) const {
  if (StopEvent) return;
  std::vector<std::string> screens, counts;
  // Both lists are filled in one pass, so their entries match by position: "A->B" with "1->2"
  // means that B was opened twice.
  for (const auto& [screen, count] : sessionScreenLog) {
    screens.push_back(screen);
    counts.push_back(Concat(count));
  }
  const auto owned = [](ScoreTypeEnum kind) { return Concat(DataStoreManager::GetAmount(kind)); };
  // SessionLevels is the gain since the start: from level 12 to 15 it is 3. SessionQuests works
  // alike, but is 0 if the quests were not ready at any logged screen, because the current number
  // is then subtracted from itself.
  ByteBrewEvents::SessionEvent({{"Day", StoredNumber(DayKey)},
                                {"Session No", StoredNumber(SessionNoKey)},
                                {"Session_total_time", FormatLocal("{0}", sessionDuration.TotalSeconds())},
                                {"Session_Pause", Concat(sessionPauseLog.size())},
                                {"Session_Pause_No", Strings::Join(sessionPauseLog, ", ")},
                                {"Screen_Name_path", Strings::Join(screens, "->")},
                                {"Screen_Name_No", Strings::Join(counts, "->")},
                                {"Reward_Watch_count", Concat(rewardWatchCount)},
                                {"intertitial_show_count", Concat(interstitialShowCount)},
                                {"Banner_ad_count", Concat(bannerAdCount)},
                                {"inapp_view", Concat(inAppViews)},
                                {"inapp_purchased", Concat(inAppPurchases)},
                                {"Last_Level_no", Concat(LevelNumber())},
                                {"DayName", DayName()},
                                {"coin", owned(ScoreTypeEnum::Coin)},
                                {"life", owned(ScoreTypeEnum::Life)},
                                {"star", owned(ScoreTypeEnum::Star)},
                                {"Screen_Name", LastScreen},
                                {"SessionLevels", Concat(LevelNumber() - SessionStartLevel)},
                                {"UserID", ReportedUserId()},
                                {"Last_Task_no", Concat(TaskNumber())},
                                {"SessionQuests", Concat(TaskNumber() - SessionStartQuest.value_or(TaskNumber()))}});
}
