#pragma once

#include <string>
#include <vector>

#include "engine/objects/Component.h"
#include "game/services/monetisation/purchases/InAppItemId.h"

class Button;
class StoreButton;
struct Purchase;

// Sits beside a StoreButton and reports its clicks, purchases and failures to analytics. Begins half a second after its
// start.
class IapAnalyticEvents final : public Component {
 public:
  static void Describe(Description<IapAnalyticEvents>& type);
  // Reports a completed purchase. The PurchaseDesk calls this if the button that sold the product is gone.
  static void Report(const Purchase& product, InAppItemId item);

  void InAppClicked();
  void BuySuccessIAP(const Purchase& product) { Report(product, inAppItemId); }
  void FailedPurchaseIAP();

  void OnStart() override;

  InAppItemId inAppItemId = InAppItemId::None;

 private:
  static constexpr float kAttachDelay = 0.5f;

  void Attach();
  static void SendDaysEvent(const std::string& product, const char* step);

  InAppCartType cartType = InAppCartType::None;
  InAppItemType inAppItemType = InAppItemType::Consumable;
  std::vector<Ref<StoreButton>> AllButtons;
  Ref<StoreButton> iapButton;
  Ref<Button> button;
  bool Valid = false;
  bool IsClickEventSet = false;
};
