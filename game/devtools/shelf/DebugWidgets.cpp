/*
 * Shows and collects the disabled boosters of a level through a group of toggles, where on means
 * enabled. The area's OnStart indexes the toggles by booster, and SetValues and GetValues depend
 * on that index, so they need to run after it.
 */
#include "game/devtools/shelf/DebugWidgets.h"

#include "engine/objects/GameObject.h"
#include "engine/ui/Toggle.h"
#include "game/core/items/Match3BoosterType.h"

REGISTER(Match3DisabledBoosterToggle);
REGISTER(Match3DisabledBoosterArea);
REGISTER(DebugBlockIndex);

void Match3DisabledBoosterToggle::Describe(Description<Match3DisabledBoosterToggle>& type) {
  type.Field("Toggle", &Match3DisabledBoosterToggle::Toggle)
      .Field("BoosterType", &Match3DisabledBoosterToggle::BoosterType);
}

void Match3DisabledBoosterToggle::OnCreated() {
  // A toggle set by the author wins over the one on the same object.
  if (!Toggle) Toggle = Object().Get<::Toggle>();
}

void Match3DisabledBoosterToggle::SetValue(bool value) { Toggle->SetOn(value); }

bool Match3DisabledBoosterToggle::GetValue() const { return Toggle->IsOn(); }

void Match3DisabledBoosterArea::Describe(Description<Match3DisabledBoosterArea>& type) {
  type.Field("Toggles", &Match3DisabledBoosterArea::Toggles);
}

void Match3DisabledBoosterArea::OnStart() {
  for (const Ref<Match3DisabledBoosterToggle>& toggle : Toggles) {
    const Match3BoosterType kind = toggle->GetBoosterType();
    // The index holds one toggle for a booster, so GetValues would miss a second one.
    if (_valueDictionary.Find(kind)) throw std::logic_error("two toggles stand for " + EnumName(kind));
    _valueDictionary[kind] = toggle;
  }
}

void Match3DisabledBoosterArea::SetValues(const std::vector<Match3BoosterType>& values) {
  // Switching all on first clears the previous level's choice. Boosters without a toggle are then
  // ignored, and repeated ones change nothing more.
  for (const Ref<Match3DisabledBoosterToggle>& toggle : Toggles) toggle->SetValue(true);
  for (const Match3BoosterType kind : values) {
    if (const auto* const toggle = _valueDictionary.Find(kind)) (*toggle)->SetValue(false);
  }
}

std::vector<Match3BoosterType> Match3DisabledBoosterArea::GetValues() const {
  std::vector<Match3BoosterType> disabled;
  for (const auto& [kind, toggle] : _valueDictionary) {
    if (!toggle->GetValue()) disabled.push_back(kind);
  }
  return disabled;
}
