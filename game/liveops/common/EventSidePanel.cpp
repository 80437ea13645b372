/*
 * Slides a panel sideways by a single number, the share of it that is in sight: 0 is out, 1 is
 * fully in. SlideIn and SlideOut start a tween through SlideTo, and each step goes through Place,
 * which keeps the stored share and the position in agreement.
 */
#include "game/liveops/common/EventSidePanel.h"

#include "engine/objects/GameObject.h"
#include "engine/ui/Rect.h"
#include "game/shell/popups/GamePopup.h"

void EventSidePanel::Describe(Description<EventSidePanel>& type) { type.Field("Panel", &EventSidePanel::Panel); }

void EventSidePanel::SetMyPopup(GamePopup* basePopup) {
  // Set before Init runs, so that Init can already use the popup.
  myPopup = basePopup;
  Init();
}

void EventSidePanel::ShowInstead(GameObject& shown, GameObject& hidden) {
  hidden.SetActive(false);
  shown.SetActive(true);
  Object().Get<Rect>()->SetHeight(shown.Get<Rect>()->Height());
}

void EventSidePanel::SlideIn() {
  Panel->Object().SetActive(true);
  // Without this the tween would start from the present share, and a panel already in sight would
  // not slide in.
  Place(0);
  SlideTo(1);
}

void EventSidePanel::SlideTo(float share) {
  constexpr float kSlideSeconds = 0.4f;
  // Two tweens at once would both write the position. The new one starts from shareInSight, so a
  // panel that turns around halfway doesn't jump.
  slide.Kill();
  slide = Tween::Value(this, shareInSight, share, kSlideSeconds, [this](float now) { Place(now); })
              .SetEase(Ease::Linear)
              .SetUnscaled();
}

void EventSidePanel::Place(float share) {
  // How far the panel moves to the right to be out of sight, even on the widest phone.
  constexpr float kWayOut = 760;
  shareInSight = share;
  // A share of 0.25 puts the panel 760 * 0.75 = 570 to the right.
  Panel->SetAnchoredPosition({kWayOut * (1 - share), 0});
}
