#pragma once

#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"
#include "engine/objects/Event.h"

// Tells whether the device is connected to a network. It sends nothing, so a network without internet access counts as
// connected.
class InternetChecker final : public Component {
 public:
  // The instance that was created first.
  static inline Ref<InternetChecker> Instance;
  // Raised to show the popup that the network is missing (true), or to hide it (false).
  static inline Event<bool> OnPopupWanted;
  static void Describe(Description<InternetChecker>& type);

  // These two also work without an instance. In the development build, the first returns true unless the instance's
  // `TestNotOff` is set.
  static bool IsConnectedtoInternet();
  static bool IsInternetOff();
  // Always calls back with false, because the game treats no connection as slow.
  static void IsInternetSlow(const Callback<bool>& callback) { callback(false); }

  void OnCreated() override;

  void ShowNoInternetPopup() { OnPopupWanted.Raise(true); }
  void HideNoInternetPopup() { OnPopupWanted.Raise(false); }
  // Logs how long `host` takes to answer. Never calls `callback`.
  Routine CheckPing(Callback<bool> callback = {});

  // If this is true, the development build behaves as if there were no network.
  bool TestNotOff = false;
  // The host for CheckPing. If the scene names none, it comes from content/settings/links.json.
  std::string host;
  // If the host takes longer to answer, CheckPing logs that the network is slow. In milliseconds.
  int slowPingThreshold = 200;
};
