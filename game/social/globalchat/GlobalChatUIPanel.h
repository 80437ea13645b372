#pragma once

#include <memory>
#include <vector>

#include "engine/objects/Component.h"
#include "engine/time/Routine.h"
#include "game/social/chat/screen/ChatPanel.h"
#include "game/social/globalchat/GlobalChatData.h"

class ChatMessageContentSetter;
class InfiniteScroll_Chat;
class SetChatHeight;
struct GlobalChatInfiniteScrollData;
struct MessageShowInformation;

// The global chat's screen. It shows the newest messages, and below them the bars with which the player sends texts and
// stickers and asks everybody for lives.
class GlobalChatUIPanel final : public Component, public ChatPanel {
 public:
  static constexpr char kAskTimeKey[] = "AskHeart_TimerGlobalChat";

  static inline Ref<GlobalChatUIPanel> Instance;

  static void Describe(Description<GlobalChatUIPanel>& type);
  static bool IsInitialized();

  // The device's keyboard has no limit (0), because the input field cuts texts that are too long.
  GlobalChatUIPanel() : ChatPanel(kAskTimeKey, 0) {}

  // Loads the messages when the tab opens. Rows of an earlier opening are kept.
  void OnOpenPopUp();
  void OnClosePopUp() {}
  void UpdateMessageView();
  void Regen();
  void Clear();

  void OnSend_ChatMessage() override;
  void OnButtonClick_Sticker();
  void OnButtonClick_RequestLifeFromGameFriend();

  void OnCreated() override { Instance = this; }
  void OnStart() override;
  void OnEnabled() override;
  void OnUpdate() override;

 private:
  void ResetView();
  Routine LoadChatRoutine();
  Routine MessageGenerateRoutine(std::vector<GlobalChatData> entries);
  void InsertRow(const GlobalChatData& entry, const MessageShowInformation& information);
  GlobalChatData* FindRow(const GlobalChatData& entry) const;
  void OnEntryAdded(const GlobalChatData& entry);
  void OnEntryModified(const GlobalChatData& entry);
  bool MayWriteElseSay() const override;
  Promise<CloudResult> GenerateMessage(MessageType kind, std::string text) override;
  TimeSpan RestLeft() const override;

  Ref<GameObject> Loader;
  Ref<GameObject> NoRecordFound;
  Ref<SetChatHeight> setChatHeight;
  Ref<ChatMessageContentSetter> chatMessageContentSetter;
  Ref<InfiniteScroll_Chat> infiniteScroll;
  int numberOfSetMessagesPerFrame = 25;

  // The messages that have a row.
  std::vector<std::shared_ptr<GlobalChatInfiniteScrollData>> chatMessageDatas;
  Running messageGenerationRoutine;
  // True while LoadChatRoutine fills the rows. New messages are ignored meanwhile, and the routine adds them when it
  // has finished.
  bool isFilling = false;
};
