/*
 * Plays the part of a phone's notification service, with a schedule that is kept in a file.
 * DeliverDue takes due notifications out of the schedule and hands them to Deliver, which may show
 * them at once in the foreground, or else collects them in `missed` for ShowMissed. A timer runs
 * both every second. DeliverDue looks only at the first entry to see whether something is due, so
 * a change to the schedule must end with Save, which also sorts it.
 */
#include "engine/device/DesktopNotifications.h"

#include "engine/device/DeviceScreen.h"
#include "engine/device/Permissions.h"
#include "engine/device/StandIns.h"
#include "engine/files/UserFiles.h"
#include "engine/json/Json.h"
#include "engine/motion/Tween.h"
#include "engine/objects/Strings.h"
#include "engine/run/App.h"
#include "engine/time/Clock.h"

namespace {

constexpr char kFile[] = "device/notifications.json";
constexpr float kLookSeconds = 1;
// The first id for notifications that are scheduled without one. Games choose smaller ids themselves.
constexpr int kFirstNewId = 1'000'000;

}  // namespace

void Notification::Describe(Description<Notification>& type) {
  type.Field("id", &Notification::id).Field("title", &Notification::title).Field("text", &Notification::text);
  type.Field("time", &Notification::time).Field("repeat", &Notification::repeat);
  type.Field("channel", &Notification::channel).Field("data", &Notification::data);
  type.Field("smallIcon", &Notification::smallIcon).Field("largeIcon", &Notification::largeIcon);
  type.Field("showsInForeground", &Notification::showsInForeground);
}

DesktopNotifications::DesktopNotifications(std::optional<int> openedById) {
  StandIns::Load(kFile, scheduled);
  // The opening notification is looked up before DeliverDue, which removes it from the schedule if
  // it is due and doesn't repeat.
  for (const Notification& notification : scheduled) {
    if (notification.id == openedById) openedBy = notification;
  }
  DeliverDue(false);
  // A player who came through a notification isn't shown the others that were missed.
  if (openedBy) missed.clear();
  Tween::Every(this, kLookSeconds, [this] {
    ShowMissed();
    DeliverDue(true);
  });
  App::OnPause.Add(this, [this] { DeliverDue(false); });
}

void DesktopNotifications::AddChannel(const NotificationChannel& channel) {
  StandIns::Record("Notifications.AddChannel", channel.id);
}

void DesktopNotifications::RemoveChannel(std::string_view id) {
  StandIns::Record("Notifications.RemoveChannel", id);
  if (std::erase_if(scheduled, [&](const Notification& one) { return one.channel == id; })) Save();
}

int DesktopNotifications::Schedule(Notification notification) {
  if (notification.id == Notification::kNewId) {
    notification.id = kFirstNewId;
    // The new id is one above the highest: ids 5 and 1000003 give 1000004, while 5 alone gives
    // 1000000.
    for (const Notification& other : scheduled) notification.id = std::max(notification.id, other.id + 1);
  }
  // DeliverDue compares with the UTC clock, so local times are converted before they are stored.
  if (notification.time.GetKind() == DateTime::Kind::Local) notification.time = notification.time.ToUtc();
  StandIns::Record("Notifications.Schedule",
                   Concat(notification.id, " ", notification.time.ToText(), " ", notification.title));
  // Scheduling an id again replaces the earlier notification.
  std::erase_if(scheduled, [&](const Notification& other) { return other.id == notification.id; });
  scheduled.push_back(notification);
  Save();
  return notification.id;
}

void DesktopNotifications::Cancel(int id) {
  StandIns::Record("Notifications.Cancel", Concat(id));
  if (std::erase_if(scheduled, [=](const Notification& one) { return one.id == id; })) Save();
}

void DesktopNotifications::CancelAll() {
  StandIns::Record("Notifications.CancelAll");
  if (!std::exchange(scheduled, {}).empty()) Save();
}

void DesktopNotifications::DeliverDue(bool inForeground) {
  const DateTime now = Clock::Utc();
  if (scheduled.empty() || scheduled.front().time > now) return;
  for (Notification& notification : std::exchange(scheduled, {})) {
    if (notification.time <= now) {
      Deliver(notification, inForeground);
      if (notification.repeat <= TimeSpan::Zero()) continue;
      // Skips missed repeats but keeps the rhythm: if it was due at 12:00 and repeats every 10
      // minutes, at 12:25 it moves to 12:25 - 5 + 10 = 12:30. The result lies after now, even for
      // a notification that is due exactly now.
      notification.time = now - (now - notification.time) % notification.repeat + notification.repeat;
    }
    scheduled.push_back(std::move(notification));
  }
  Save();
}

void DesktopNotifications::Deliver(const Notification& notification, bool inForeground) {
  // Without the permission a notification is dropped silently, but DeliverDue still removes or
  // repeats it.
  if (!Permissions::Current().Has(Permission::Notifications)) return;
  StandIns::Record("Notifications.Deliver", Concat(notification.id, " ", notification.title));
  if (inForeground) {
    if (notification.showsInForeground) Show(notification);
    return;
  }
  // After a long absence several may say the same. Show only the last of them.
  std::erase_if(missed, [&](const Notification& earlier) {
    return earlier.title == notification.title && earlier.text == notification.text;
  });
  missed.push_back(notification);
}

void DesktopNotifications::Show(const Notification& notification) {
  // The toast can be clicked after the notification has left the schedule, so the callback holds a
  // copy. openedBy is set first, so that handlers of OnOpened find it in OpenedBy().
  const auto open = [this, notification] {
    openedBy = notification;
    OnOpened.Raise(notification);
  };
  DeviceScreen::Toast(notification.title, notification.text, "icon/bell", {this, open});
}

// Shows what came while the game was away. A phone lists such notifications, but a desktop doesn't.
void DesktopNotifications::ShowMissed() {
  for (const Notification& notification : std::exchange(missed, {})) Show(notification);
}

void DesktopNotifications::Save() {
  // The id settles the order of equal times.
  std::ranges::sort(scheduled, {}, [](const Notification& one) { return std::pair(one.time.Ticks(), one.id); });
  UserFiles::Write(kFile, Json::Write(scheduled, Json::Indented));
}
