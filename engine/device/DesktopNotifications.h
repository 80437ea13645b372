#pragma once

#include "engine/device/Notifications.h"

// Keeps its schedule in the data folder. What fell due while the game was away shows as toasts at its
// return, and what falls due in front if it wants to.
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
  // Delivered while the game was away, and not shown yet.
  std::vector<Notification> missed;
};
