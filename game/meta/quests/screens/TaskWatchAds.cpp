/*
 * Shows or hides the coin ad row by switching its parent object and the Group on it together.
 */
#include "game/meta/quests/screens/TaskWatchAds.h"

#include "engine/objects/GameObject.h"
#include "engine/ui/Group.h"

REGISTER(TaskWatchAds);

void TaskWatchAds::Describe(Description<TaskWatchAds>& type) {
  type.Base<TaskAdRow>().Field("WatchAdParent", &TaskWatchAds::WatchAdParent);
}

void TaskWatchAds::SetShown(bool shown) {
  WatchAdParent->Object().SetActive(shown);
  WatchAdParent->SetShown(shown);
}
