#pragma once

#include <memory>
#include <optional>
#include <string>

class Keyboard;

// The device's on-screen keyboard, opened for one message. Its owner calls TakeResult in every frame.
class ChatKeyboard {
 public:
  // Does nothing if the keyboard is already open. A `limit` of 0 means no limit.
  void Open(std::string_view text, int limit);
  void Close();
  bool isKeyBoardOpen() const { return myScreenKeyBoard != nullptr; }
  // Returns the message once, when the player has finished typing. The message is empty if the player has cancelled.
  // Returns nullopt at all other times.
  std::optional<std::string> TakeResult();

  // What the player had typed when they last cancelled.
  std::string oldString;

 private:
  std::shared_ptr<Keyboard> myScreenKeyBoard;
};
