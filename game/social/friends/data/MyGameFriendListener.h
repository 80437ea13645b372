#pragma once

struct DocumentChanges;

// Listens to the chats of the player's friends, and passes every change on to GameFriendsManager.
namespace MyGameFriendListener {

// Listens to new friendships, and stops for those that have ended. Call this whenever the list of friends changes.
void StartListenerIfNot();
void StartListener();
void OnDataChangeDetected(const DocumentChanges& snapshot);
void RemoveFirebaseListerners();

}  // namespace MyGameFriendListener
