#pragma once

#include <string>

#include "engine/objects/Event.h"

// Counts the messages in the team's chat that the player has not seen yet, for the badge on the Team button. The main
// screen starts this, even if the player never opens the chat.
namespace TeamChatNews {

// The number of unread messages has changed.
inline Event<> OnChanged;

// Starts to watch the chat of this team, unless it is watched already. An empty id stops watching. Call this also when
// the player's team has changed. The badge counts requests to join only for the team's leader, who may be another
// player now.
void Follow(const std::string& teamId);
int Count();
// Call this when the chat opens and when it closes. While it is open, all messages count as seen.
void SetChatOpen(bool isOpen);

}  // namespace TeamChatNews
