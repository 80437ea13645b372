#pragma once

#include <memory>
#include <optional>
#include <string>

class Keyboard;

// The device's on-screen keyboard, opened for one message. Its holder asks it in every frame.
class ChatKeyboard {
 public:
  // Ignored while it is open. A limit of 0 is none.
  void Open(std::string_view text, int limit);
  void Close();
  bool isKeyBoardOpen() const { return myScreenKeyBoard != nullptr; }
  // Once, when the typing has ended: the message, or an empty text when it was given up.
  std::optional<std::string> TakeResult();

  // What stood there when it was last given up.
  std::string oldString;

 private:
  std::shared_ptr<Keyboard> myScreenKeyBoard;
};
