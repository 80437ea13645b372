#include "game/hud/helpers/NewDayPopup.h"

#include "engine/objects/Description.h"
#include "engine/time/Routine.h"
#include "game/shell/audio/AudioManager.h"
#include "game/shell/audio/AudioTags.h"

REGISTER(NewDayPopup);

namespace {

constexpr float kSoundDelay = 0.5f;
constexpr float kIgnoreTapsSeconds = 2;
constexpr float kOpenSeconds = 1;

}  // namespace

void NewDayPopup::Describe(Description<NewDayPopup>& type) {
  type.Base<GamePopup>().Call("OnPointerDown", &NewDayPopup::OnPointerDown);
}

void NewDayPopup::Init(Callback<> onComplete) {
  Data.Callback = std::move(onComplete);
  AudioManager::Instance->PlayMapAUDIO(AudioTags::NewDaySound, kSoundDelay);
}

void NewDayPopup::OnEnabled() { Run(Stay()); }

Routine NewDayPopup::Stay() {
  co_await Seconds(kIgnoreTapsSeconds);
  isOpening = true;
  co_await Seconds(kOpenSeconds);
  OnPointerDown();
}

void NewDayPopup::OnPointerDown() {
  if (std::exchange(isOpening, false)) Close();
}
