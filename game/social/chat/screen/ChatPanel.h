#pragma once

#include "engine/time/TimeSpan.h"
#include "game/social/chat/screen/ChatKeyboard.h"
#include "game/social/chat/screen/ChatSending.h"

class InputField;
class Text;
enum class MessageType;

// The base of the screens of all three chats. Below the messages there is either a bar with buttons (`bottombar1`) or a
// bar with an input field (`bottombar2`). Both are made by the template "chat/view".
class ChatPanel {
 public:
  static void Describe(Description<ChatPanel>& type);
  virtual ~ChatPanel() = default;

  // Opens the device's on-screen keyboard. If there is none, shows the input field instead.
  void OpenTouchKeyBoard();
  void OnButtonClick_SendMessage();
  void CloseChatKeyboard() { keyboard.Close(); }
  void EnterPressed(const std::string& text);
  // Sends the text in the input field.
  virtual void OnSend_ChatMessage() = 0;
  virtual void SelectedEmojiSticker(int emojiIndex);
  // The first shows the input field in place of the buttons, the second the buttons in place of the input field.
  void Bottombar1Close();
  void Bottombar2Close();
  void SetRequestTimerUI();

 protected:
  // The local store has the time of the last request for lives under `askTimeKey`. A `keyboardLimit` of 0 means no
  // limit.
  ChatPanel(const char* askTimeKey, int keyboardLimit) : askTimeKey(askTimeKey), keyboardLimit(keyboardLimit) {}

  // Whether the player can write now. If they are offline or signed out, for example, a toast says so.
  virtual bool MayWriteElseSay() const;
  virtual Promise<CloudResult> GenerateMessage(MessageType kind, std::string text) = 0;
  // Returns how long the player must wait before the next request for lives.
  virtual TimeSpan RestLeft() const = 0;

  // Call this in every frame. When the player has finished typing on the device's keyboard, sends the text.
  void FollowKeyboard();
  // Shows the buttons at once, without fading.
  void ResetBars();
  // Whether the text in the input field can be sent. If characters had to be removed from it, shows the input field
  // with the rest.
  bool CleanAndCheckText(bool trimsCleanedEnd = false);
  void SendText();
  // Call this when the player begins to write to somebody else. Empties the input field. Messages that are still being
  // sent no longer change it.
  void ResetText();
  void AskForLives(int count);

  Ref<InputField> inputField;
  Ref<GameObject> bottombar1;
  Ref<GameObject> bottombar2;
  Ref<GameObject> requestLifeParent;
  Ref<GameObject> requestLifeTimerParent;
  Ref<Text> requestLifeTimerText;

 private:
  const char* askTimeKey;
  int keyboardLimit;
  ChatKeyboard keyboard;
  ChatSending sending;
  int textResets = 0;
};
