#include "game/liveops/common/EventSidePanel.h"

#include "engine/objects/GameObject.h"
#include "engine/ui/Rect.h"
#include "engine/ui/Terms.h"
#include "engine/ui/Text.h"
#include "game/shell/popups/GamePopup.h"

void EventSidePanel::Describe(Description<EventSidePanel>& type) {
  type.Field("Panel", &EventSidePanel::Panel)
      .Field("ownPlace", &EventSidePanel::ownPlace)
      .Field("ownPoints", &EventSidePanel::ownPoints);
}

void EventSidePanel::SetMyPopup(GamePopup* basePopup) {
  myPopup = basePopup;
  Init();
}

void EventSidePanel::ShowStanding(int place, std::string points) {
  constexpr const char* kFirstPlaces[] = {"contest.1st", "contest.2nd", "contest.3rd"};
  if (place < 1) {
    ownPlace->SetText("");
  } else if (place <= std::ssize(kFirstPlaces)) {
    ownPlace->SetTerm(kFirstPlaces[place - 1]);
  } else {
    ownPlace->SetTerm("contest.nth", place);
  }
  ownPoints->SetText(std::move(points));
}

void EventSidePanel::SlideIn() {
  Panel->Object().SetActive(true);
  Place(0);
  SlideTo(1);
}

void EventSidePanel::SlideTo(float share) {
  constexpr float kSlideSeconds = 0.4f;
  slide.Kill();
  slide = Tween::Value(this, shareInSight, share, kSlideSeconds, [this](float now) { Place(now); })
              .SetEase(Ease::Linear)
              .SetUnscaled();
}

void EventSidePanel::Place(float share) {
  // Far enough for the widest phone.
  constexpr float kWayOut = 760;
  shareInSight = share;
  Panel->SetAnchoredPosition({kWayOut * (1 - share), 0});
}
