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

// The two digits behind the first hyphen, as in "Android OS 14 / API-34"; 0 for any other text.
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

// Nobody is promised what is still locked for him, or what he has no more.
bool Holds(const LocalNotificationData& entry) {
  if (SPrefs::GetInt(DBKeys::Level) < entry.fromLevel) return false;
  switch (entry.localNotificationId) {
    case LocalNotificationID::After_Day14_New_Truck: return !StoryPort::Get().IsStoryOver();
    case LocalNotificationID::After_Day30_Life_Request: return TeamsPort::Get().IsInTeam();
    default: return true;
  }
}

}  // namespace

void LocalNotificationManager::Describe(Description<LocalNotificationManager>& type) {
  type.Field("allNotificationChannelData", &LocalNotificationManager::allNotificationChannelData)
      .Field("localNotificationDatas", &LocalNotificationManager::localNotificationDatas);
}

// The device rings by its own clock, right or wrong.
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
  // Whoever had switched them off, before the device took the permission away, has just asked for them.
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
  // After a restart the device names it again, with its next time.
  if (!opener || opener->time > Now() || opener->time == handledReminderTime) return std::nullopt;
  return ParseEnum<LocalNotificationID>(opener->data);
}

void LocalNotificationManager::MarkReminderHandled() {
  if (const auto opener = Notifications::Current().OpenedBy()) handledReminderTime = opener->time;
}

bool LocalNotificationManager::NoteReminderGift() {
  const std::optional<Notification> opener = Notifications::Current().OpenedBy();
  const bool isByGift = opener && opener->data == EnumName(LocalNotificationID::After_Day1_Free_Reward_Available);
  // After a restart the device names the same reminder again, which by then stands in the new schedule.
  if (!isByGift || opener->time > Now() || std::exchange(lastGiftTime, opener->time) == opener->time) return false;
  SPrefs::SetInt(kUnclaimedGiftKey, 1);
  return true;
}

bool LocalNotificationManager::IsComeBackGiftWaiting() {
  NoteReminderGift();
  // The reminders ring on all his devices, for one gift.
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

// At the first start they are scheduled before the player has chosen his language. While the game restarts as new, its
// language changes before the texts are there.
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
