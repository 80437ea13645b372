#pragma once

#include <optional>
#include <string>

#include "engine/objects/Callback.h"
#include "engine/time/Promise.h"
#include "game/deeds/DocumentNames.h"

namespace FirebaseDBRoots {

inline constexpr auto& UniqueIDPlatformRoot = FirebaseDocumentPaths::UniqueIDPlatformRoot;

}  // namespace FirebaseDBRoots

// Tells that this device has switched to another unique id, because the account had one already.
struct UniqueIDResult {
  bool isFoundNewUniqueID = false;
  std::string newUniqueID;
  bool isNeedToClearCurrentProgress = false;
};

// Finds or creates a player's unique id, which all their accounts and devices share. If the account has an id already,
// that one is used. Otherwise the account gets the id of this device, or a new one.
//
// `Platform` names the account's provider, for example "Apple", and `PlatformID` is the account's id there. The "stored
// id" is the unique id that this device uses now.
namespace FirebaseUniqueIDManager {

inline constexpr char DeviceKey[] = "Device";

// Empty if the cloud has no id. Null if the cloud did not answer.
using FoundID = std::optional<std::string>;
using ResultHandler = Callback<const std::optional<UniqueIDResult>&>;

// Finds the right unique id for this account, stores it on this device, and links the account to it. Returns false if
// that fails. `uniqueIdResult` is called only after a success: with the new id if this device has switched to another
// one, otherwise with null.
Promise<bool> ConfigureLoginWithUniqueID(std::string Platform, std::string PlatformID,
                                         ResultHandler uniqueIdResult = {});
bool IsUniqueIDFoundInLocal();

// Returns the account's unique id. If the account has none and this device stores no id either, returns the one under
// which the device is registered in the cloud.
Promise<FoundID> IsUniqueIDExistInServerFor(const std::string& Platform, const std::string& PlatformID);
inline Promise<FoundID> GetUniquieIDifFoundInServer(const std::string& Platform, const std::string& PlatformID) {
  return IsUniqueIDExistInServerFor(Platform, PlatformID);
}
// True if the document of this id lists a device, but no accounts.
Promise<bool> GetUniquieIDDataifFoundInServer(const std::string& uniqueID);

// Whether a player has been deleted. `Unknown` means that the cloud did not answer. The document of a deleted player
// stays, but without content, so that the id is never used again.
enum class DeletionState { Unknown, Kept, Deleted };
Promise<DeletionState> DeletionStateOf(const std::string& uniqueID);
// Checks whether the player of this device was deleted on another one. If so, the game saves nothing any more, and
// shows the player a message.
Promise<DeletionState> LookForDeletion();

// Whose games would be merged if an account signed in on this device.
enum class SignInConflict {
  // No conflict. For example, it is a player's first account, or their own account on a new device.
  None,
  // The account has a unique id, but this device stores the id of another player.
  AnotherPlayer,
  // The account is new, but the game on this device already belongs to another account, perhaps somebody else's.
  SharedDevice,
  // The account has a game already. The game on this device belongs to no account, but is past the first levels.
  GuestsGame,
  // The player of this device was deleted, so the game here must not be merged with any other.
  DeletedGame,
};
// Checks what would be merged if this account signed in here. The promise is rejected if the cloud does not answer.
Promise<SignInConflict> FindSignInConflict(std::string Platform, std::string PlatformID);

// Registers this account and this device under a new unique id, and returns it. An account that has an id already keeps
// it. Returns an empty text if the cloud issues no id.
Promise<std::string> GenerateAndGetUniqueId(const std::string& Platform, const std::string& PlatformID);
// Registers the account under a new unique id of its own, and returns it, or an empty text if that fails. An account
// that was linked to the stored id is removed there. This device keeps the stored id.
Promise<std::string> GiveOwnId(std::string Platform, std::string PlatformID);
// Whether accounts of several people are linked to the stored id. If the cloud does not answer, this device's own list
// decides.
Promise<bool> IsShared();
// Links an account to the stored id, and registers this device there. With DeviceKey, only registers the device.
Promise<bool> AddPlatformEntryInServer(const std::string& PlatformsKey, const std::string& PlatformValues);
// Deletes the document of this id, and returns whether that worked. `response` is called in any case.
Promise<bool> DeleteId(const std::string& id, Callback<> response = {});

}  // namespace FirebaseUniqueIDManager
