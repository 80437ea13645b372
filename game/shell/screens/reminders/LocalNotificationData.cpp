/*
 * Lists the fields of channels and reminders under the names by which LocalNotificationManager's
 * two lists are described. RegisterNotificationData has no such list, because the manager builds
 * it in code for each scheduling.
 */
#include "game/shell/screens/reminders/LocalNotificationData.h"

#include "engine/objects/Description.h"

void NotificationChannelData::Describe(Description<NotificationChannelData>& type) {
  type.Field("channelID", &NotificationChannelData::channelID)
      .Field("channelName", &NotificationChannelData::channelName)
      .Field("channelImportance", &NotificationChannelData::channelImportance)
      .Field("channelDescription", &NotificationChannelData::channelDescription);
}

// For a repeating reminder, CreateAndAssignNotificationForFuture replaces `repetTimeSpan` with
// `DaysAfterTrigger` in days. A value of 15 there means a first showing after 15 days and a repeat
// every 15.
void LocalNotificationData::Describe(Description<LocalNotificationData>& type) {
  type.Field("channelID", &LocalNotificationData::channelID)
      .Field("localNotificationId", &LocalNotificationData::localNotificationId)
      .Field("notificationTitle", &LocalNotificationData::notificationTitle)
      .Field("notificationText", &LocalNotificationData::notificationText)
      .Field("smallIcon", &LocalNotificationData::smallIcon)
      .Field("largeIcon", &LocalNotificationData::largeIcon)
      .Field("DaysAfterTrigger", &LocalNotificationData::DaysAfterTrigger)
      .Field("fromLevel", &LocalNotificationData::fromLevel)
      .Field("isRepetable", &LocalNotificationData::isRepetable)
      .Field("repetTimeSpan", &LocalNotificationData::repetTimeSpan);
}
