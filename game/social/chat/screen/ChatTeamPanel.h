#pragma once

#include "engine/motion/Tween.h"
#include "engine/objects/Component.h"
#include "engine/time/Routine.h"
#include "game/social/chat/MessageTypesClass.h"
#include "game/social/chat/screen/ChatKeyboard.h"
#include "game/social/chat/screen/ChatSending.h"

class Button;
class InputField;
class Text;

// The bars below the team chat: a text, a sticker, and asking for lives with its rest.
class ChatTeamPanel final : public Component {
 public:
  static constexpr char kAskTimeKey[] = "AskHeart_Timer";

  static inline Ref<ChatTeamPanel> THIS;

  static void Describe(Description<ChatTeamPanel>& type);

  void Initilized();
  void ChatPanelActive();
  // Follows the team's chat, unless that is done already.
  void Show();

  void ChatBtnClick();
  void OpenTouchKeyBoard();
  void CloseChatKeyboard() { keyboard.Close(); }
  void SendBtnClick();
  void SendMessageBtnClick(std::string str);
  void StickerBtnClick();
  void SelectedEmojiSticker(int emojiIndex);
  void AskHeartBtnClick();

  void Bottombar1Close();
  void Bottombar2Close();
  void SetAskHeartBtn();
  void SetTimer();

  void OnCreated() override { THIS = this; }
  void OnStart() override { Initilized(); }
  void OnUpdate() override;

 private:
  bool MayWrite() const;
  // An empty chat says why, while neither a network nor the server tells what is in it.
  void ShowSilence();
  Routine Activate();
  Promise<CloudResult> GenerateMessage(MessageType messageType, std::string msg);

  bool isInitilized = false;
  Ref<GameObject> bottombar1;
  Ref<GameObject> bottombar2;
  Ref<InputField> ChatMessage_inp;
  Ref<Text> AskHeartTimertext;
  Ref<GameObject> WaitAskHeartBtn;
  Ref<Button> AskHeartBtn;
  bool isHeartBtnOn = true;
  bool wasReachable = true;
  Ref<GameObject> silence;
  double silentSince = 0;
  ChatKeyboard keyboard;
  ChatSending sending;
  Tween countdown;
};
