#include "game/social/chat/screen/ChatSending.h"

#include "engine/objects/GameObject.h"
#include "engine/objects/Strings.h"
#include "engine/time/Clock.h"
#include "engine/ui/InputField.h"
#include "game/shell/audio/AudioManager.h"
#include "game/shell/popups/ToastMessageController.h"
#include "game/shell/popups/WriteAnswers.h"
#include "game/social/chat/screen/ChatBars.h"

namespace {

// A second press so soon is a slip, and needs no word.
constexpr double kQuietSeconds = 1;

}  // namespace

void ChatSending::Send(const std::function<Promise<CloudResult>()>& write, std::function<void()> taken,
                       std::function<void()> refused) {
  if (isUnderWay) {
    if (Clock::SinceStart() - began > kQuietSeconds) ToastMessageController::Show("Please wait!");
    return;
  }
  isUnderWay = true;
  began = Clock::SinceStart();
  write().Then(Forever(), [self = Ref<ChatSending>(this), taken, refused](CloudResult result) {
    if (self) self->isUnderWay = false;
    if (result != CloudResult::Done) {
      if (result != CloudResult::Cancelled) WriteAnswers::Tell(result);
      return refused ? refused() : void();
    }
    AudioManager::Play(UIAudioClipEnum::SpeechBubble);
    if (taken) taken();
  });
}

void ChatSending::SendText(InputField& field, GameObject& buttons, GameObject& entry,
                           const std::function<Promise<CloudResult>(const std::string& text)>& write) {
  const std::string sent = field.GetText();
  const auto clear = [field = Ref<InputField>(&field), sent] {
    // He may be writing on.
    if (field && field->GetText().starts_with(sent)) field->SetText(field->GetText().substr(sent.size()));
  };
  const auto showAgain = [buttons = Ref<GameObject>(&buttons), entry = Ref<GameObject>(&entry)] {
    if (buttons && entry) ChatBars::Swap(*buttons, *entry);
  };
  Send([&] { return write(std::string(Strings::Trim(sent))); }, clear, showAgain);
}
