/*
 * Switches one shared icon according to the claim states that ExclamationIconManager holds for a
 * group of events. It listens to the manager's signals while enabled and works the whole group out
 * anew each time.
 */
#include "game/liveops/badges/ExclamationByGroup.h"

#include <algorithm>

#include "engine/objects/GameObject.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/MyDB.h"
#include "game/liveops/badges/ExclamationIconManager.h"

REGISTER(ExclamationByGroup);

void ExclamationByGroup::Describe(Description<ExclamationByGroup>& type) {
  using Self = ExclamationByGroup;
  type.Field("UnlockLevel", &Self::UnlockLevel)
      .Field("exclamationMarkIcon", &Self::exclamationMarkIcon)
      .Field("eventGroup", &Self::eventGroup)
      .Field("OnEnableUpdateView", &Self::OnEnableUpdateView);
}

void ExclamationByGroup::OnEnabled() {
  ExclamationIconManager::onCheckAllEventRaised.AddWhileEnabled(this, &ExclamationByGroup::SetUI);
  ExclamationIconManager::RecheckEventRaised.AddWhileEnabled(this, &ExclamationByGroup::UpdateView);
  if (OnEnableUpdateView) SetUI();
}

void ExclamationByGroup::SetUI() {
  if (!ExclamationIconManager::instance || !exclamationMarkIcon) return;
  // Stops at the first event with a claim. An empty group has none, so its icon is hidden.
  const bool hasClaim = std::ranges::any_of(eventGroup, [](AllEvents event) {
    return ExclamationIconManager::instance->GetEventStatusFromLookup(event).first;
  });
  // The level limit is inclusive: with UnlockLevel 10, the icon stays hidden at level 9 and can
  // show at 10.
  exclamationMarkIcon->SetActive(hasClaim && MyDB::GetIntData(DBKeys::Level) >= UnlockLevel);
}
