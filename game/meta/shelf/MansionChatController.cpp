/*
 * Adds each submitted line to the chat output with the local time in front, then makes the input
 * ready for the next line. The text lives only in the output field, which is read and written back
 * with every line. A separate small component remembers the name of its image's sprite.
 */
#include "game/meta/shelf/MansionChatController.h"

#include "engine/draw/Sprite.h"
#include "engine/objects/GameObject.h"
#include "engine/time/Clock.h"
#include "engine/ui/Image.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Scrollbar.h"
#include "engine/ui/Text.h"
#include "game/core/helpers/Utils.h"

REGISTER(MansionChatController);
REGISTER(MansionChatImage);

void MansionChatController::Describe(Description<MansionChatController>& type) {
  type.Field("TextChatInput", &MansionChatController::TextChatInput)
      .Field("TextChatOutput", &MansionChatController::TextChatOutput)
      .Field("ChatScrollbar", &MansionChatController::ChatScrollbar);
}

void MansionChatController::OnEnabled() {
  TextChatInput->OnSubmitted.AddWhileEnabled(this, &MansionChatController::AddToChatOutput);
}

void MansionChatController::AddToChatOutput(const std::string& entered) {
  const DateTime now = Clock::Local();
  // Passes the seconds since midnight: 13:05:09 gives (13 * 60 + 5) * 60 + 9 = 47109.
  const std::string time = Utils::ChangeTimeValueToHMSValue((now.Hour() * 60 + now.Minute()) * 60 + now.Second());
  TextChatOutput->SetText(Concat(TextChatOutput->GetText(), "[<color=#FFFF80>", time, "</color>] ", entered, "\n"));
  // Emptied only after the line was added, and focused again so that the player can go on typing.
  TextChatInput->SetText("");
  TextChatInput->Focus();
  ChatScrollbar->SetValue(0);
}

void MansionChatImage::OnCreated() {
  const Image* const image = Object().Get<Image>();
  // Without an image or a sprite, `SpriteName` keeps its value.
  if (image && image->GetSprite()) SpriteName = image->GetSprite()->name;
}
