#pragma once

#include "engine/time/TimeSpan.h"
#include "game/social/chat/screen/ChatKeyboard.h"
#include "game/social/chat/screen/ChatSending.h"

class InputField;
class Text;
enum class MessageType;

// What the screens of all three chats do alike. Below the rows the buttons and the text entry take each other's place:
// see the template "chat/view".
class ChatPanel {
 public:
  static void Describe(Description<ChatPanel>& type);
  virtual ~ChatPanel() = default;

  // The device's keyboard or, where there is none, the text entry.
  void OpenTouchKeyBoard();
  void OnButtonClick_SendMessage();
  void CloseChatKeyboard() { keyboard.Close(); }
  void EnterPressed(const std::string& text);
  // Sends what stands in the field.
  virtual void OnSend_ChatMessage() = 0;
  virtual void SelectedEmojiSticker(int emojiIndex);
  // From the buttons to the entry, and back.
  void Bottombar1Close();
  void Bottombar2Close();
  void SetRequestTimerUI();

 protected:
  // The key holds when the player has last asked for lives. A limit of 0 is none.
  ChatPanel(const char* askTimeKey, int keyboardLimit) : askTimeKey(askTimeKey), keyboardLimit(keyboardLimit) {}

  // What fails tells the player why.
  virtual bool MayWriteElseSay() const;
  virtual Promise<CloudResult> GenerateMessage(MessageType kind, std::string text) = 0;
  // Until he may ask for lives again.
  virtual TimeSpan RestLeft() const = 0;

  // In every frame.
  void FollowKeyboard();
  // Back to the buttons without fading.
  void ResetBars();
  // What is left of a text that cannot be sent shows in the entry.
  bool CleanAndCheckText(bool trimsCleanedEnd = false);
  void SendText();
  // For another listener. What was sent before leaves the entry alone from now on, whatever becomes of it.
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
