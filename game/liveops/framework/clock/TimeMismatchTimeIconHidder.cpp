#include "game/liveops/framework/clock/TimeMismatchTimeIconHidder.h"

#include "engine/objects/Description.h"
#include "engine/objects/GameObject.h"
#include "game/liveops/framework/clock/TimeCheck.h"

REGISTER(TimeMismatchTimeIconHidder);

void TimeMismatchTimeIconHidder::AddIcon(GameObject& icon) { IconsToOnOffWhenMistmatch.push_back({&icon}); }

void TimeMismatchTimeIconHidder::ChangeIconState() {
  std::erase_if(IconsToOnOffWhenMistmatch, [](const IconStatusData& entry) { return !entry.Icon; });
  const bool isMismatch = TimeCheck::IsTimeMismatchFound();
  for (IconStatusData& entry : IconsToOnOffWhenMistmatch) {
    if (isMismatch && entry.Icon->IsActiveInTree()) entry.IsEventIsUnlockedAndActive = true;
    if (entry.IsEventIsUnlockedAndActive) entry.Icon->SetActive(!isMismatch);
  }
}

void TimeMismatchTimeIconHidder::OnCreated() {
  if (Instance) return Remove();
  Instance = this;
}

void TimeMismatchTimeIconHidder::OnPause(bool paused) {
  if (!paused) ChangeIconState();
}
