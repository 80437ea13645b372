#pragma once

#include <vector>

#include "engine/motion/Tween.h"
#include "engine/objects/Component.h"
#include "engine/time/DateTime.h"

class GameObject;
class PopupManager;
class Text;

// The main screen's VIP button: with its name, or the time left of a pass that runs. It opens the offer, or hands out
// the day's rewards.
class VIPOfferHomeButtonUI final : public Component {
 public:
  static inline Ref<VIPOfferHomeButtonUI> Instance;

  static void Describe(Description<VIPOfferHomeButtonUI>& type);
  static DateTime GetCurrentTime();

  void SetTimerText();
  void OnButtonClick_VIPOffer();
  void _OnButtonClick_VIPOffer();

  void OnEnabled() override;

  std::vector<Ref<Text>> TimerTextAr;

 private:
  void OnStateChanged();
  void Tick();

  Ref<GameObject> Button;
  Ref<GameObject> TimerParent;
  Ref<GameObject> CaptionParent;
  Ref<PopupManager> popupManager;
  Tween countdown;
};
