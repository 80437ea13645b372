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
// True if a save has not arrived, or if the game has merged the cloud save but not written the result back. The next
// save must then write all documents. Otherwise only some of them would be up to date: a story task would be done on
// the player's other device, without the furniture that it has brought. After `IFirebaseDataSave::WriteLooksToServer`,
// this is true until a full save has arrived.
bool IsFullSaveOwed();
void OweFullSave(bool isOwed);
// True if the cloud save has disappeared: the player was deleted, or the server has lost it. Nothing is written until
// the game knows which.
bool IsCloudSaveGone();
void MarkCloudSaveGone();
// The player was deleted on another device. Shows a message, then restarts the game here too.
void EndDeletedGame();

// True if there is a network and a unique id.
bool CanWriteDataToServer();

}  // namespace DataSaveWithoutLogin
