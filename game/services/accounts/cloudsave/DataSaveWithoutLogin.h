#pragma once

#include <string>

// Tells which cloud save this device uses, and in which state it is. Signing out does not change that.
namespace DataSaveWithoutLogin {

// The player's unique id, or empty.
std::string UserID();
// Switches to the cloud save of another id, which then counts as unread.
void ChangeUserID(const std::string& id);

// An unread cloud save must be merged before anything is written. Otherwise the write would replace progress that this
// device has never seen.
bool IsCloudSaveUnread();
void MarkCloudSaveUnread();
void MarkCloudSaveRead();
// True if the game restarted after a merge before it had written the result back.
bool IsMergeUnsaved();
void NoteMergeSaved(bool isSaved);
// True if the cloud save has disappeared: the player was deleted, or the server has lost it. Nothing is written until
// the game knows which.
bool IsCloudSaveGone();
void MarkCloudSaveGone();
// The player was deleted on another device. Shows a message, then restarts the game here too.
void EndDeletedGame();

// True if there is a network and a unique id.
bool CanWriteDataToServer();

}  // namespace DataSaveWithoutLogin
