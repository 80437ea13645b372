#pragma once

#include <map>

#include "engine/objects/Component.h"
#include "engine/time/Routine.h"
#include "game/social/chat/rows/ChatMessageContentSetter.h"
#include "game/social/chat/rows/ScrollPositionDetector.h"

class InfiniteScroll_Chat;
struct InfiniteScrollData;

// Shows the messages of CurrentTeam_ChatManager in the rows of the team chat, and keeps them up to date.
class TeamChatMessageUIHandler final : public Component, public IScrollPositionMessagesReceiver {
 public:
  static inline Ref<TeamChatMessageUIHandler> Instance;

  static void Describe(Description<TeamChatMessageUIHandler>& type);

  void OnPanelOpen() { CheckForNewChatMessagesData(); }
  void TeamsPanel_onTeamPanelChatModified() { CheckForNewChatMessagesData(); }
  void GoToBottom();
  void OnClearChatGenerationData();
  // Forgets all rows and their heights, and fills the list again.
  void Regen();
  // Only empties the list on the screen. GenerateMessages fills it again.
  void Clear();
  void GenerateMessages();
  int GetChatCount() const { return int(chatMessageDatas.size()); }

  void OnCreated() override { Instance = this; }
  void OnEnabled() override;
  void OnDisabled() override;

  // The messages that have a row.
  MessageList chatMessageDatas;

 private:
  struct Measured {
    std::string text;
    float height = 0;
    // What the row shows. This stays the same object as long as the row is shown, because the list recognizes the row
    // by it.
    std::shared_ptr<InfiniteScrollData> row;
  };

  void CheckForNewChatMessagesData();
  Routine MessageGenerateRoutine(MessageList chatMessages);
  bool IsShown(const MessagePtr& message) const;
  // Measures the message's row. Returns false if its height is already known.
  bool Measure(const MessagePtr& message);
  void ShowMessages();
  void InsertRows();

  Ref<ChatMessageContentSetter> chatMessageContentSetter;
  Ref<InfiniteScroll_Chat> infiniteScroll;
  int numberOfSetMessagesPerFrame = 10;
  // The messages that were measured. Hidden messages are left out, and checked again each time, because they may become
  // visible.
  std::map<MessagePtr, Measured> calculatedMessageShowInformation;
  Running messageGenerationRoutine;
};
