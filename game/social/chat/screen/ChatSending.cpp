/*
 * Lets one write run at a time. The flag goes up before `write` is called and comes down with its
 * result, which then selects the callback and the sound or toast.
 */
#include "game/social/chat/screen/ChatSending.h"

#include "engine/time/Clock.h"
#include "game/shell/audio/AudioManager.h"
#include "game/shell/popups/CloudErrors.h"
#include "game/shell/popups/ToastMessageController.h"

namespace {

// If the player presses again within this time, it was a double tap, and no toast is needed.
constexpr double kQuietSeconds = 1;

}  // namespace

void ChatSending::Send(const std::function<Promise<CloudResult>()>& write, std::function<void()> taken,
                       std::function<void()> refused) {
  if (isUnderWay) {
    // If the write began at 10.0 s, a press at 10.6 s is ignored silently and one at 11.5 s shows
    // the toast. Neither calls `taken` or `refused`.
    if (Clock::SinceStart() - began > kQuietSeconds) ToastMessageController::Show("Please wait!");
    return;
  }
  isUnderWay = true;
  began = Clock::SinceStart();
  write().Then(Forever(), [self = Ref<ChatSending>(this), taken, refused](CloudResult result) {
    if (self) self->isUnderWay = false;
    if (result != CloudResult::Done) {
      if (result != CloudResult::Cancelled) CloudErrors::ShowToast(result);
      return refused ? refused() : void();
    }
    AudioManager::Play(UIAudioClipEnum::SpeechBubble);
    if (taken) taken();
  });
}
