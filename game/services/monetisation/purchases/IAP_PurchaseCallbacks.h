#pragma once

#include <string>
#include <vector>

#include "engine/objects/Component.h"
#include "engine/run/Device.h"

class PopupManager;
class StoreButton;

// Shows the loader while the player buys an offer, and a notice if that fails. Also enables the offer's store buttons
// for this device's platform. A button may be in both lists.
class IAP_PurchaseCallbacks final : public Component {
 public:
  using Buttons = std::vector<Ref<StoreButton>>;

  static void Describe(Description<IAP_PurchaseCallbacks>& type);

  void SetIAPBtns(Platform platform);
  void ShowLoading();
  void HideLoading();
  void PurchaseFail();
  void CheckInternet();
  const Buttons& GetAndroidIAPButtons() const { return Android_IAPs; }
  const Buttons& GetiPhoneIAPButtons() const { return IOS_IAPs; }
  void FirebaseClickEvent(const std::string& /*name*/) {}
  void FirebasePurchaseSuccessEvent() {}

  void OnEnabled() override;
  void OnStart() override;
  void OnDestroyed() override;

 private:
  static constexpr float kSwitchDelay = 0.2f;

  Buttons Android_IAPs;
  Buttons IOS_IAPs;
  Ref<PopupManager> _PopupManager;
  bool awaitsAnswer = false;
};
