/*
 * Spawns the barking effect into the "Transitions" object, or finds it by name and destroys it.
 * Both ways complete the command at once, so the cutscene doesn't wait for the effect.
 */
#include "game/meta/shelf/DogBarking.h"

#include "engine/objects/GameObject.h"
#include "engine/objects/Scenes.h"
#include "game/meta/shelf/MansionDogBarkingTransEffect.h"

void DogBarking::ProcessCommandData() {
  _isShow = commandData.GetBoolParam("IsShow");
  const auto angle = ParseEnum<DogBarkingAngle>(commandData.GetOptionalParam("Angle", "Right"));
  // A missing "Angle" counts as "Right", but one that can't be parsed becomes Left.
  _angleSide = int(angle.value_or(DogBarkingAngle::Left));
}

void DogBarking::Execute() {
  if (!_isShow) return ExecuteInstant();
  const Ref<GameObject> barking = GameObject::Spawn("Prefabs/TransitionEffect/DogBarking", Scenes::Find("Transitions"));
  Ref<MansionDogBarkingTransEffect>(barking->Get<MansionDogBarkingTransEffect>())
      ->Initialize(DogBarkingAngle(_angleSide));
  Complete();
}

void DogBarking::ExecuteInstant() {
  // Finding no effect is fine, so this also serves for a skip before anything was shown.
  if (GameObject* const effect = Scenes::Find("DogBarking(Clone)")) effect->Destroy();
  Complete();
}
