/*
 * Collects one text from the player and reports it through a callback. The device's keyboard is
 * polled in OnUpdate, while the input field reports through its two buttons. Both ways meet in
 * End, which closes the input and calls the callback.
 */
#include "game/social/chat/screen/TouchKeyBoardManager.h"

#include "engine/objects/Description.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/InputField.h"
#include "game/social/chat/rows/ChatWording.h"

REGISTER(TouchKeyBoardManager);

void TouchKeyBoardManager::Describe(Description<TouchKeyBoardManager>& type) {
  type.Field("pcKeyBoard", &TouchKeyBoardManager::pcKeyBoard)
      .Field("inputField", &TouchKeyBoardManager::inputField)
      .Call("EnterPCPressed", &TouchKeyBoardManager::EnterPCPressed)
      .Call("CanclePCPressed", &TouchKeyBoardManager::CanclePCPressed);
}

void TouchKeyBoardManager::OpenTouchKeyBoard(Callback<bool, const std::string&> inputEnd) {
  // A second call while the keyboard is open leaves the first caller's callback in place.
  if (std::exchange(isKeyBoardOpen, true)) return;
  onInputEnd = std::move(inputEnd);
  if (Keyboard::IsSupported()) return keyboard.Open(keyboard.oldString, ChatWording::kLongestMessage);
  pcKeyBoard->SetActive(true);
  inputField->SetText(keyboard.oldString);
  inputField->Focus();
}

void TouchKeyBoardManager::OnUpdate() {
  // An empty result counts as cancelled.
  if (const std::optional<std::string> typed = keyboard.TakeResult()) End(!typed->empty(), *typed);
}

void TouchKeyBoardManager::EnterPCPressed() { End(true, inputField->GetText()); }

void TouchKeyBoardManager::CanclePCPressed() {
  // Keeps the unfinished text, with which the next opening starts.
  keyboard.oldString = inputField->GetText();
  End(false, "");
}

void TouchKeyBoardManager::End(bool entered, std::string text) {
  isKeyBoardOpen = false;
  pcKeyBoard->SetActive(false);
  // The flag and the member are reset before the call, so the callback may open the keyboard
  // again.
  std::exchange(onInputEnd, {})(entered, text);
}
