#include "game/shell/screens/reminders/LocalNotificationManager.h"

#include "engine/device/Permissions.h"
#include "engine/objects/Description.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Log.h"
#include "engine/run/Device.h"
#include "engine/time/Clock.h"
#include "engine/ui/Terms.h"
#include "game/core/services/DebugClass.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/MyDB.h"
#include "game/core/store/SPrefs.h"
#include "game/core/store/Switches.h"
#include "game/ports/LevelPlayPort.h"
#include "game/ports/StoryPort.h"
#include "game/ports/TeamsPort.h"
#include "game/shell/screens/reminders/FreeCoinFromNotification.h"
#include "game/shell/screens/reminders/LocalNotificationData.h"

REGISTER(LocalNotificationManager);

namespace {

constexpr char kUnclaimedGiftKey[] = "UnclaimedComeBackGift";
constexpr int kFirstAskingApiLevel = 33;
constexpr int kFirstAllowedLevel = 20;
constexpr double kMinRepeatSeconds = 60;

// Returns Android's API level, for example 34 for "Android OS 14 / API-34". Returns 0 for other systems.
int ApiLevel() {
  const std::string& system = Device::Current().systemText;
  const size_t hyphen = system.find('-');
  return hyphen == std::string::npos ? 0 : std::atoi(system.substr(hyphen + 1, 2).c_str());
}

Notification NotificationAt(DateTime time, NotificationChannelId channel, IconID smallIcon, IconID largeIcon) {
  Notification notification;
  notification.time = time;
  notification.channel = EnumName(channel);
  notification.smallIcon = EnumName(smallIcon);
  notification.largeIcon = EnumName(largeIcon);
  return notification;
}

// Returns false if the reminder is about something that the player can't use yet, or not any more. Examples are a
// feature that is locked, or a story that is over.
bool Holds(const LocalNotificationData& entry) {
  if (SPrefs::GetInt(DBKeys::Level) < entry.fromLevel) return false;
  switch (entry.localNotificationId) {
    using enum LocalNotificationID;
    case After_Day1_Life_Restore:
    case After_Day15_Life_Restore_Repet: return LevelPlayPort::Get().HasLevelsLeft();
    case After_Day14_New_Truck: return !StoryPort::Get().IsStoryOver();
    // Lives are only good for levels.
    case After_Day30_Life_Request: return TeamsPort::Get().IsInTeam() && LevelPlayPort::Get().HasLevelsLeft();
    default: return true;
  }
}

}  // namespace

void LocalNotificationManager::Describe(Description<LocalNotificationManager>& type) {
  type.Field("allNotificationChannelData", &LocalNotificationManager::allNotificationChannelData)
      .Field("localNotificationDatas", &LocalNotificationManager::localNotificationDatas);
}

// The device shows reminders by its own clock, so the server's time doesn't matter here.
DateTime LocalNotificationManager::Now() { return Clock::Utc(); }

bool LocalNotificationManager::IsUSerHaveNotificationOn() { return DBKeys::Notification.IsOn(); }

Promise<> LocalNotificationManager::SetNotificationsWanted(bool wanted) {
  DBKeys::Notification.Set(wanted);
  ClearAllRegisteredNotifications();
  RemoveKey();
  if (!wanted) return Promise<>::Done();
  if (!IsPermissionMissing()) {
    if (Instance) Instance->CreateAndAssignNotificationForFuture();
    return Promise<>::Done();
  }
  return Permissions::Current().Request(Permission::Notifications).Then(Forever(), [](bool isAllowed) {
    if (isAllowed && Instance) Instance->OnAllowed();
  });
}

bool LocalNotificationManager::NeedsPermission() {
  return Device::Current().platform == Platform::Android && ApiLevel() >= kFirstAskingApiLevel;
}

void LocalNotificationManager::OnCreated() {
  if (Instance) return Object().Destroy();
  Instance = this;
  Object().SetParent(nullptr);
  Object().KeepAcrossScenes();
  language = Terms::Language();
  Terms::OnChanged.Add(this, &LocalNotificationManager::TranslateSchedule);
  Notifications::Current().OnOpened.Add(this, [] { NoteReminderGift(); });
}

bool LocalNotificationManager::IsPermissionMissing() {
  return NeedsPermission() && !Permissions::Current().Has(Permission::Notifications);
}

void LocalNotificationManager::OnStart() {
  IsDisAllowed = IsPermissionMissing();
  if (IsDisAllowed) return;
  CheckForNotificationTapData();
  if (IsUSerHaveNotificationOn() && MyDB::GetIntData(DBKeys::isLocalNotificationSet) != 1)
    CreateAndAssignNotificationForFuture();
}

void LocalNotificationManager::OnPause(bool paused) {
  if (paused && IsUSerHaveNotificationOn() && !IsPermissionMissing()) CreateAndAssignNotificationForFuture();
}

void LocalNotificationManager::OnAllowed() {
  IsDisAllowed = false;
  // The player may have switched the reminders off earlier. By allowing them now, they have switched them on again.
  DBKeys::Notification.Set(true);
  CreateAndAssignNotificationForFuture();
}

bool LocalNotificationManager::OpenNotificationAllowance() const {
  return IsDisAllowed &&
         SPrefs::GetInt(DBKeys::NotificationAllowedLevel, kFirstAllowedLevel) < SPrefs::GetInt(DBKeys::Level) &&
         !Permissions::Current().Has(Permission::Notifications);
}

std::optional<LocalNotificationID> LocalNotificationManager::UnhandledReminder() {
  const std::optional<Notification> opener = Notifications::Current().OpenedBy();
  // If the game restarts itself, the device reports the same reminder again, but with the next time at which it will be
  // shown. So a reminder with a time in the future has been handled.
  if (!opener || opener->time > Now() || opener->time == handledReminderTime) return std::nullopt;
  return ParseEnum<LocalNotificationID>(opener->data);
}

void LocalNotificationManager::MarkReminderHandled() {
  if (const auto opener = Notifications::Current().OpenedBy()) handledReminderTime = opener->time;
}

bool LocalNotificationManager::NoteReminderGift() {
  const std::optional<Notification> opener = Notifications::Current().OpenedBy();
  const bool isByGift = opener && opener->data == EnumName(LocalNotificationID::After_Day1_Free_Reward_Available);
  // If the game restarts itself, the device reports the same reminder again. By then the reminder has been scheduled
  // again, so its time is in the future.
  if (!isByGift || opener->time > Now() || std::exchange(lastGiftTime, opener->time) == opener->time) return false;
  SPrefs::SetInt(kUnclaimedGiftKey, 1);
  return true;
}

bool LocalNotificationManager::IsComeBackGiftWaiting() {
  NoteReminderGift();
  // Each of the player's devices shows the reminder, but there is only one gift a day.
  if (FreeCoinFromNotification::IsTodaysPaid()) NoteGiftClaimed();
  return SPrefs::HasKey(kUnclaimedGiftKey);
}

void LocalNotificationManager::NoteGiftClaimed() { SPrefs::DeleteKey(kUnclaimedGiftKey); }

void LocalNotificationManager::CreateAndAssignNotificationForFuture() {
  ClearAllRegisteredNotifications();
  CreateNotificationChannel();
  const DateTime now = Now();
  for (LocalNotificationData& entry : localNotificationDatas) {
    if (entry.isRepetable) entry.repetTimeSpan = TimeSpan::FromDays(entry.DaysAfterTrigger);
    RegisterNotification({entry, now.AddDays(entry.DaysAfterTrigger)});
  }
  MyDB::SETDATA(DBKeys::isLocalNotificationSet, 1);
}

// Translates the reminders that are already scheduled. They are first scheduled before the player has chosen a
// language. When the game starts over after a deletion, the language changes before its texts are loaded. Then this
// waits for the texts.
void LocalNotificationManager::TranslateSchedule() {
  if (language == Terms::Language() || !Terms::Has(localNotificationDatas.front().notificationTitle)) return;
  language = Terms::Language();
  for (const Notification& scheduled : Notifications::Current().Scheduled()) {
    const auto entry = std::ranges::find(localNotificationDatas, LocalNotificationID(scheduled.id),
                                         &LocalNotificationData::localNotificationId);
    if (entry == localNotificationDatas.end()) continue;
    entry->repetTimeSpan = scheduled.repeat;
    RegisterNotification({*entry, scheduled.time});
  }
}

void LocalNotificationManager::RegisterNotification(const RegisterNotificationData& registerNotificationData) {
  const auto& [entry, fireTime] = registerNotificationData;
  if (entry.isRepetable && entry.repetTimeSpan.TotalSeconds() < kMinRepeatSeconds) {
    return Log::Error("Cant Create Notification repet interverl second less then 60");
  }
  Notification notification = NotificationAt(fireTime, entry.channelID, entry.smallIcon, entry.largeIcon);
  notification.id = int(entry.localNotificationId);
  notification.data = EnumName(entry.localNotificationId);
  const LocalNotificationData spoken = WhatHolds(entry);
  notification.title = Terms::Get(spoken.notificationTitle);
  notification.text = Terms::Get(spoken.notificationText);
  if (entry.isRepetable) notification.repeat = entry.repetTimeSpan;
  DebugClass::DebugMessageWithColor(Concat("Notification created: ", notification.title, ",", fireTime.ToText("G")),
                                    "yellow");
  Notifications::Current().Schedule(std::move(notification));
}

LocalNotificationData LocalNotificationManager::WhatHolds(const LocalNotificationData& entry) const {
  if (Holds(entry)) return entry;
  const auto greeting = std::ranges::find(localNotificationDatas, LocalNotificationID::After_Day1_WelcomeBack,
                                          &LocalNotificationData::localNotificationId);
  return greeting == localNotificationDatas.end() ? entry : *greeting;
}

void LocalNotificationManager::AssignNotification(LocalNotificationID id, DateTime fireAtTime, bool removeOld) {
  if (!IsUSerHaveNotificationOn()) return;
  if (removeOld) DeleteNotification(id);
  const auto entry = std::ranges::find(localNotificationDatas, id, &LocalNotificationData::localNotificationId);
  if (entry != localNotificationDatas.end()) RegisterNotification({*entry, fireAtTime});
}

void LocalNotificationManager::AssignNotActiveNotification(std::string_view title, std::string_view text,
                                                           NotificationChannelId channelId, DateTime FireTime) {
  if (!IsUSerHaveNotificationOn()) return;
  Notification notification = NotificationAt(FireTime, channelId, IconID::icon_main, IconID::icon_main);
  notification.title = title;
  notification.text = text;
  notification.showsInForeground = true;
  Notifications::Current().Schedule(std::move(notification));
}

void LocalNotificationManager::CheckForNotificationTapData() {
  const std::optional<Notification> opener = Notifications::Current().OpenedBy();
  if (!opener) return;
  DebugClass::DebugMessageWithColor("Fetched Notification : " + opener->data, "yellow");
  RemoveKey();
}

void LocalNotificationManager::CreateNotificationChannel() {
  for (const NotificationChannelData& channel : allNotificationChannelData) {
    Notifications::Current().AddChannel({std::string(EnumName(channel.channelID)), Terms::Resolve(channel.channelName),
                                         Terms::Resolve(channel.channelDescription), channel.channelImportance});
  }
}

void LocalNotificationManager::RemoveKey() { MyDB::SETDATA(DBKeys::isLocalNotificationSet, 0); }

void LocalNotificationManager::ClearAllRegisteredNotifications() { Notifications::Current().CancelAll(); }

void LocalNotificationManager::ClearNotificationChannel(NotificationChannelId channelId) {
  Notifications::Current().RemoveChannel(EnumName(channelId));
}

void LocalNotificationManager::DeleteNotification(LocalNotificationID id) { Notifications::Current().Cancel(int(id)); }
