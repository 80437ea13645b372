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

  // Scheduling a notification replaces an earlier one with the same id. With kNewId, the notification gets an unused
  // id.
  int id = kNewId;
  std::string title;
  std::string text;
  // In UTC, unless it is marked as local time.
  DateTime time;
  // Zero means that the notification is shown only once.
  TimeSpan repeat;
  std::string channel;
  std::string smallIcon;
  std::string largeIcon;
  // A text for the game itself, which gets it back from OpenedBy.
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

// Reminders that the device shows at their time, even if the game isn't running. They need Permission::Notifications.
class Notifications {
 public:
  static Notifications& Current();
  virtual ~Notifications() = default;

  virtual void AddChannel(const NotificationChannel& channel) = 0;
  // Also cancels the channel's notifications.
  virtual void RemoveChannel(std::string_view id) = 0;

  // Returns the notification's id.
  virtual int Schedule(Notification notification) = 0;
  virtual void Cancel(int id) = 0;
  virtual void CancelAll() = 0;
  // Sorted by time, with the earliest first.
  virtual std::vector<Notification> Scheduled() const = 0;

  // Returns the notification that the player has pressed last, either to start the game or while it ran. Nullopt if
  // there was none.
  virtual std::optional<Notification> OpenedBy() const = 0;
  Event<const Notification&> OnOpened;
};
