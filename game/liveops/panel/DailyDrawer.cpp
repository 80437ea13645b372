/*
 * On late update, collects the usable buttons of the grid, lets ClaimMark::ShowFirst pick one, and
 * carries the result over to the opener: whether it is visible, its mark and its picture. Only the
 * usual picture is kept between updates.
 */
#include "game/liveops/panel/DailyDrawer.h"

#include "engine/objects/Description.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Control.h"
#include "engine/ui/Group.h"
#include "engine/ui/Image.h"
#include "game/liveops/badges/ClaimMark.h"
#include "game/liveops/panel/DockButton.h"

REGISTER(DailyDrawer);

void DailyDrawer::Describe(Description<DailyDrawer>& type) {
  type.Base<Drawer>()
      .Field("grid", &DailyDrawer::grid)
      .Field("emblem", &DailyDrawer::emblem)
      .Field("mark", &DailyDrawer::mark);
}

// Has to run before the first OnLateUpdate, which overwrites the emblem's sprite.
void DailyDrawer::OnCreated() { usualEmblem = emblem->GetSprite(); }

std::vector<GameObject*> DailyDrawer::Buttons() const {
  std::vector<GameObject*> buttons;
  for (const auto& child : grid->ChildList()) {
    if (child->IsActive() && child->Get<Control>()) buttons.push_back(child.get());
  }
  return buttons;
}

void DailyDrawer::OnLateUpdate() {
  const std::vector<GameObject*> buttons = Buttons();
  Opener().SetActive(!buttons.empty());
  const ClaimMark* const first = ClaimMark::ShowFirst(buttons, IsOpen());
  // ExclamationByGroup activates the mark for events only. A new letter in the inbox is no event, so activate the mark
  // here too.
  if (first) mark->SetActive(true);
  // The mark is hidden by its alpha, so it stays hidden even when ExclamationByGroup has activated
  // it.
  mark->GetOrAdd<Group>().SetAlpha(first && !IsOpen() ? 1 : 0);
  const auto* const wanted = first ? first->Object().GetAbove<DockButton>() : nullptr;
  // The usual picture comes back when nothing is first, when the mark isn't inside a DockButton,
  // or when that button has no figure.
  emblem->SetSprite(wanted && wanted->Figure() ? wanted->Figure() : usualEmblem);
}
