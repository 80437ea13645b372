#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/objects/Enum.h"
#include "engine/objects/Event.h"
#include "engine/time/DateTime.h"

template <class T>
class Description;

struct Notification {
  static constexpr int kNewId = -1;
  static void Describe(Description<Notification>& type);

  // A scheduled notification of the same id is replaced.
  int id = kNewId;
  std::string title;
  std::string text;
  // UTC, unless it is marked as local.
  DateTime time;
  // Zero: once.
  TimeSpan repeat;
  std::string channel;
  std::string smallIcon;
  std::string largeIcon;
  // Comes back with OpenedBy.
  std::string data;
  bool showsInForeground = false;
};

struct NotificationChannel {
  NAMED_ENUM_IN_CLASS(Importance, None, Low, Default, High);

  std::string id;
  std::string name;
  std::string description;
  Importance importance = Importance::Default;
};

// Reminders that the device shows at their time, also when the game does not run. They need Permission::Notifications.
class Notifications {
 public:
  static Notifications& Current();
  virtual ~Notifications() = default;

  virtual void AddChannel(const NotificationChannel& channel) = 0;
  // Cancels its notifications too.
  virtual void RemoveChannel(std::string_view id) = 0;

  // Gives the notification's id.
  virtual int Schedule(Notification notification) = 0;
  virtual void Cancel(int id) = 0;
  virtual void CancelAll() = 0;
  // The earliest first.
  virtual std::vector<Notification> Scheduled() const = 0;

  // The one that the player pressed to start the game, or last pressed while it ran.
  virtual std::optional<Notification> OpenedBy() const = 0;
  Event<const Notification&> OnOpened;
};
