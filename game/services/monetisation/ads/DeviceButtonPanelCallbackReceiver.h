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

// Tells its listeners when the player presses the device's home button.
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

// While this component is enabled, it reports the home button to DeviceButtonPanelCallbackReceiver. On the desktop,
// that is the F1 key.
class HomeWatcher final : public Component {
 public:
  void startWatch() { SetEnabled(true); }
  void stopWatch() { SetEnabled(false); }

  void OnUpdate() override;
};
