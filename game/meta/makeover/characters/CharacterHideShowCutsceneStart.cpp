/*
 * Reacts to cutscene signals from `OnStart` on. A start hides the guest and fades the background
 * out; an end only brings the background back.
 */
#include "game/meta/makeover/characters/CharacterHideShowCutsceneStart.h"

#include "engine/draw/SpriteView.h"
#include "engine/inject/Signals.h"
#include "engine/motion/Tween.h"
#include "engine/objects/GameObject.h"
#include "game/core/services/DebugClass.h"
#include "game/meta/cutscenes/engine/CutsceneSignal.h"

REGISTER(CharacterHideShowCutsceneStart);

void CharacterHideShowCutsceneStart::Describe(Description<CharacterHideShowCutsceneStart>& type) {
  type.Inject(&CharacterHideShowCutsceneStart::_SingalBus)
      .Field("Character", &CharacterHideShowCutsceneStart::Character)
      .Field("background", &CharacterHideShowCutsceneStart::background)
      .Call("ShowCharacter", &CharacterHideShowCutsceneStart::ShowCharacter);
}

void CharacterHideShowCutsceneStart::OnStart() {
  _SingalBus->Subscribe(this, &CharacterHideShowCutsceneStart::OnCutscene);
}

void CharacterHideShowCutsceneStart::OnCutscene(const CutsceneSignal& signal) {
  // The end of a cutscene doesn't show the guest. `ShowCharacter` has to be called separately, for
  // which `Describe` offers it by name.
  if (!signal.IsStarted) return ShowBg();
  HideCharacter();
  HideBg();
}

void CharacterHideShowCutsceneStart::HideCharacter() {
  // This is logged on every call, so it doesn't mean that something failed.
  DebugClass::DebugErrorMessage("HideCharacter-----------------------");
  Character->SetActive(false);
}

void CharacterHideShowCutsceneStart::ShowCharacter() {
  DebugClass::DebugErrorMessage("ShowCharacter-----------------------");
  Character->SetActive(true);
}

void CharacterHideShowCutsceneStart::HideBg() {
  DebugClass::DebugErrorMessage("HideBg-----------------------");
  // The guest vanishes at once, but the background takes `kDimSeconds` to fade.
  Tween::Fade(background, 0, kDimSeconds);
}

void CharacterHideShowCutsceneStart::ShowBg() {
  DebugClass::DebugErrorMessage("ShowBg-----------------------");
  // Returns to an alpha of 0.3 rather than 1, so the background stays dimmed.
  Tween::Fade(background, kDimmedAlpha, kDimSeconds);
}
