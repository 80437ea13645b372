#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/motion/Tween.h"
#include "engine/objects/Component.h"
#include "engine/time/DateTime.h"
#include "engine/time/TimeSpan.h"

class GameObject;
class PopupManager;
class Text;

// The main screen's VIP button: a caption or the time left. It opens the offer, or hands out the day's rewards.
class VIPOfferHomeButtonUI final : public Component {
 public:
  static inline Ref<VIPOfferHomeButtonUI> Instance;

  static void Describe(Description<VIPOfferHomeButtonUI>& type);
  static DateTime GetCurrentTime();
  // "02d 03h", "03h 10m", "59m 05s"; none in the last minute.
  static std::optional<std::string> CountdownText(TimeSpan left);

  void SetTimerText();
  void OnButtonClick_VIPOffer();
  void _OnButtonClick_VIPOffer();

  void OnEnabled() override;
  void OnDisabled() override;

  std::vector<Ref<Text>> TimerTextAr;

 private:
  void OnStateChanged();
  void Tick();
  void Write(std::string_view text);

  Ref<GameObject> Button;
  Ref<GameObject> TimerParent;
  Ref<GameObject> CaptionParent;
  Ref<PopupManager> popupManager;
  std::string timeText;
  Tween countdown;
};
