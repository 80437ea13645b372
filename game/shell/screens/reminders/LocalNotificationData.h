#pragma once

#include <string>

#include "engine/device/Notifications.h"
#include "engine/objects/Enum.h"

// The device identifies channels and icons by these names, and notifications by their number in LocalNotificationID.
NAMED_ENUM(NotificationChannelId, Default);

NAMED_ENUM(IconID, icon_main, icon_liferestore, icon_reward, icon_spin, icon_event, icon_offer, icon_newtruck,
           icon_liferequest);

NAMED_ENUM(LocalNotificationID, After_Day1_Life_Restore, After_Day1_Free_Reward_Available, After_Day2_Free_Spin,
           After_Day2_New_Event, After_Day7_Special_Offer, After_Day14_New_Truck, After_Day32_Daily_rewards,
           After_Day30_Life_Request, After_Day15_Life_Restore_Repet, After_Day1_WelcomeBack);

struct NotificationChannelData {
  static void Describe(Description<NotificationChannelData>& type);

  NotificationChannelId channelID = NotificationChannelId::Default;
  std::string channelName;
  NotificationChannel::Importance channelImportance = NotificationChannel::Importance::Default;
  std::string channelDescription;
};

// A reminder that the device shows when the player has been away for `DaysAfterTrigger` days.
struct LocalNotificationData {
  static void Describe(Description<LocalNotificationData>& type);

  NotificationChannelId channelID = NotificationChannelId::Default;
  LocalNotificationID localNotificationId = LocalNotificationID::After_Day1_Life_Restore;
  // These two are text keys.
  std::string notificationTitle;
  std::string notificationText;
  IconID smallIcon = IconID::icon_main;
  IconID largeIcon = IconID::icon_main;
  int DaysAfterTrigger = 0;
  // From this level on, the player has what the reminder is about. Below this level, the reminder shows the text of
  // After_Day1_WelcomeBack instead.
  int fromLevel = 0;
  bool isRepetable = false;
  TimeSpan repetTimeSpan;
};

struct RegisterNotificationData {
  ::LocalNotificationData LocalNotificationData;
  DateTime FireTime;
};
