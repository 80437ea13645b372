/*
 * Registers two components whose functions animation clips call by name.
 * LevelSuccessAnimationComponent turns those calls into a sound, a log message, a delayed slide of
 * the coins and the character's entry, through the two references set in its fields.
 */
#include "game/hud/shelf/LevelSuccessClipEvents.h"

#include "engine/motion/Tween.h"
#include "engine/objects/Description.h"
#include "game/core/services/DebugClass.h"
#include "game/level/success/LevelSuccessPopup.h"
#include "game/shell/audio/AudioManager.h"
#include "game/shell/shelf/TweenSlide.h"

REGISTER(OnHudReadyAnimationEventListener);

namespace {

constexpr float kSlideDelay = 0.2f;

}  // namespace

namespace HudWidgets {

// Done by hand with the qualified name, because the short name belongs to another class. The
// initialiser runs at program start, and nothing reads the constant afterwards.
[[maybe_unused]] static const bool kRegistered =
    TypeInfo::Register("HudWidgets::LevelSuccessAnimationComponent", typeid(LevelSuccessAnimationComponent),
                       &TypeOf<LevelSuccessAnimationComponent>);

void LevelSuccessAnimationComponent::Describe(Description<LevelSuccessAnimationComponent>& type) {
  using Self = LevelSuccessAnimationComponent;
  type.Field("m_levelSuccess", &Self::m_levelSuccess)
      .Field("Slider", &Self::Slider)
      .Call("PlayWellDoneSpkMusic", &Self::PlayWellDoneSpkMusic)
      .Call("DoStarTween", &Self::DoStarTween)
      .Call("DoCoinTween", &Self::DoCoinTween)
      .Call("StartCharacterEntry", &Self::StartCharacterEntry);
}

void LevelSuccessAnimationComponent::PlayWellDoneSpkMusic() { AudioManager::Play(GameplayAudioClipEnum::WellDoneSpk); }

void LevelSuccessAnimationComponent::DoStarTween() { DebugClass::DebugNormalMessage("Minigame DoStarTween"); }

void LevelSuccessAnimationComponent::DoCoinTween() {
  // Slider is read when the 0.2 seconds are over, not when the clip calls, so it must be set by
  // then.
  Tween::After(this, kSlideDelay, [this] { Slider->SlideNow(); });
}

void LevelSuccessAnimationComponent::StartCharacterEntry() {
  // Without a popup reference the clip's call has no effect.
  if (m_levelSuccess) m_levelSuccess->StartCharacterMoveFromSide();
}

}  // namespace HudWidgets

void OnHudReadyAnimationEventListener::Describe(Description<OnHudReadyAnimationEventListener>& type) {
  type.Call("OnHudReady", &OnHudReadyAnimationEventListener::OnHudReady);
}
