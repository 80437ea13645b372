#pragma once

struct DocumentChanges;

// Keeps the manager's friendship records current. It hears only the friendships that the held friends record names.
namespace MyGameFriendListener {

// Starts listening, also when the held record names other friendships than are listened to.
void StartListenerIfNot();
void StartListener();
void OnDataChangeDetected(const DocumentChanges& snapshot);
void RemoveFirebaseListerners();

}  // namespace MyGameFriendListener
