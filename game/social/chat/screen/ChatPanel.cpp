/*
 * Does what the chat screens have in common: swaps the two bars, follows the device's keyboard and
 * sends. A message typed on that keyboard is copied into the input field, so it takes the same way
 * through OnSend_ChatMessage as one typed there. SendText checks nothing itself, so
 * CleanAndCheckText must come before it. Texts, stickers and requests for lives share one
 * ChatSending, so while one is under way the others are turned away.
 */
#include "game/social/chat/screen/ChatPanel.h"

#include "engine/input/Keyboard.h"
#include "engine/motion/Tween.h"
#include "engine/objects/Description.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Strings.h"
#include "engine/ui/Group.h"
#include "engine/ui/InputField.h"
#include "game/core/time/GlobalTimerScript.h"
#include "game/deeds/ChatTexts.h"
#include "game/services/accounts/players/PlayerTexts.h"
#include "game/services/accounts/players/UserManager.h"
#include "game/social/chat/RestTime.h"
#include "game/social/chat/screen/ChatChecks.h"

namespace {

constexpr float kFadeSeconds = 0.2f;

// Fades from one bar to the other. The hidden bar takes no presses from now on, although it is still visible.
void SwapBars(GameObject& hidden, GameObject& shown) {
  for (GameObject* const bar : {&hidden, &shown}) {
    Tween::KillAll(bar);
    bar->GetOrAdd<Group>().SetInteractable(bar == &shown);
    bar->Get<Group>()->SetTakesTouches(bar == &shown);
  }
  shown.SetActive(true);
  Tween::Fade(shown, 1, kFadeSeconds);
  Tween::Fade(hidden, 0, kFadeSeconds).OnComplete([bar = &hidden] { bar->SetActive(false); });
}

}  // namespace

void ChatPanel::Describe(Description<ChatPanel>& type) {
  using Self = ChatPanel;
  type.Field("inputField", &Self::inputField)
      .Field("bottombar1", &Self::bottombar1)
      .Field("bottombar2", &Self::bottombar2)
      .Field("requestLifeParent", &Self::requestLifeParent)
      .Field("requestLifeTimerParent", &Self::requestLifeTimerParent)
      .Field("requestLifeTimerText", &Self::requestLifeTimerText)
      .Call("OpenTouchKeyBoard", &Self::OpenTouchKeyBoard)
      .Call("CloseChatKeyboard", &Self::CloseChatKeyboard)
      .Call("OnSend_ChatMessage", &Self::OnSend_ChatMessage)
      .Call("Bottombar2Close", &Self::Bottombar2Close);
}

bool ChatPanel::MayWriteElseSay() const {
  // The network comes first, so that the server is asked for its time only if the player is
  // online.
  return ChatChecks::IsOnlineElseSay() && ChatChecks::IsServerTimeKnownElseSay() && ChatChecks::MayTakePartElseSay();
}

void ChatPanel::OpenTouchKeyBoard() {
  if (!Keyboard::IsSupported()) return OnButtonClick_SendMessage();
  if (MayWriteElseSay()) keyboard.Open("", keyboardLimit);
}

void ChatPanel::OnButtonClick_SendMessage() {
  // Sends nothing yet. It only brings up the input field.
  if (MayWriteElseSay()) Bottombar1Close();
}

void ChatPanel::FollowKeyboard() {
  const std::optional<std::string> typed = keyboard.TakeResult();
  // An empty result means that the player has cancelled, so nothing is sent.
  if (typed && !typed->empty()) EnterPressed(*typed);
}

void ChatPanel::EnterPressed(const std::string& text) {
  // Blank text doesn't overwrite the field. OnSend_ChatMessage then works on what the field
  // already held.
  if (!PlayerTexts::IsBlank(text)) inputField->SetText(text);
  OnSend_ChatMessage();
}

void ChatPanel::Bottombar1Close() {
  SwapBars(*bottombar1, *bottombar2);
  inputField->Focus();
}

void ChatPanel::Bottombar2Close() {
  inputField->Unfocus();
  SwapBars(*bottombar2, *bottombar1);
}

void ChatPanel::ResetBars() {
  Bottombar2Close();
  Tween::CompleteAll(*bottombar1);
  Tween::CompleteAll(*bottombar2);
}

bool ChatPanel::CleanAndCheckText(bool trimsCleanedEnd) {
  if (ChatChecks::CleanAndCheck(*inputField, trimsCleanedEnd)) return true;
  // After a failed check the field comes back only if there is still something to send.
  if (!PlayerTexts::IsBlank(inputField->GetText())) Bottombar1Close();
  return false;
}

void ChatPanel::SendText() {
  Bottombar2Close();
  const std::string sent = inputField->GetText();
  // Remembers the number of resets at the time of sending. If ResetText raises it from 3 to 4
  // before the answer comes, neither callback below touches the field or the bars.
  const auto isStillEntered = [panel = Ref<ChatPanel>(this), text = textResets] {
    return panel && panel->textResets == text;
  };
  const auto clear = [this, isStillEntered, sent] {
    // Remove only what was sent: the player may have typed more in the meantime.
    if (isStillEntered() && inputField->GetText().starts_with(sent))
      inputField->SetText(inputField->GetText().substr(sent.size()));
  };
  const auto showAgain = [this, isStillEntered] {
    if (isStillEntered()) SwapBars(*bottombar1, *bottombar2);
  };
  // Only the message is trimmed. `sent` keeps its blanks, because `clear` compares it with the raw
  // text of the field.
  sending.Send([&] { return GenerateMessage(MessageType::ChatType, std::string(Strings::Trim(sent))); }, clear,
               showAgain);
}

void ChatPanel::ResetText() {
  ++textResets;
  inputField->SetQuietly("");
}

void ChatPanel::SelectedEmojiSticker(int emojiIndex) {
  if (ChatChecks::IsOnlineElseSay())
    sending.Send([&] { return GenerateMessage(MessageType::EmojiType, Concat(emojiIndex)); });
}

void ChatPanel::AskForLives(int count) {
  const auto showRest = [panel = Ref<ChatPanel>(this)] {
    if (panel) panel->SetRequestTimerUI();
  };
  // Captures the key and not the panel, so the wait is stored even if the screen is gone when the
  // answer comes. Only the drawing in showRest needs the panel.
  const auto begin = [key = askTimeKey, showRest] {
    GlobalTimerScript::SetTimer(key);
    UserManager::UpdatedUserIfRequire();
    showRest();
  };
  sending.Send([&] { return GenerateMessage(MessageType::RequestingHeartType, LifeRequest{.total = count}.ToText()); },
               begin, showRest);
}

void ChatPanel::SetRequestTimerUI() {
  RestTime::Show(RestLeft(), *requestLifeParent, *requestLifeTimerParent, *requestLifeTimerText,
                 {this, &ChatPanel::SetRequestTimerUI});
}
