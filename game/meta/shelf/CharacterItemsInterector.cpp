/*
 * Fades groups of props in by animation name, and out according to keys in the store. All props
 * start out transparent. Both kinds of request go through ClearOldTweens, which may hold them back
 * until the recorded fades have ended. The fades that a request starts are recorded in `fades`,
 * and the next request looks at that list. Particles follow the props of their group with delays
 * of their own.
 */
#include "game/meta/shelf/CharacterItemsInterector.h"

#include <algorithm>

#include "engine/draw/Drawable.h"
#include "engine/draw/Sorting.h"
#include "engine/inject/Signals.h"
#include "engine/objects/GameObject.h"
#include "game/core/store/SPrefs.h"
#include "game/meta/cutscenes/engine/CutsceneSignal.h"

REGISTER(CharacterItemsInterector);

namespace {

constexpr int kFadingOrder = 10000;
constexpr float kPropInSeconds = 1;
constexpr float kPropAtOnceSeconds = 0.01f;
constexpr float kPropOutSeconds = 0.4f;

// The object is also the first argument of the timer, and an empty reference is skipped.
void SwitchLater(const Ref<GameObject>& object, bool on, float seconds) {
  if (object) Tween::After(object, seconds, [object, on] { object->SetActive(on); });
}

}  // namespace

std::string CharacterNameOf(const GameObject& character) {
  constexpr std::string_view kCopy = "(Clone)";
  std::string name = character.Name();
  // Removes every occurrence, so "Anna(Clone)(Clone)" becomes "Anna". Copies of a character
  // therefore share their keys with the original.
  for (size_t at; (at = name.find(kCopy)) != std::string::npos;) name.erase(at, kCopy.size());
  return name;
}

void CharacterItemsInterector::AllParticles::Describe(Description<AllParticles>& type) {
  type.Field("Particle", &AllParticles::Particle)
      .Field("StartDelay", &AllParticles::StartDelay)
      .Field("StopDelay", &AllParticles::StopDelay);
}

void CharacterItemsInterector::ActivityObjects::Describe(Description<ActivityObjects>& type) {
  type.Field("ObjectName", &ActivityObjects::ObjectName)
      .Field("isInvertedAction", &ActivityObjects::isInvertedAction)
      .Field("ActivityObject", &ActivityObjects::ActivityObject)
      .Field("AnimName", &ActivityObjects::AnimName)
      .Field("_AllParticles", &ActivityObjects::_AllParticles);
}

void CharacterItemsInterector::Describe(Description<CharacterItemsInterector>& type) {
  using Self = CharacterItemsInterector;
  type.Inject(&Self::_signalBus)
      .Field("MyActivityObjects", &Self::MyActivityObjects)
      .Call("Turn_On_ObjectFor", &Self::Turn_On_ObjectFor)
      .Call("TurnOffAllObjects", &Self::TurnOffAllObjects)
      .Call("ChangeObjectOnState", &Self::ChangeObjectOnState);
}

void CharacterItemsInterector::OnStart() {
  _signalBus->Subscribe<CutsceneSignal>(this, [this](const CutsceneSignal& signal) {
    if (signal.IsStarted) TurnOffAllObjects();
  });
  // Changes only the opacity. The objects stay as active as they were, so a later FadeOut can
  // still find them active and switch them off.
  for (const ActivityObjects& group : MyActivityObjects) {
    for (const Ref<Drawable>& prop : group.ActivityObject) {
      if (prop) prop->SetAlpha(0);
    }
  }
}

// Runs `then` at once if fewer than two fades are recorded, and otherwise when none of them is
// running any more. Finished fades count too, because only WaitForFades empties the list. A newer
// request replaces one that is still waiting, whose `then` is dropped.
void CharacterItemsInterector::ClearOldTweens(Callback<> then) {
  if (fades.size() < 2) return then();
  OldTweens.Stop();
  OldTweens = Run(WaitForFades(std::move(then)));
}

Routine CharacterItemsInterector::WaitForFades(Callback<> then) {
  co_await While([this] { return std::ranges::any_of(fades, &Tween::IsRunning); });
  // Has to come before `then`, which records new fades in the same list.
  fades.clear();
  then();
}

void CharacterItemsInterector::Turn_On_ObjectFor(const std::string& AnimName) {
  ClearOldTweens({this, [this, AnimName] {
                    for (const ActivityObjects& group : MyActivityObjects) {
                      if (std::ranges::count(group.AnimName, AnimName) > 0) FadeIn(group);
                    }
                  }});
}

void CharacterItemsInterector::TurnOffAllObjects() {
  ClearOldTweens({this, [this] {
                    for (const ActivityObjects& group : MyActivityObjects) {
                      if (IsDueToGoOff(group)) FadeOut(group);
                    }
                  }});
}

// For "Anna" and "Hat", a normal group goes off if "AnnaHat" is missing, and an inverted one if
// "AnnaHat_ON" exists.
bool CharacterItemsInterector::IsDueToGoOff(const ActivityObjects& group) const {
  const std::string key = CharacterNameOf(Object()) + group.ObjectName;
  return group.isInvertedAction ? SPrefs::HasKey(key + "_ON") : !SPrefs::HasKey(key);
}

void CharacterItemsInterector::FadeIn(const ActivityObjects& group) {
  for (const Ref<Drawable>& prop : group.ActivityObject) {
    if (!prop) continue;
    // FadeOut leaves the object inactive, so it has to be switched on again before the fade can be
    // seen.
    prop->Object().SetActive(true);
    prop->SetSortingOrder(kFadingOrder);
    fades.push_back(Tween::Fade(prop, 1, isImidiately ? kPropAtOnceSeconds : kPropInSeconds));
    fades.back().OnComplete(this, [this, prop] {
      // Cleared when a fade ends and not in the loop, so that all props of this request get the
      // same short fade of 0.01 seconds.
      isImidiately = false;
      // Takes back the high sorting order that was set for the time of the fade.
      Sorting::Of(prop->Object()).SetOrder(std::nullopt);
    });
  }
  for (const AllParticles& entry : group._AllParticles) SwitchLater(entry.Particle, true, entry.StartDelay);
}

void CharacterItemsInterector::FadeOut(const ActivityObjects& group) {
  for (const Ref<Drawable>& prop : group.ActivityObject) {
    // Props that can't be seen anyway get no fade, and their own active state is left alone.
    if (!prop || !prop->Object().IsActiveInTree()) continue;
    prop->SetSortingOrder(kFadingOrder);
    // The object is switched off only after the fade, since it would otherwise vanish at once.
    fades.push_back(Tween::Fade(prop, 0, kPropOutSeconds).OnComplete([prop] { prop->Object().SetActive(false); }));
  }
  for (const AllParticles& entry : group._AllParticles) SwitchLater(entry.Particle, false, entry.StopDelay);
}
