#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/objects/Component.h"
#include "engine/time/Promise.h"
#include "game/shell/screens/reminders/LocalNotificationData.h"

// Schedules the reminders, and anew whenever the game is left: they call back who has been away so long. It outlives
// its scene.
class LocalNotificationManager final : public Component {
 public:
  static inline Ref<LocalNotificationManager> Instance;
  // The platform wants a permission that the player had not given at the start.
  static inline bool IsDisAllowed = false;
  static void Describe(Description<LocalNotificationManager>& type);

  static DateTime Now();
  static bool IsUSerHaveNotificationOn();
  // Whether the player wants notifications, and the device lets the game show them.
  static bool AreNotificationsShown() { return IsUSerHaveNotificationOn() && !IsPermissionMissing(); }
  // The switch of the settings: off cancels the schedule, on makes it again, and asks for a permission that is missing.
  static Promise<> SetNotificationsWanted(bool wanted);
  // Whether this version of the system asks the player before it shows notifications.
  static bool NeedsPermission();

  void OnCreated() override;
  void OnStart() override;
  void OnPause(bool paused) override;
  void OnQuit() override { OnPause(true); }

  // Whether NotificationAllowPopup should be offered now.
  bool OpenNotificationAllowance() const;
  // The player has just given the permission.
  void OnAllowed();
  // The reminder that has brought the player here, until he has seen what it promises.
  static std::optional<LocalNotificationID> UnhandledReminder();
  static void MarkReminderHandled();
  // Whatever becomes of this run: what the reminder that has brought the player here promises waits for him. True for
  // one that it had not heard of.
  static bool NoteReminderGift();
  // The reminder that speaks of a gift has brought the player back, and he has not claimed it.
  static bool IsComeBackGiftWaiting();
  static void NoteGiftClaimed();

  void CreateAndAssignNotificationForFuture();
  void RegisterNotification(const RegisterNotificationData& registerNotificationData);
  // Assigning does nothing while the player wants no notifications. AssignNotActiveNotification does not translate.
  void AssignNotification(LocalNotificationID id, DateTime fireAtTime, bool removeOld);
  void AssignNotActiveNotification(std::string_view title, std::string_view text, NotificationChannelId channelId,
                                   DateTime FireTime);

  void CheckForNotificationTapData();
  void CreateNotificationChannel();
  static void RemoveKey();
  static void ClearAllRegisteredNotifications();
  static void ClearNotificationChannel(NotificationChannelId channelId);
  static void DeleteNotification(LocalNotificationID id);

  std::vector<NotificationChannelData> allNotificationChannelData;
  std::vector<LocalNotificationData> localNotificationDatas;

 private:
  static bool IsPermissionMissing();
  void TranslateSchedule();
  LocalNotificationData WhatHolds(const LocalNotificationData& entry) const;

  static inline DateTime lastGiftTime;
  // When the reminder rang whose promise has been kept.
  static inline DateTime handledReminderTime;
  // Of the schedule.
  std::string language;
};
