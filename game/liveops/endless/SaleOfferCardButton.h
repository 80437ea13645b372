#pragma once

#include <string>

#include "engine/motion/Tween.h"
#include "engine/objects/Component.h"
#include "game/liveops/eventdata/EventKinds.h"

class StoreButton;

// The foot of a card: one of its buttons, the lock, and the tick of a card that has been taken.
class SaleOfferCardButton final : public Component {
 public:
  static void Describe(Description<SaleOfferCardButton>& type);

  void SetUpButton(SaleOfferCardType type, const std::string& product, bool isLocked);
  // While it is not allowed a cover takes the taps, so the store's button can go on showing its price.
  void AllowPurchase(bool allowed) { cover->SetActive(!allowed); }
  // The lock opens and falls.
  Tween SetUnlockedView();
  Tween PlayTickMarkAnim();

 private:
  void PurchaseSucces();
  void ShowPurchaseFailedToast();
  void AnimateAdIcon();

  Ref<GameObject> buttons;
  Ref<GameObject> freeButton;
  // A free card's, while it is locked.
  Ref<GameObject> waitingButton;
  Ref<GameObject> adButton;
  Ref<GameObject> AdIconImage;
  Ref<GameObject> glowImage;
  Ref<StoreButton> myInAppButton;
  Ref<GameObject> cover;
  Ref<GameObject> lockImage;
  Ref<GameObject> shackle;
  Ref<GameObject> rightTickImage;
};
