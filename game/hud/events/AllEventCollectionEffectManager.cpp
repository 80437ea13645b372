#include "game/hud/events/AllEventCollectionEffectManager.h"

#include "engine/draw/Particles.h"
#include "engine/draw/Sprite.h"
#include "engine/objects/Description.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Template.h"
#include "engine/time/Routine.h"
#include "game/core/services/DebugClass.h"
#include "game/hud/events/EventUnlockIconPositionManager.h"
#include "game/level/events/Event_Collectable_Data.h"
#include "game/ports/EventScreensPort.h"
#include "game/shell/widgets/Drawer.h"

REGISTER(AllEventCollectionEffectManager);

namespace {

constexpr float kStepSeconds = 0.2f;
constexpr float kSpawnDistance = 1.5f;
constexpr float kSparkleSeconds = 3;

void Note(std::string_view text) { DebugClass::DebugMessageWithColor(text, "yellow"); }

Vec3 SpawnSide(AllEvents event) {
  if (event == AllEvents::Booster_Harvest) return {1, -1, 0};
  return {event == AllEvents::Cafe_Pass ? -1.0f : 1.0f, 0, 0};
}

void SortSideButtons() {
  if (EventUnlockIconPositionManager::instance) EventUnlockIconPositionManager::instance->SortEventBasedOnUnlock();
}

}  // namespace

void AllEventCollectionEffectManager::Describe(Description<AllEventCollectionEffectManager>& type) {
  using Self = AllEventCollectionEffectManager;
  type.Field("movebleItemTemplate", &Self::movebleItemTemplate)
      .Field("spawnParent", &Self::spawnParent)
      .Field("hitParticale", &Self::hitParticale)
      .Field("eventCollectablePosition", &Self::eventCollectablePosition)
      .Field("testData", &Self::testData)
      .Call("_CheatTestAnimation", &Self::_CheatTestAnimation);
}

void AllEventCollectionEffectManager::OnCreated() {
  if (instance) return Object().Destroy();
  instance = this;
}

// If the player starts the next level before all icons have landed, forget them. Otherwise they would fly again after
// that level.
void AllEventCollectionEffectManager::OnDestroyed() {
  if (isPlayingJumpAnimaiton && Event_Collectable_Data::instance) {
    Event_Collectable_Data::instance->ResetEventCollectionData();
  }
}

void AllEventCollectionEffectManager::StartEventCollection(Callback<> onEnd) {
  onAllCollectionEffectEndAction = std::move(onEnd);
  if (isPlayingJumpAnimaiton) return;
  if (Event_Collectable_Data::instance->GetEventProgressData().empty()) {
    Note("AllEventCollectionEffectManager No event data");
    Finish();
    return SortSideButtons();
  }
  isPlayingJumpAnimaiton = true;
  Run(FlyAll());
}

Routine AllEventCollectionEffectManager::FlyAll() {
  Note("AllEventCollectionEffectManager _StartCollectionAnimation");
  co_await Seconds(kStepSeconds);
  SortSideButtons();
  co_await Seconds(kStepSeconds);
  Note("Changed Icon positions!");
  co_await Seconds(kStepSeconds);
  const std::vector<LossableEventData> entries = Event_Collectable_Data::instance->GetEventProgressData();
  for (const LossableEventData& entry : entries) {
    if (Launch(entry)) co_await Seconds(kStepSeconds);
  }
  co_await Until([&] { return iconsInFlight == 0; });
  Finish();
}

bool AllEventCollectionEffectManager::Launch(const LossableEventData& entry) {
  const auto found = std::ranges::find(eventCollectablePosition, entry.eventName, &EventTargetDestination::eventType);
  if (entry.amount == 0 || found == eventCollectablePosition.end() || !found->movePosition) return false;
  // The button may be hidden. When the player has won the last level of the game, the events that are played in levels
  // disappear.
  if (!found->movePosition->IsActiveInTree()) return false;
  if (entry.eventName == AllEvents::Booster_Harvest && !EventScreensPort::Get().IsReadyForBoosterJump()) return false;

  MovebleItem* const icon = movebleItemTemplate->Spawn<MovebleItem>(spawnParent);
  icon->SetView(entry.eventIcon, Concat("+", entry.amount));
  const auto land = [this, index = found - eventCollectablePosition.begin(), amount = entry.amount] {
    --iconsInFlight;
    eventCollectablePosition[index].eventAction.Raise(amount);
  };
  ++iconsInFlight;
  icon->GotoEvent(*found, Drawer::SeenAt(*found->movePosition).Position() + SpawnSide(entry.eventName) * kSpawnDistance,
                  {this, land});
  std::erase_if(spawnedMovebles, [](const Ref<MovebleItem>& flown) { return !flown; });
  spawnedMovebles.push_back(icon);
  return true;
}

void AllEventCollectionEffectManager::Finish() {
  Event_Collectable_Data::instance->ResetEventCollectionData();
  isPlayingJumpAnimaiton = false;
  std::exchange(onAllCollectionEffectEndAction, {})();
  Note("AllEventCollectionEffectManager AllMoveEffectFinished");
}

void AllEventCollectionEffectManager::PlayHitParticaleAt(Vec3 position) {
  const auto idle =
      std::ranges::find_if(hitParticale, [](const Ref<Particles>& sparkle) { return !sparkle->IsAlive(); });
  if (idle == hitParticale.end()) return;
  const Ref<GameObject> object = &(*idle)->Object();
  Tween::KillAll(object);
  object->SetActive(true);
  object->SetPosition(position);
  (*idle)->Play();
  Tween::After(object, kSparkleSeconds, [object] { object->SetActive(false); });
}

void AllEventCollectionEffectManager::_CheatTestAnimation() {
  Event_Collectable_Data::instance->EventDataAfterLevelWin(testData);
  StartEventCollection({this, [] { Note("Move TestCompleted"); }});
}
