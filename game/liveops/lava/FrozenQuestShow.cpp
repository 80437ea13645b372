/*
 * Provides the common frame of both popups: an entrance, a bounce for single objects, and a button
 * that works once. A subclass plays PlayInAnimation first, adds its own scenes, and ends with
 * OnPlayTapToContinueButtonAnimation, since taps are ignored until then.
 */
#include "game/liveops/lava/FrozenQuestShow.h"

#include "engine/device/System.h"
#include "engine/objects/GameObject.h"
#include "engine/time/Random.h"
#include "game/liveops/lava/FrozenQuestEvent.h"
#include "game/liveops/lava/FrozenQuestPlayerUI.h"

void FrozenQuestShow::Describe(Description<FrozenQuestShow>& type) {
  using Self = FrozenQuestShow;
  type.Base<GamePopup>()
      .Field("botsPlayersProfiles", &Self::botsPlayersProfiles)
      .Field("myPlayerProfile", &Self::myPlayerProfile)
      .Field("tapToContinueObject", &Self::tapToContinueObject)
      .Field("scaleUpAnimationObjects", &Self::scaleUpAnimationObjects)
      .Call("Tst_Animation", &Self::Tst_Animation)
      .Call("OnButtonClick_TapToContinue", &Self::OnButtonClick_TapToContinue);
}

Tween FrozenQuestShow::PlayInAnimation() {
  takesTap = false;
  tapToContinueObject->SetLocalScale(0.f);
  // The seed comes from the record of the run, so the pins keep their faces when an animation is
  // played again.
  Random chance(FrozenQuestEvent::Record().randomSeed, 1);
  for (const auto& figure : botsPlayersProfiles) {
    figure->SetRandomProfilePic(chance);
    figure->Object().SetLocalScale(0.f);
  }
  const Tween all = Tween::Sequence(this);
  float start = 0;
  for (const Ref<GameObject>& element : scaleUpAnimationObjects) {
    // Pop shrinks the object to nothing at once, not when its turn comes, so later parts stay
    // hidden until then.
    all.Insert(start, Pop(*element));
    start += timeDelayBetweenObjects;
  }
  return all.Insert(start, Pop(myPlayerProfile->Object()));
}

Tween FrozenQuestShow::Pop(GameObject& object) {
  // Three uniform scales in a row, which take 0.18, 0.09 and 0.09 s.
  constexpr Vec3 kScales{1.2f, 0.94f, 1};
  object.SetLocalScale(0.f);
  return Tween::Sequence(this)
      .Append(Tween::Scale(object, kScales.x, scaleUpTime))
      .Append(Tween::Scale(object, kScales.y, scaleUpTime * scaleTimeController))
      .Append(Tween::Scale(object, kScales.z, scaleUpTime * scaleTimeController));
}

Tween FrozenQuestShow::OnPlayTapToContinueButtonAnimation() {
  takesTap = true;
  return Pop(*tapToContinueObject);
}

void FrozenQuestShow::OnButtonClick_TapToContinue() {
  // Clears the flag before Continue runs, so a quick second tap can't continue, and so pay, twice.
  if (std::exchange(takesTap, false)) Continue();
}

void FrozenQuestShow::Tst_Animation() {
  if (System::IsDevelopmentBuild()) Tween::After(this, 1, [this] { OnPopupOpen(); });
}
