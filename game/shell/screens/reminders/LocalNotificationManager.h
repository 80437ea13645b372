#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/objects/Component.h"
#include "engine/time/Promise.h"
#include "game/shell/screens/reminders/LocalNotificationData.h"

// Schedules the reminders that the device shows to players who have been away for some days. Each time the player
// leaves the game, all reminders are scheduled again from that moment on. This object stays alive when its scene ends.
class LocalNotificationManager final : public Component {
 public:
  static inline Ref<LocalNotificationManager> Instance;
  // True if the device requires a permission for notifications, and the player had not given it when the game started.
  static inline bool IsDisAllowed = false;
  static void Describe(Description<LocalNotificationManager>& type);

  static DateTime Now();
  static bool IsUSerHaveNotificationOn();
  // Returns true if the player wants notifications and the device allows the game to show them.
  static bool AreNotificationsShown() { return IsUSerHaveNotificationOn() && !IsPermissionMissing(); }
  // Switches the reminders on or off, for the settings. "Off" cancels all scheduled reminders. "On" schedules them
  // again, and asks the player for the device's permission if that is missing.
  static Promise<> SetNotificationsWanted(bool wanted);
  // Returns true if the player must give a permission before this device shows notifications.
  static bool NeedsPermission();

  void OnCreated() override;
  void OnStart() override;
  void OnPause(bool paused) override;
  void OnQuit() override { OnPause(true); }

  // Returns true if NotificationAllowPopup should open now.
  bool OpenNotificationAllowance() const;
  // Call this when the player has just given the permission. Switches the reminders on and schedules them.
  void OnAllowed();
  // Returns the reminder that the player pressed to open the game, until MarkReminderHandled is called. The main screen
  // then first opens the window that the reminder is about.
  static std::optional<LocalNotificationID> UnhandledReminder();
  static void MarkReminderHandled();
  // If the player has opened the game with the reminder of a gift, stores that the gift is waiting. The player then
  // gets the gift even if the game is killed first. Returns false if there is no such reminder, or if it was stored
  // before.
  static bool NoteReminderGift();
  // Returns true if the player has come back through the reminder of a gift, and has not claimed the gift yet.
  static bool IsComeBackGiftWaiting();
  static void NoteGiftClaimed();

  void CreateAndAssignNotificationForFuture();
  void RegisterNotification(const RegisterNotificationData& registerNotificationData);
  // These two do nothing if the player has switched notifications off. The first uses the texts of the reminder `id`.
  // The second shows `title` and `text` without translating them.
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
  // The time of the reminder that was last handled.
  static inline DateTime handledReminderTime;
  // The language in which the reminders are scheduled.
  std::string language;
};
