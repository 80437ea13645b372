#pragma once

#include <string>

#include "engine/objects/Event.h"

// What the player's team has said since he last saw its chat. It is followed from home on, also while the chat is shut.
namespace TeamChatNews {

// The number of unread messages has changed.
inline Event<> OnChanged;

// Goes on where that team's chat is followed already; an empty id ends it.
void Follow(const std::string& teamId);
int Count();
// From its opening to its end nothing in it is news.
void SetChatOpen(bool isOpen);

}  // namespace TeamChatNews
