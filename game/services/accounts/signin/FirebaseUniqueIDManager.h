#pragma once

#include <optional>
#include <string>

#include "engine/objects/Callback.h"
#include "engine/time/Promise.h"
#include "game/deeds/DocumentNames.h"

namespace FirebaseDBRoots {

inline constexpr auto& UniqueIDPlatformRoot = FirebaseDocumentPaths::UniqueIDPlatformRoot;

}  // namespace FirebaseDBRoots

// The device has gone over to an id that the account had already.
struct UniqueIDResult {
  bool isFoundNewUniqueID = false;
  std::string newUniqueID;
  bool isNeedToClearCurrentProgress = false;
};

// One id for all accounts and devices of a player: that of the account, else that of the device, else a new one.
namespace FirebaseUniqueIDManager {

inline constexpr char DeviceKey[] = "Device";

// Empty when the cloud knows none; none when it could not be asked.
using FoundID = std::optional<std::string>;
using ResultHandler = Callback<const std::optional<UniqueIDResult>&>;

// True when the right id is stored and the account is linked to it; only then is the handler called.
Promise<bool> ConfigureLoginWithUniqueID(std::string Platform, std::string PlatformID,
                                         ResultHandler uniqueIdResult = {});
bool IsUniqueIDFoundInLocal();

// The account's id. While the device has none, also the one under which the device is registered.
Promise<FoundID> IsUniqueIDExistInServerFor(const std::string& Platform, const std::string& PlatformID);
inline Promise<FoundID> GetUniquieIDifFoundInServer(const std::string& Platform, const std::string& PlatformID) {
  return IsUniqueIDExistInServerFor(Platform, PlatformID);
}
// Whether that id's document holds a device and nothing else.
Promise<bool> GetUniquieIDDataifFoundInServer(const std::string& uniqueID);

// What became of a player. Whoever was deleted keeps an empty entry, so that his id never comes back.
enum class DeletionState { Unknown, Kept, Deleted };
Promise<DeletionState> DeletionStateOf(const std::string& uniqueID);
// Of the player whose game is on this device. If another one has deleted him, nothing of it is saved any more, and he
// is told.
Promise<DeletionState> LookForDeletion();

// Whose games would become one if this account signed in here.
enum class SignInConflict {
  // Nobody else's: a guest's and his first account, or the player's own on a new device.
  None,
  // The account belongs to somebody else than the accounts of the stored id do.
  AnotherPlayer,
  // The account is new, but another one plays here already: perhaps somebody else's.
  SharedDevice,
  // The account has a game, and the one on this device, which belongs to none, is past the opening levels.
  GuestsGame,
  // The one on this device is that of a player who was deleted, and joins no other.
  DeletedGame,
};
// Rejected when the cloud could not be asked.
Promise<SignInConflict> FindSignInConflict(std::string Platform, std::string PlatformID);

// Has the store enter this account and this device under a new id. Empty when none was issued.
Promise<std::string> GenerateAndGetUniqueId(const std::string& Platform, const std::string& PlatformID);
// Registers an account under a new id of its own, which it answers; empty when that has failed. The stored id stays,
// but no longer leads there from this account.
Promise<std::string> GiveOwnId(std::string Platform, std::string PlatformID);
// Whether several people's accounts lead to the stored id, by the cloud, else by what this device knows.
Promise<bool> IsShared();
// Adds one account, or one device, to the document of the stored id.
Promise<bool> AddPlatformEntryInServer(const std::string& PlatformsKey, const std::string& PlatformValues);
// Whether it was deleted; `response` is called either way.
Promise<bool> DeleteId(const std::string& id, Callback<> response = {});

}  // namespace FirebaseUniqueIDManager
