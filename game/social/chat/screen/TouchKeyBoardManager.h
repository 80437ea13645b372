#pragma once

#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"
#include "game/social/chat/screen/ChatKeyboard.h"

class InputField;

// Asks the player for one text, on the device's on-screen keyboard. If there is none, shows an input field of its own.
class TouchKeyBoardManager final : public Component {
 public:
  static inline Ref<TouchKeyBoardManager> instance;

  static void Describe(Description<TouchKeyBoardManager>& type);

  // Calls `inputEnd` once: with true and the text, or with false if the player has cancelled. Does nothing if the
  // keyboard is already open.
  void OpenTouchKeyBoard(Callback<bool, const std::string&> inputEnd);
  void EnterPCPressed();
  void CanclePCPressed();

  void OnCreated() override { instance = this; }
  void OnUpdate() override;

 private:
  void End(bool entered, std::string text);

  ChatKeyboard keyboard;
  bool isKeyBoardOpen = false;
  Callback<bool, const std::string&> onInputEnd;
  Ref<GameObject> pcKeyBoard;
  Ref<InputField> inputField;
};
