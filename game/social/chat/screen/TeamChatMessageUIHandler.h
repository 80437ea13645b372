#pragma once

#include <map>

#include "engine/objects/Component.h"
#include "engine/time/Routine.h"
#include "game/social/chat/rows/ChatMessageContentSetter.h"
#include "game/social/chat/rows/ScrollPositionDetector.h"

class InfiniteScroll_Chat;
struct InfiniteScrollData;

// Keeps the rows of the team chat in step with CurrentTeam_ChatManager.
class TeamChatMessageUIHandler final : public Component, public IScrollPositionMessagesReceiver {
 public:
  static inline Ref<TeamChatMessageUIHandler> Instance;

  static void Describe(Description<TeamChatMessageUIHandler>& type);

  void OnPanelOpen() { CheckForNewChatMessagesData(); }
  void TeamsPanel_onTeamPanelChatModified() { CheckForNewChatMessagesData(); }
  void GoToBottom();
  void OnClearChatGenerationData();
  // Forgets rows and measures, and fills anew.
  void Regen();
  // Empties the view only; GenerateMessages fills it again.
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
    // The row's data, the same object for as long as the row shows, so that the list knows it again.
    std::shared_ptr<InfiniteScrollData> row;
  };

  void CheckForNewChatMessagesData();
  Routine MessageGenerateRoutine(MessageList chatMessages);
  bool IsShown(const MessagePtr& message) const;
  // False when it had been measured with this text before.
  bool Measure(const MessagePtr& message);
  void ShowMessages();
  void InsertRows();

  Ref<ChatMessageContentSetter> chatMessageContentSetter;
  Ref<InfiniteScroll_Chat> infiniteScroll;
  int numberOfSetMessagesPerFrame = 10;
  // Of shown messages only: a refusal may not hold for long.
  std::map<MessagePtr, Measured> calculatedMessageShowInformation;
  Running messageGenerationRoutine;
};
