#pragma once

#include <vector>

#include "engine/motion/Tween.h"
#include "engine/objects/Component.h"
#include "engine/time/DateTime.h"

class GameObject;
class PopupManager;
class Text;

// The VIP button on the main screen. Shows how long the player's pass still runs, or the button's name if there is no
// pass. A press pays the day's rewards, or opens the offer if they are paid.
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
