/*
 * Decides which claim marks of a button group are visible, and remembers presses so that a pressed
 * mark stays hidden until its object is enabled again.
 */
#include "game/liveops/badges/ClaimMark.h"

#include "engine/objects/GameObject.h"
#include "engine/ui/Control.h"
#include "engine/ui/Group.h"

REGISTER(ClaimMark);

ClaimMark* ClaimMark::On(const GameObject& button) { return button.GetFirstBelow<ClaimMark>(); }

ClaimMark* ClaimMark::ShowFirst(const std::vector<GameObject*>& buttons, bool showsAll) {
  ClaimMark* first = nullptr;
  for (const GameObject* const button : buttons) {
    for (ClaimMark* const mark : button->GetBelow<ClaimMark>()) {
      // Runs before `first` is set, so the first due mark still shows. For pressed, due, due, the
      // alphas are 0, 1, 0.
      mark->SetInSight(mark->IsDue() && (!first || showsAll));
      if (!first && mark->IsDue()) first = mark;
    }
  }
  return first;
}

// Listens to the clicks on all buttons, because EventUIButton clears the listeners of its own button.
void ClaimMark::OnCreated() {
  Control::OnAnyClick.Add(this, [this](const Control& control) {
    if (&control == Object().GetAbove<Control>()) wasPressed = true;
  });
}

// Changes only the alpha, because switching the object off and on would run OnEnabled and forget
// the press.
void ClaimMark::SetInSight(bool shown) { Object().GetOrAdd<Group>().SetAlpha(shown ? 1 : 0); }
