/*
 * Stores neither a list nor an index: both are worked out from the tree and from the toggles' own
 * states whenever they are needed. Changes go through Toggle::Set, and `loud` is passed on to it.
 */
#include "engine/ui/ToggleGroup.h"

#include "engine/objects/GameObject.h"
#include "engine/ui/Toggle.h"

REGISTER(ToggleGroup);

void ToggleGroup::Describe(Description<ToggleGroup>& type) {
  type.Field("allowNone", &ToggleGroup::allowNone)
      .Field("change", &ToggleGroup::OnChanged)
      .Call("Choose", &ToggleGroup::Choose);
}

std::vector<Toggle*> ToggleGroup::Toggles() const {
  std::vector<Toggle*> toggles = Object().GetBelow<Toggle>(true);
  // Drops toggles that stand below this object but belong to a nested group or to none.
  std::erase_if(toggles, [this](const Toggle* toggle) { return toggle->GetGroup() != this; });
  return toggles;
}

Toggle* ToggleGroup::Chosen() const {
  const int index = Index();
  return index < 0 ? nullptr : Toggles()[index];
}

int ToggleGroup::Index() const {
  const std::vector<Toggle*> toggles = Toggles();
  const auto chosen = std::ranges::find_if(toggles, &Toggle::IsOn);
  return chosen == toggles.end() ? -1 : int(chosen - toggles.begin());
}

void ToggleGroup::OnStart() {
  if (!allowNone && Index() < 0) Choose(0);
}

void ToggleGroup::Set(int index, bool loud) {
  const std::vector<Toggle*> toggles = Toggles();
  if (index >= 0 && index < int(toggles.size())) return toggles[index]->Set(true, loud);
  // An index outside the list, such as -1, is a request for none, whatever `allowNone` says.
  if (Toggle* const chosen = Chosen()) chosen->Set(false, loud);
}
