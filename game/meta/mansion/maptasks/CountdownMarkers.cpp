/*
 * Keeps one marker per main task id and brings the markers up to date when the quest manager
 * reports a refresh or a reload. Refresh goes through the map tasks below this object, looks up
 * the active task of each, and creates, updates or destroys its marker. If there is a story
 * controller, enabling the component also starts a wait for activation, whose callback refreshes
 * once more.
 */
#include "game/meta/mansion/maptasks/CountdownMarkers.h"

#include <algorithm>

#include "engine/objects/GameObject.h"
#include "game/meta/mansion/maptasks/MyMapTask.h"
#include "game/meta/quests/engine/MyQuestManager.h"
#include "game/meta/quests/screens/TimedQuestMapIndicator.h"
#include "game/meta/quests/story/QuestTaskController.h"

REGISTER(CountdownMarkers);

namespace {

// Returns the place for the thing's marker. A thing may be as wide as the room, so the marker floats above the spot
// where the last of its tools works.
Vec3 MarkerPlaceOf(const MyMapTask& thing) {
  constexpr float kAboveTheGrip = 1.2f;
  constexpr float kHighestBelowTheHud = 2.2f;
  // Keeps the marker above the view buttons.
  constexpr float kLowestAboveTheHud = -1.3f;
  constexpr float kLeftOfTheGuest = 2.5f;
  for (const ToolsToPlayOnCutsceneTask& state : thing.ToolDetails) {
    // The first state that has tools decides the place, and later states are not looked at.
    if (state.Tools.empty()) continue;
    const Vec3 grip = state.Tools.back().TransformData.Position;
    // A grip at x 3 and y 1.5 gives x 2.5 because of the limit, and y 2.7, which is cut to 2.2.
    return {std::min(grip.x, kLeftOfTheGuest),
            std::clamp(grip.y + kAboveTheGrip, kLowestAboveTheHud, kHighestBelowTheHud), grip.z};
  }
  return thing.Object().Position();
}

}  // namespace

void CountdownMarkers::Describe(Description<CountdownMarkers>& type) {
  type.Inject(&CountdownMarkers::quests).InjectOptional(&CountdownMarkers::story);
}

void CountdownMarkers::OnCreated() {
  quests->TaskRefreshed.Add(this, [this] { Refresh(); });
  quests->OnReloaded.Add(this, [this] { Refresh(); });
}

void CountdownMarkers::OnEnabled() {
  if (story) Run(story->WaitForActivation({this, [this] { Refresh(); }}));
}

void CountdownMarkers::Refresh() {
  for (const MyMapTask* const thing : Object().GetBelow<MyMapTask>(true)) Refresh(*thing);
}

void CountdownMarkers::Refresh(const MyMapTask& thing) {
  const ActiveTaskPtr task = quests->activeQuestCollection->FindTaskById(thing.MainTaskID);
  // This is a reference into the map, with an empty entry made for a new id, so the assignment
  // below stores the marker there.
  Ref<TimedQuestMapIndicator>& marker = markers[thing.MainTaskID];
  if (!task || (task->State != TaskStateEnum::InCountdown && task->State != TaskStateEnum::CountdownFinish)) {
    if (marker) marker->Object().Destroy();
    return;
  }
  // An existing marker keeps its place; only its task is set again.
  if (!marker) {
    marker = Ref<GameObject>(GameObject::Spawn("TimedQuestMapIndicator", &Object()))->Get<TimedQuestMapIndicator>();
    marker->Object().SetPosition(MarkerPlaceOf(thing));
  }
  marker->SetTask(task);
}
