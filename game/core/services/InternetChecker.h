#pragma once

#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"
#include "engine/objects/Event.h"

// Whether the device reaches any network at all. Nothing is sent, so a network without a way out counts too.
class InternetChecker final : public Component {
 public:
  // The first one made.
  static inline Ref<InternetChecker> Instance;
  // The popup manager shows (true) or hides the popup.
  static inline Event<bool> OnPopupWanted;
  static void Describe(Description<InternetChecker>& type);

  // IsConnectedtoInternet and IsInternetOff answer also while there is no Instance. Inside the editor the first follows
  // TestNotOff.
  static bool IsConnectedtoInternet();
  static bool IsInternetOff();
  // The game never takes a connection for slow.
  static void IsInternetSlow(const Callback<bool>& callback) { callback(false); }

  void OnCreated() override;

  void ShowNoInternetPopup() { OnPopupWanted.Raise(true); }
  void HideNoInternetPopup() { OnPopupWanted.Raise(false); }
  // Logs how long `host` takes to answer. The callback hears nothing of it.
  Routine CheckPing(Callback<bool> callback = {});

  // True plays "no network".
  bool TestNotOff = false;
  // From content/settings/links.json unless a scene names another.
  std::string host;
  // In milliseconds.
  int slowPingThreshold = 200;
};
