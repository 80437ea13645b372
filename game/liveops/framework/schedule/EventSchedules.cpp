#include "game/liveops/framework/schedule/EventSchedules.h"

#include "engine/objects/Description.h"
#include "engine/objects/Scenes.h"
#include "game/core/app/SceneNames.h"
#include "game/core/helpers/GameUtilities.h"
#include "game/liveops/framework/bridge/BridgeSignals.h"
#include "game/liveops/framework/clock/ServerTimeCheckController.h"
#include "game/liveops/framework/register/EventReset.h"
#include "game/liveops/framework/register/JoinedContests.h"
#include "game/liveops/framework/register/Rounds.h"
#include "game/liveops/framework/register/SharedEvents.h"
#include "game/liveops/framework/schedule/CheckEventActivateDeActivate.h"
#include "game/ports/ServerClockPort.h"

REGISTER(EventSchedules);

bool EventSchedules::CheckEvent_LastupdateTime(std::string_view eventKeyName, int64_t time) const {
  return CheckEventActivateDeActivate::CheckEvent_LastupdateTime(eventKeyName, time);
}

bool EventSchedules::IsOfOneRound(std::string_view eventKeyName, int64_t one, int64_t other) const {
  const auto firstDay = [&](int64_t time) {
    return CheckEventActivateDeActivate::GetRound(eventKeyName, DateTime::FromTicks(time)).from;
  };
  return firstDay(one) == firstDay(other);
}

int EventSchedules::GetEventInterval(std::string_view eventKeyName) const {
  return CheckEventActivateDeActivate::GetEventInterval(eventKeyName);
}

void EventSchedules::PayBeforeLeaving() { EventReset::PayBeforeLeaving(); }

std::map<std::string, std::string> EventSchedules::Records(bool areCounting) const {
  return SharedEvents::Records(areCounting);
}

bool EventSchedules::HasChanged(const std::string& event, const std::string& known) const {
  return SharedEvents::HasChanged(event, known);
}

bool EventSchedules::Merge(const std::string& event, const std::string& theirs, const std::string& known) {
  return SharedEvents::Merge(event, theirs, known);
}

void EventSchedules::NoteReached(const std::map<std::string, std::string>& records) {
  SharedEvents::NoteReached(records);
}

void EventSchedules::ForgetAllEvents() { EventReset::ForgetAllEvents(); }

void EventSchedules::ResetTeamEvents() { EventReset::ResetTeamEvents(); }

void EventSchedules::OnCreated() {
  Provide(this);
  // OnLoaded is raised before the event timers in the scene start.
  Scenes::OnLoaded.Add(this, [this](const std::string& scene) {
    if (scene == SceneNames::kMain) BeginSceneLoad();
  });
  // A new day while the game runs counts like a load of the main scene. This handler is added before those of the
  // timers, so it is called first.
  BridgeSignals::OnDayChecked.Add(this, [this] {
    if (GameUtilities::Now().Date() != dayOfLoad) BeginSceneLoad();
  });
}

// Corrects what was stored with a wrong clock. By now all events exist, and no screen has read their data yet.
void EventSchedules::OnStart() {
  ServerClockPort::ListenToLeaps(this, &JoinedContests::MoveToRunningRound);
  Rounds::ResumeAll();
  ServerTimeCheckController::OnServerTime.Add(this, [] {
    JoinedContests::FixFutureStarts();
    Rounds::ResumeAll();
  });
}

void EventSchedules::BeginSceneLoad() {
  dayOfLoad = GameUtilities::Now().Date();
  CheckEventActivateDeActivate::BeginSceneLoad();
}
