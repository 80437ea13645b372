#pragma once

#include <string>

#include "engine/motion/Tween.h"
#include "engine/objects/Component.h"
#include "game/liveops/eventdata/EventKinds.h"

class StoreButton;

// The lower part of a card: its button, its lock, and the tick that shows that the card was taken.
class SaleOfferCardButton final : public Component {
 public:
  static void Describe(Description<SaleOfferCardButton>& type);

  void SetUpButton(SaleOfferCardType type, const std::string& product, bool isLocked);
  // Forbids a purchase by laying a cover over the button, which catches the taps. The button itself stays on and shows
  // its price.
  void AllowPurchase(bool allowed) { cover->SetActive(!allowed); }
  // Shows how the lock opens and falls off.
  Tween SetUnlockedView();
  Tween PlayTickMarkAnim();

 private:
  void PurchaseSucces();
  void ShowPurchaseFailedToast();
  void AnimateAdIcon();

  Ref<GameObject> buttons;
  Ref<GameObject> freeButton;
  // The button of a free card that is still locked.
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
