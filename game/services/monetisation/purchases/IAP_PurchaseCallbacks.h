#pragma once

#include <string>
#include <vector>

#include "engine/objects/Component.h"
#include "engine/run/Device.h"

class PopupManager;
class StoreButton;

// The store buttons of one offer, and the popups around its purchase. One button may stand in both lists.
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
