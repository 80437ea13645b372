#include "game/services/accounts/signin/FirebaseUniqueIDManager.h"

#include "engine/cloud/Accounts.h"
#include "engine/cloud/Cloud.h"
#include "engine/cloud/Documents.h"
#include "engine/objects/Log.h"
#include "engine/objects/Strings.h"
#include "engine/time/Routine.h"
#include "game/core/cloud/FirebaseInit.h"
#include "game/core/globals/GlobalVariable.h"
#include "game/core/services/DebugClass.h"
#include "game/core/services/InternetChecker.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/MyDB.h"
#include "game/core/store/SPrefs.h"
#include "game/services/accounts/cloudsave/DataDeletion.h"
#include "game/services/accounts/cloudsave/DataSaveWithoutLogin.h"
#include "game/services/accounts/signin/MyLoginManager.h"
#include "game/services/accounts/signin/PlatformEntriesInLocal.h"

namespace FirebaseUniqueIDManager {
namespace {

// Returns the collection that has one document for each unique id, with the player's accounts and device. If the cloud
// can't start, the collection is null, and every call on it fails.
Promise<CollectionRef> Platforms() {
  return FirebaseInit::InitFirebase().Then(Forever(),
                                           [] { return Documents::In(FirebaseDBRoots::UniqueIDPlatformRoot); });
}

// Returns the name under which the cloud knows this device. Call this only after the cloud has started.
std::string ThisDevice() { return Cloud::GetAccounts()->DeviceId(); }

void CopyToMirror(const Document& document) {
  PlatformEntriesInLocal mirror;
  for (const auto& [key, accounts] : document.GetFields()) {
    if (key == DeviceKey) continue;
    std::erase_if(mirror.AllPlatforms, [&](const PlatformEntry& entry) { return entry.PlatformKey == key; });
    for (const FieldValue& account : accounts.Items()) mirror.RegisterPlatformInLocal(key, account.Text());
  }
  mirror.SavePlatformEntries();
}

FoundID TakeFirst(const DocumentList& list) {
  if (!list.IsFound()) return std::nullopt;
  if (list.documents.empty()) return "";
  const std::string id = list.documents.front().Id();
  DebugClass::DebugNormalMessage(list.documents.size() == 1 ? "FoundJustOne" : "FoundMultipleUniqueId For :", id);
  if (!IsUniqueIDFoundInLocal() || id == DataSaveWithoutLogin::UserID()) CopyToMirror(list.documents.front());
  return id;
}

Promise<std::string> Enter(const std::string& platform, const std::string& account, const std::string& leaves) {
  return FirebaseInit::InitFirebase().Then(Forever(), [=] {
    if (!Cloud::IsStarted()) return Promise<std::string>::Done("");
    return Documents::AddPlayer({{{DeviceKey, ThisDevice()}, {platform, FieldValue::List({account})}}, leaves});
  });
}

void CopyToMirror(const std::string& platform, const std::string& account) {
  PlatformEntriesInLocal mirror;
  mirror.RegisterPlatformInLocal(platform, account);
  mirror.SavePlatformEntries();
}

Promise<CloudResult> Link(const std::string& platform, const std::string& account) {
  return Platforms()
      .Then(Forever(),
            [=](const CollectionRef& all) {
              Fields fields = {{DeviceKey, ThisDevice()}};
              if (platform != DeviceKey) fields[platform] = FieldValue::Union(account);
              return all.At(DataSaveWithoutLogin::UserID()).Merge(fields);
            })
      .Then(Forever(), [platform, account](CloudResult result) {
        if (result == CloudResult::Done) CopyToMirror(platform, account);
        if (result != CloudResult::Done) Log::Warning("FirebaseUniqueIDManager :: errror : ", EnumName(result));
        return result;
      });
}

Promise<CloudResult> TakeNewId(const std::string& platform, const std::string& account) {
  return GenerateAndGetUniqueId(platform, account).Then(Forever(), [platform, account](const std::string& id) {
    if (id.empty()) {
      Log::Warning("Not Set : ");
      return CloudResult::Failed;
    }
    DataSaveWithoutLogin::ChangeUserID(id);
    CopyToMirror(platform, account);
    return CloudResult::Done;
  });
}

// Switches this device from the stored unique id to `id`. Deletes the document of the old id if it lists no accounts,
// because nobody could find it again.
Routine SwitchTo(std::string id) {
  const std::string left = DataSaveWithoutLogin::UserID();
  // The server keeps the document of a deleted id, but without content, as if the player had deleted their data. So
  // forget the old id's accounts first. If the game is killed after that, HasAccountsHere returns false, and nobody
  // takes this for a deletion.
  SPrefs::DeleteKey(DBKeys::EmailEntrysForDBDocument);
  if (co_await GetUniquieIDDataifFoundInServer(left) == true) co_await DeleteId(left);
  DataSaveWithoutLogin::ChangeUserID(id);
  co_await AddPlatformEntryInServer(DeviceKey, ThisDevice());
}

Routine Configure(std::string platform, std::string account, ResultHandler tell, Promise<bool> done) {
  const FoundID found = (co_await IsUniqueIDExistInServerFor(platform, account)).value_or(std::nullopt);
  if (!found) co_return done.Resolve(false);

  const std::string stored = DataSaveWithoutLogin::UserID();
  if (!stored.empty() && !found->empty() && *found != stored) {
    co_await SwitchTo(*found);
    tell(UniqueIDResult{true, *found});
    co_return done.Resolve(true);
  }

  CloudResult linked = CloudResult::Missing;
  if (stored.empty() && !found->empty()) DataSaveWithoutLogin::ChangeUserID(*found);
  if (IsUniqueIDFoundInLocal()) {
    // Link the account if that isn't done yet. Otherwise the player would not find their progress on the next device.
    const bool isLinked = *found == stored && !PlatformEntriesInLocal().IsNeedToDoEntryInServer(account);
    linked = isLinked ? CloudResult::Done : (co_await Link(platform, account)).value_or(CloudResult::Failed);
  }
  // Take a new id if this device has none. Do the same if the server refuses to link a new account, because the stored
  // id no longer belongs to this device. The game that is played here then goes on under the new id.
  if (linked == CloudResult::Missing || (linked == CloudResult::Refused && found->empty()))
    linked = (co_await TakeNewId(platform, account)).value_or(CloudResult::Failed);
  if (linked != CloudResult::Done) co_return done.Resolve(false);
  tell(std::nullopt);
  done.Resolve(true);
}

// False if the game on this device is still in the first levels, which cost no lives. Those are soon played again, so a
// sign-in may merge such a game without asking.
bool IsPastFirstLevels() { return MyDB::GetIntData(DBKeys::Level) > GlobalVariable::MaxLevelToRemoveLifeDeduction; }

// True if the game on this device belongs to a player with accounts. Only then does an empty document of the stored id
// mean that the player was deleted. Otherwise this device may just have been switching to another id.
bool HasAccountsHere() {
  return IsUniqueIDFoundInLocal() && (MyLoginManager::IsLoggedIn() || PlatformEntriesInLocal().HasAccounts());
}

bool IsDeleted(const Document& player) { return player.IsFound() && player.GetFields().empty(); }

bool HasAccounts(const Document& player) { return player.GetFields().size() > size_t(player.Has(DeviceKey)); }

Routine SearchSignInConflict(std::string platform, std::string account, Promise<SignInConflict> conflict) {
  using enum SignInConflict;
  const std::string stored = DataSaveWithoutLogin::UserID();
  const std::optional<CollectionRef> all = co_await Platforms();
  if (!all) co_return conflict.Reject("no cloud");
  const std::optional<DocumentList> known = co_await all->Where(platform, Is::Contains, account).Get();
  if (!known || !known->IsFound()) co_return conflict.Reject("the account cannot be looked up");

  Document here;
  if (!stored.empty()) {
    here = (co_await all->At(stored).Get()).value_or(Document{CloudResult::Failed});
    if (!here.IsFound() && here.result != CloudResult::Missing) co_return conflict.Reject("the id cannot be read");
    if (IsDeleted(here) && HasAccountsHere()) {
      DataSaveWithoutLogin::EndDeletedGame();
      co_return conflict.Resolve(DeletedGame);
    }
  }
  if (!known->documents.empty()) {
    if (known->documents.front().Id() == stored) co_return conflict.Resolve(None);
    if (HasAccounts(here)) co_return conflict.Resolve(AnotherPlayer);
    co_return conflict.Resolve(IsPastFirstLevels() ? GuestsGame : None);
  }
  if (!stored.empty()) {
    const bool isKnownHere = !PlatformEntriesInLocal().IsNeedToDoEntryInServer(account);
    co_return conflict.Resolve(!isKnownHere && HasAccounts(here) ? SharedDevice : None);
  }

  // This is a new installation. It would take over the id under which the device was registered before, so check
  // whether that id has accounts.
  const std::optional<DocumentList> earlier = co_await all->Where(DeviceKey, Is::Equal, ThisDevice()).Get();
  if (!earlier || !earlier->IsFound()) co_return conflict.Reject("the device cannot be looked up");
  if (!earlier->documents.empty()) here = earlier->documents.front();
  conflict.Resolve(HasAccounts(here) ? SharedDevice : None);
}

}  // namespace

Promise<bool> ConfigureLoginWithUniqueID(std::string Platform, std::string PlatformID, ResultHandler uniqueIdResult) {
  if (!InternetChecker::IsConnectedtoInternet() || Platform.empty() || PlatformID.empty()) {
    return Promise<bool>::Done(false);
  }
  const Promise<bool> done;
  RunFor(Forever(), Configure(std::move(Platform), std::move(PlatformID), std::move(uniqueIdResult), done));
  return done;
}

bool IsUniqueIDFoundInLocal() { return !DataSaveWithoutLogin::UserID().empty(); }

Promise<FoundID> IsUniqueIDExistInServerFor(const std::string& Platform, const std::string& PlatformID) {
  return Platforms().Then(Forever(), [Platform, PlatformID](const CollectionRef& all) {
    const auto orByDevice = [all](const FoundID& id) {
      if (id != "" || IsUniqueIDFoundInLocal()) return Promise<FoundID>::Done(id);
      return all.Where(DeviceKey, Is::Equal, ThisDevice()).Get().Then(Forever(), &TakeFirst);
    };
    return all.Where(Platform, Is::Contains, PlatformID).Get().Then(Forever(), &TakeFirst).Then(Forever(), orByDevice);
  });
}

Promise<bool> GetUniquieIDDataifFoundInServer(const std::string& uniqueID) {
  return Platforms()
      .Then(Forever(), [uniqueID](const CollectionRef& all) { return all.At(uniqueID).Get(); })
      .Then(Forever(),
            [](const Document& document) { return document.GetFields().size() == 1 && document.Has(DeviceKey); });
}

Promise<DeletionState> DeletionStateOf(const std::string& uniqueID) {
  return Platforms()
      .Then(Forever(), [uniqueID](const CollectionRef& all) { return all.At(uniqueID).Get(); })
      .Then(Forever(), [](const Document& player) {
        if (player.IsFound()) return IsDeleted(player) ? DeletionState::Deleted : DeletionState::Kept;
        return player.result == CloudResult::Missing ? DeletionState::Kept : DeletionState::Unknown;
      });
}

Promise<DeletionState> LookForDeletion() {
  if (!HasAccountsHere()) return Promise<DeletionState>::Done(DeletionState::Kept);
  const std::string id = DataSaveWithoutLogin::UserID();
  return DeletionStateOf(id).Then(Forever(), [id](DeletionState state) {
    const bool isNews = state == DeletionState::Deleted && id == DataSaveWithoutLogin::UserID();
    if (isNews && !DataDeletion::IsPending()) DataSaveWithoutLogin::EndDeletedGame();
    return state;
  });
}

Promise<SignInConflict> FindSignInConflict(std::string Platform, std::string PlatformID) {
  const Promise<SignInConflict> conflict;
  RunFor(Forever(), SearchSignInConflict(std::move(Platform), std::move(PlatformID), conflict));
  return conflict;
}

Promise<std::string> GenerateAndGetUniqueId(const std::string& Platform, const std::string& PlatformID) {
  return Enter(Platform, PlatformID, "");
}

Promise<std::string> GiveOwnId(std::string Platform, std::string PlatformID) {
  const bool hasShared = IsUniqueIDFoundInLocal() && !PlatformEntriesInLocal().IsNeedToDoEntryInServer(PlatformID);
  return Enter(Platform, PlatformID, hasShared ? DataSaveWithoutLogin::UserID() : "");
}

Promise<bool> IsShared() {
  return Platforms()
      .Then(Forever(), [](const CollectionRef& all) { return all.At(DataSaveWithoutLogin::UserID()).Get(); })
      .Then(Forever(), [](const Document& player) {
        if (player.IsFound() && player.Id() == DataSaveWithoutLogin::UserID()) CopyToMirror(player);
        return PlatformEntriesInLocal().HasSeveralPeople();
      });
}

Promise<bool> AddPlatformEntryInServer(const std::string& PlatformsKey, const std::string& PlatformValues) {
  return Link(PlatformsKey, PlatformValues).Then(Forever(), [](CloudResult result) {
    return result == CloudResult::Done;
  });
}

Promise<bool> DeleteId(const std::string& id, Callback<> response) {
  return Platforms()
      .Then(Forever(), [id](const CollectionRef& all) { return all.At(id).Delete(); })
      .Then(Forever(), [id, response](CloudResult result) {
        if (result == CloudResult::Done) DebugClass::DebugNormalMessage("Log Error :: Deleted ID : ", id);
        response();
        return result == CloudResult::Done;
      });
}

}  // namespace FirebaseUniqueIDManager
