#pragma once

#include "engine/device/Notifications.h"

// Keeps its schedule in the data folder. Notifications that fell due while the game was away are shown as toasts when
// the player returns. Those that fall due during the game are shown only if `showsInForeground` is set.
class DesktopNotifications final : public Notifications, public Tracked {
 public:
  explicit DesktopNotifications(std::optional<int> openedById);

  void AddChannel(const NotificationChannel& channel) override;
  void RemoveChannel(std::string_view id) override;
  int Schedule(Notification notification) override;
  void Cancel(int id) override;
  void CancelAll() override;
  std::vector<Notification> Scheduled() const override { return scheduled; }
  std::optional<Notification> OpenedBy() const override { return openedBy; }

 private:
  void DeliverDue(bool inForeground);
  void Deliver(const Notification& notification, bool inForeground);
  void Show(const Notification& notification);
  void ShowMissed();
  void Save();

  std::vector<Notification> scheduled;
  std::optional<Notification> openedBy;
  // Notifications that came while the game was away and haven't been shown yet. All have different texts.
  std::vector<Notification> missed;
};
