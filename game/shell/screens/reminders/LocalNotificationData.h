#pragma once

#include <string>

#include "engine/device/Notifications.h"
#include "engine/objects/Enum.h"

// The platform gets the names of channels and icons, and the numbers of notifications.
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

// One reminder of the schedule.
struct LocalNotificationData {
  static void Describe(Description<LocalNotificationData>& type);

  NotificationChannelId channelID = NotificationChannelId::Default;
  LocalNotificationID localNotificationId = LocalNotificationID::After_Day1_Life_Restore;
  // Terms.
  std::string notificationTitle;
  std::string notificationText;
  IconID smallIcon = IconID::icon_main;
  IconID largeIcon = IconID::icon_main;
  int DaysAfterTrigger = 0;
  // What it speaks of is there from that level on. Until then it only says that he is missed.
  int fromLevel = 0;
  bool isRepetable = false;
  TimeSpan repetTimeSpan;
};

struct RegisterNotificationData {
  ::LocalNotificationData LocalNotificationData;
  DateTime FireTime;
};
