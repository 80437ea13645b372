#pragma once

#include <vector>

#include "engine/objects/Component.h"

class IHomeButtonClickListener {
 public:
  virtual ~IHomeButtonClickListener() = default;
  virtual void onHomePressed() = 0;
};

class IMenuButtonClickListener {
 public:
  virtual ~IMenuButtonClickListener() = default;
  virtual void onMenuPressed() = 0;
};

// Hands the presses of the device's home button to its listeners.
class DeviceButtonPanelCallbackReceiver {
 public:
  static void AddHomeButtonReceiver(Ref<IHomeButtonClickListener> listener);
  static void AddMenuButtonReceiver(Ref<IMenuButtonClickListener> listener);
  static void RemoveHomeButtonReceiver(Ref<IHomeButtonClickListener> listener);
  static void RemoveMenuButtonReceiver(Ref<IMenuButtonClickListener> listener);

  static void onHomePressed();
  static void onHomeLongPressed();

 private:
  static inline std::vector<Ref<IHomeButtonClickListener>> homeButtonClickListeners;
  static inline std::vector<Ref<IMenuButtonClickListener>> menuButtonClickListeners;
};

// Tells the receiver of the home button, which is F1 on the desktop, for as long as it is enabled.
class HomeWatcher final : public Component {
 public:
  void startWatch() { SetEnabled(true); }
  void stopWatch() { SetEnabled(false); }

  void OnUpdate() override;
};
