#pragma once

#include <string>

// Whose cloud copy this device keeps. A sign-out does not change it.
namespace DataSaveWithoutLogin {

// The unique id; empty when there is none.
std::string UserID();
// From now on the copy is that of another id, and unread.
void ChangeUserID(const std::string& id);

// Until it has been merged, a write would replace progress that this device has never seen.
bool IsCopyUnread();
void MarkCopyUnread();
void MarkCopyRead();
// A merge has brought a restart, which did not wait for the copy to be written.
bool IsMergeUnsaved();
void NoteMergeSaved(bool isSaved);
// The copy is no longer there: the player was deleted, or the server has lost it. Nothing is written until that is
// known.
bool IsCopyGone();
void MarkCopyGone();
// He was deleted on another device. Once he has read of it, the game begins anew here too.
void EndDeletedGame();

// Whether there is a network and an id.
bool CanWriteDataToServer();

}  // namespace DataSaveWithoutLogin
