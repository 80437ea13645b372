#pragma once

#include "engine/objects/Component.h"
#include "engine/time/Routine.h"
#include "game/social/chat/screen/ChatPanel.h"

// The bars below the team chat: a text, a sticker, and asking for lives with its rest.
class ChatTeamPanel final : public Component, public ChatPanel {
 public:
  static constexpr char kAskTimeKey[] = "AskHeart_Timer";

  static inline Ref<ChatTeamPanel> THIS;

  static void Describe(Description<ChatTeamPanel>& type);
  ChatTeamPanel();

  void Initilized();
  void ChatPanelActive();
  // Follows the team's chat, unless that is done already.
  void Show();

  void SendMessageBtnClick(const std::string& str) { EnterPressed(str); }
  void OnSend_ChatMessage() override;
  void StickerBtnClick();
  void SelectedEmojiSticker(int emojiIndex) override;
  void AskHeartBtnClick();

  void OnCreated() override { THIS = this; }
  void OnStart() override { Initilized(); }
  void OnUpdate() override;

 private:
  bool MayWriteElseSay() const override;
  Promise<CloudResult> GenerateMessage(MessageType messageType, std::string msg) override;
  TimeSpan RestLeft() const override;
  // An empty chat says why, while neither a network nor the server tells what is in it.
  void ExplainEmptyChat();
  Routine Activate();

  bool isInitilized = false;
  bool wasReachable = true;
  Ref<GameObject> silence;
  double silentSince = 0;
};
