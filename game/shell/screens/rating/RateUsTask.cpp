/*
 * Shows or hides the rating entry each time it is enabled, keeps it last among its siblings, and
 * opens RateUs through the popup manager.
 */
#include "game/shell/screens/rating/RateUsTask.h"

#include "engine/objects/Description.h"
#include "engine/objects/GameObject.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/SPrefs.h"
#include "game/shell/popups/PopupManager.h"
#include "game/shell/screens/device/InstanceStore.h"
#include "game/shell/screens/rating/AppRating.h"
#include "game/shell/screens/rating/RateUs.h"

REGISTER(RateUsTask);

void RateUsTask::Describe(Description<RateUsTask>& type) {
  type.Field("TargetObject", &RateUsTask::TargetObject)
      .Field("RateUsUnlockLevel", &RateUsTask::RateUsUnlockLevel)
      .Call("OpenRateUsPopup", &RateUsTask::OpenRateUsPopup);
}

void RateUsTask::TurnOnOffObject() {
  // The unlock level itself is still hidden: with a value of 8, the entry first appears at level
  // 9.
  if (SPrefs::GetBool(AppRating::InAppRatingIsDone) || float(SPrefs::GetInt(DBKeys::Level)) <= RateUsUnlockLevel) {
    Object().SetActive(false);
  } else {
    TargetObject->SetActive(true);
  }
  MoveToEnd();
}

void RateUsTask::OpenRateUsPopup() {
  InstanceStore::Instance->_popupManger->Show<RateUs>({.IsHidePreviousPopup = true});
}

void RateUsTask::MoveToEnd() {
  // Sibling positions start at 0, so among five children the last is 4. Without a parent nothing
  // moves.
  if (const GameObject* const list = Object().Parent()) Object().SetSibling(int(list->Children().size()) - 1);
}
