#pragma once

#include "engine/objects/Component.h"
#include "engine/time/Routine.h"
#include "game/social/chat/screen/ChatPanel.h"

// The bars below the team chat. The player sends texts and stickers there, and asks for lives.
class ChatTeamPanel final : public Component, public ChatPanel {
 public:
  static constexpr char kAskTimeKey[] = "AskHeart_Timer";

  static inline Ref<ChatTeamPanel> THIS;

  static void Describe(Description<ChatTeamPanel>& type);
  ChatTeamPanel();

  void Initilized();
  void ChatPanelActive();
  // Shows the buttons, and starts to follow the team's chat unless it is followed already.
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
  // If the database has not sent the chat's messages after some seconds, says why the chat is empty: there is no
  // network, or the server is away.
  void ExplainEmptyChat();
  Routine Activate();

  bool isInitilized = false;
  bool wasReachable = true;
  Ref<GameObject> silence;
  double silentSince = 0;
};
