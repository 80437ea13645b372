/*
 * Holds one keyboard from Open until TakeResult has read how it ended. Until then Open does
 * nothing.
 */
#include "game/social/chat/screen/ChatKeyboard.h"

#include <utility>

#include "engine/input/Keyboard.h"

void ChatKeyboard::Open(std::string_view text, int limit) {
  if (!isKeyBoardOpen()) myScreenKeyBoard = Keyboard::Open(text, {.multiline = true, .limit = limit});
}

void ChatKeyboard::Close() {
  // The pointer stays, so that TakeResult can still collect the outcome.
  if (myScreenKeyBoard) myScreenKeyBoard->Close();
}

std::optional<std::string> ChatKeyboard::TakeResult() {
  if (!myScreenKeyBoard || myScreenKeyBoard->GetStatus() == Keyboard::Status::Visible) return std::nullopt;
  const std::shared_ptr<Keyboard> ended = std::exchange(myScreenKeyBoard, nullptr);
  if (ended->GetStatus() == Keyboard::Status::Done && !ended->GetText().empty()) return ended->GetText();
  // Done without any text ends here too, and leaves oldString empty.
  oldString = ended->GetText();
  return "";
}
