/*
 * Prepares the choice for a map task, shows the long-press arrow and pulses a touched object.
 * CommandCallChoice notes the task and creates the overlay on first use; ShowArrowAtFinger then
 * spawns its arrow with that overlay. The pulse is independent of both and keeps its own object
 * and busy flag.
 */
#include "game/meta/mansion/selector/ChoiceSelectController.h"

#include "engine/draw/Camera.h"
#include "engine/files/Assets.h"
#include "engine/input/HitArea.h"
#include "engine/motion/Tween.h"
#include "engine/objects/GameObject.h"
#include "game/meta/cutscenes/engine/CutsceneManager.h"
#include "game/meta/makeover/episodes/MainTask.h"
#include "game/meta/mansion/maptasks/MyMapTask.h"
#include "game/meta/mansion/selector/LongPressArrow.h"

REGISTER(ChoiceSelectController);
REGISTER(CustomeMapObjectAnimSize);

void CustomeMapObjectAnimSize::Describe(Description<CustomeMapObjectAnimSize>& type) {
  type.Field("size", &CustomeMapObjectAnimSize::size);
}

void ChoiceSelectController::Describe(Description<ChoiceSelectController>& type) {
  using Self = ChoiceSelectController;
  type.Inject(&Self::cutsceneManager)
      .Field("RefCanvas", &Self::RefCanvas)
      .Call("CommandCallChoice", &Self::CommandCallChoice)
      .Call("PlayClickAnimation", &Self::PlayClickAnimation);
}

void ChoiceSelectController::OnCreated() {
  // The first controller keeps the role; a later one doesn't replace it while it exists.
  if (!instance) instance = this;
}

void ChoiceSelectController::OnStart() {
  Tween::After(this, 1, [this] { MainSceneReady = true; });
}

void ChoiceSelectController::OnLowMemory() { Assets::FreeUnused(); }

bool ChoiceSelectController::IsAnyCutsceneRunning() const {
  return cutsceneManager && cutsceneManager->IsAnyCutsceneRunning();
}

void ChoiceSelectController::CommandCallChoice(MyMapTask* task) {
  // The last check protects front() below, which needs at least one choice. After an early return
  // the former selection stays, and no overlay is created.
  if (!task || !task->MyGeneratedTask || task->MyGeneratedTask->AllTaskChoices.empty()) return;
  MyMapObject = task;
  if (!TempChoiceCotroller) GenerateChoiceSelector(RefCanvas);
  CurrentSelectedObject = task->MyGeneratedTask->AllTaskChoices.front().ElementID;
  // One more than the current choice, so the two differ at the start: an ElementID of 3 gives 3
  // and 4.
  LastSelectedObject = CurrentSelectedObject + 1;
}

void ChoiceSelectController::GenerateChoiceSelector(GameObject* canvas) {
  TempChoiceCotroller = GameObject::Spawn("MyMapItems/ChoiceSelectController", canvas);
}

LongPressArrow* ChoiceSelectController::ShowArrowAtFinger() {
  GameObject& arrow = *GameObject::Spawn("MyMapItems/LongPressArrow", TempChoiceCotroller);
  constexpr Box kReach{{-90, 0}, {90, 350}};
  // The finger's position is on the screen, but the arrow is placed in the world. A main camera
  // must exist here.
  const Vec2 finger = _RayProvider.GetMainCamera()->ScreenToWorld(_RayProvider.GetClampedVectorForMap());
  RayProvider::PutAt(arrow, finger, kReach);
  return arrow.Get<LongPressArrow>();
}

void ChoiceSelectController::PlayClickAnimation() {
  constexpr Vec3 kUsualPulse{0.04f, 0.04f, 0};
  constexpr float kHalf = 0.15f;
  // A second pulse during the first would take a half-stretched scale for the resting one, and the
  // object would keep that size.
  if (_alreadyClicked) return;
  // The ray is cast only while no object is known.
  if (const HitArea* const hit = HitInfo ? nullptr : _RayProvider.FireRay()) HitInfo = &hit->Object();
  if (!HitInfo) return;
  _alreadyClicked = true;
  const Vec3 scale = HitInfo->LocalScale();
  const CustomeMapObjectAnimSize* const own = HitInfo->Get<CustomeMapObjectAnimSize>();
  const Vec3 pulse = own ? own->GetAnimationSize() : kUsualPulse;
  // With the usual pulse, a scale of (1, 1, 1) goes to (1.04, 0.96, 1) and back, in 0.15 seconds
  // each way. The flag is released when the sequence is killed, which permits the next pulse.
  Tween::Sequence(HitInfo)
      .Append(Tween::Scale(HitInfo, scale + Vec3(pulse.x, -pulse.y, -pulse.z), kHalf))
      .Append(Tween::Scale(HitInfo, scale, kHalf))
      .OnKill(this, [this] { _alreadyClicked = false; });
}
