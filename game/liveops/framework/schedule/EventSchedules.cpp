#include "game/liveops/framework/schedule/EventSchedules.h"

#include "engine/objects/Description.h"
#include "engine/objects/Scenes.h"
#include "game/core/app/SceneNames.h"
#include "game/core/store/SPrefs.h"
#include "game/liveops/framework/register/LiveEvents.h"
#include "game/liveops/framework/schedule/CheckEventActivateDeActivate.h"

REGISTER(EventSchedules);

namespace {

void Forget(const LiveEvent& event) {
  if (event.schedule) CheckEventActivateDeActivate::DeleteEventKeys(event.schedule, true);
  for (const char* const key : event.keys) SPrefs::DeleteKey(key);
}

}  // namespace

bool EventSchedules::CheckEvent_LastupdateTime(std::string_view eventKeyName, int64_t time) const {
  return CheckEventActivateDeActivate::CheckEvent_LastupdateTime(eventKeyName, time);
}

int EventSchedules::GetEventInterval(std::string_view eventKeyName) const {
  return CheckEventActivateDeActivate::GetEventInterval(eventKeyName);
}

void EventSchedules::EndAccount() {
  for (const LiveEvent& event : LiveEvents::All()) Forget(event);
}

void EventSchedules::EndMembership() {
  for (const LiveEvent& event : LiveEvents::All()) {
    if (event.isOfTeam) Forget(event);
  }
}

void EventSchedules::OnCreated() {
  Provide(this);
  // The timers of the scene start after this.
  Scenes::OnLoaded.Add(this, [](const std::string& scene) {
    if (scene == SceneNames::kMain) CheckEventActivateDeActivate::BeginSceneLoad();
  });
}
