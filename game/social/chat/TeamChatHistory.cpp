/*
 * Keeps a shared pointer to one message list, and creates an empty list when the data is first
 * asked for.
 */
#include "game/social/chat/TeamChatHistory.h"

#include "engine/objects/PerApp.h"

namespace {

PerApp<std::shared_ptr<MessageList>> CurrentTeamChatHistory;

}  // namespace

bool TeamChatHistory::IsInitialized() { return *CurrentTeamChatHistory != nullptr; }

void TeamChatHistory::Initialize() { SetTeamChatHistory(std::make_shared<MessageList>()); }

MessageList& TeamChatHistory::CurrentTeamChatHistoryData() {
  if (!IsInitialized()) Initialize();
  return **CurrentTeamChatHistory;
}

void TeamChatHistory::SetTeamChatHistory(std::shared_ptr<MessageList> list) {
  *CurrentTeamChatHistory = std::move(list);
}

void TeamChatHistory::ClearTeamChatHistory() {
  // Empties the list in place, so other owners of the same list see it empty too. Initialize would
  // leave theirs unchanged.
  if (IsInitialized()) CurrentTeamChatHistoryData().clear();
}
