#include "game/services/accounts/signin/FirebaseUniqueIDManager.h"

#include <limits>

#include "engine/cloud/Documents.h"
#include "engine/objects/Log.h"
#include "engine/objects/Strings.h"
#include "engine/run/Device.h"
#include "engine/time/Routine.h"
#include "game/core/cloud/FirebaseInit.h"
#include "game/core/globals/GlobalVariable.h"
#include "game/core/services/DebugClass.h"
#include "game/core/services/InternetChecker.h"
#include "game/core/store/MyDB.h"
#include "game/services/accounts/cloudsave/DataSaveWithoutLogin.h"
#include "game/services/accounts/signin/PlatformEntriesInLocal.h"

namespace FirebaseUniqueIDManager {
namespace {

// None when the cloud does not start, and then every call on it fails.
Promise<CollectionRef> Platforms() {
  return FirebaseInit::InitFirebase().Then(Forever(),
                                           [] { return Documents::In(FirebaseDBRoots::UniqueIDPlatformRoot); });
}

void CopyToMirror(const Document& document) {
  PlatformEntriesInLocal mirror;
  for (const auto& [key, accounts] : document.GetFields()) {
    if (key == DeviceKey) continue;
    std::erase_if(mirror.AllPlatforms, [&](const PlatformEntry& entry) { return entry.PlatformKey == key; });
    for (const FieldValue& account : accounts.IsList() ? accounts.Items() : std::vector{accounts}) {
      mirror.RegisterPlatformInLocal(key, account.Text());
    }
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

// The stored id's document goes when no account would ever find it.
Routine SwitchTo(std::string id) {
  const std::string left = DataSaveWithoutLogin::UserID();
  if (co_await GetUniquieIDDataifFoundInServer(left) == true) co_await DeleteId(left);
  DataSaveWithoutLogin::ChangeUserID(id);
  co_await AddPlatformEntryInServer(DeviceKey, Device::Current().id);
}

// A device that has lost its secrets is a stranger to the id that it has stored: its document reads as missing.
Promise<bool> EnterUnderNewId(const std::string& platform, const std::string& account) {
  const auto enter = [=](const std::string& id) {
    if (id.empty()) return Promise<bool>::Done(false);
    DataSaveWithoutLogin::ChangeUserID(id);
    return AddPlatformEntryInServer(platform, account);
  };
  return Platforms()
      .Then(Forever(), [](const CollectionRef& all) { return all.At(DataSaveWithoutLogin::UserID()).Get(); })
      .Then(Forever(), [enter](const Document& entry) {
        if (entry.result != CloudResult::Missing) return Promise<bool>::Done(false);
        return GenerateAndGetUniqueId().Then(Forever(), enter);
      });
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

  if (stored.empty()) {
    std::string id = *found;
    if (id.empty()) id = (co_await GenerateAndGetUniqueId()).value_or("");
    if (id.empty()) {
      Log::Warning("Not Set : ");
      co_return done.Resolve(false);
    }
    DataSaveWithoutLogin::ChangeUserID(id);
  }
  // An account that is not linked would not find its progress on the next device.
  const bool isLinked =
      *found == stored && !stored.empty() && !PlatformEntriesInLocal().IsNeedToDoEntryInServer(account);
  if (!isLinked && co_await AddPlatformEntryInServer(platform, account) != true &&
      co_await EnterUnderNewId(platform, account) != true) {
    co_return done.Resolve(false);
  }
  tell(std::nullopt);
  done.Resolve(true);
}

// The opening levels, which cost no lives, are soon played again.
bool HasPlayed() { return MyDB::GetIntData(DBKeys::Level) > GlobalVariable::MaxLevelToRemoveLifeDeduction; }

bool HasAccounts(const Document& player) { return player.GetFields().size() > size_t(player.Has(DeviceKey)); }

// Old documents hold one account as a plain text.
bool HasAnotherAccount(const Document& player, const std::string& platform, const std::string& account) {
  return HasAccounts(player) && player[platform].Text() != account;
}

Routine FindMeeting(std::string platform, std::string account, Promise<Meeting> meeting) {
  using enum Meeting;
  const std::string stored = DataSaveWithoutLogin::UserID();
  const std::optional<CollectionRef> all = co_await Platforms();
  if (!all) co_return meeting.Reject("no cloud");
  const std::optional<DocumentList> known = co_await all->Where(platform, Is::Contains, account).Get();
  if (!known || !known->IsFound()) co_return meeting.Reject("the account cannot be looked up");

  Document here;
  if (!stored.empty()) {
    here = (co_await all->At(stored).Get()).value_or(Document{CloudResult::Failed});
    if (!here.IsFound() && here.result != CloudResult::Missing) co_return meeting.Reject("the id cannot be read");
  }
  if (!known->documents.empty()) {
    if (known->documents.front().Id() == stored) co_return meeting.Resolve(Nobody);
    if (HasAccounts(here)) co_return meeting.Resolve(AnotherPlayer);
    co_return meeting.Resolve(HasPlayed() ? GuestsGame : Nobody);
  }
  if (!stored.empty()) {
    const bool isKnownHere = !PlatformEntriesInLocal().IsNeedToDoEntryInServer(account);
    co_return meeting.Resolve(!isKnownHere && HasAnotherAccount(here, platform, account) ? SharedDevice : Nobody);
  }

  // A new installation, which would take up the id that the device had.
  const std::optional<DocumentList> earlier = co_await all->Where(DeviceKey, Is::Equal, Device::Current().id).Get();
  if (!earlier || !earlier->IsFound()) co_return meeting.Reject("the device cannot be looked up");
  if (!earlier->documents.empty()) here = earlier->documents.front();
  meeting.Resolve(HasAnotherAccount(here, platform, account) ? SharedDevice : Nobody);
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
      return all.Where(DeviceKey, Is::Equal, Device::Current().id).Get().Then(Forever(), &TakeFirst);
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

Promise<Meeting> Meet(std::string Platform, std::string PlatformID) {
  const Promise<Meeting> meeting;
  RunFor(Forever(), FindMeeting(std::move(Platform), std::move(PlatformID), meeting));
  return meeting;
}

Promise<std::string> GenerateAndGetUniqueId() {
  return FirebaseInit::InitFirebase().Then(Forever(), [] {
    const DocumentRef counter = Documents::In(FirebaseDBRoots::UniqueIDRoot).At(FirebaseDBRoots::UniqueIDDoc);
    const auto next = std::make_shared<int64_t>(0);
    const Promise<CloudResult> raised = Documents::Transact([counter, next](Transaction& transaction) {
      const Document document = transaction.Get(counter);
      int64_t& id = *next;
      id = document.IsFound() ? document[FirebaseDBRoots::UniqueIDDocName].AsInteger().value_or(0) : 1;
      // To begin a broken counter anew would hand out other players' ids.
      if (id < 1 || id == std::numeric_limits<int64_t>::max()) return transaction.Cancel();
      transaction.Merge(counter, {{FirebaseDBRoots::UniqueIDDocName, id + 1}});
    });
    return raised.Then(Forever(),
                       [next](CloudResult result) { return result == CloudResult::Done ? Concat(*next) : ""; });
  });
}

Promise<std::string> GiveOwnId(std::string Platform, std::string PlatformID) {
  return GenerateAndGetUniqueId().Then(Forever(), [Platform, PlatformID](const std::string& id) {
    if (id.empty()) return Promise<std::string>::Done("");
    const CollectionRef all = Documents::In(FirebaseDBRoots::UniqueIDPlatformRoot);
    WriteBatch batch = Documents::Batch();
    batch.Create(all.At(id), {{DeviceKey, Device::Current().id}, {Platform, FieldValue::List({PlatformID})}});
    const bool hasShared = IsUniqueIDFoundInLocal() && !PlatformEntriesInLocal().IsNeedToDoEntryInServer(PlatformID);
    if (hasShared) batch.Update(all.At(DataSaveWithoutLogin::UserID()), {{Platform, FieldValue::Remove(PlatformID)}});
    return batch.Commit().Then(Forever(), [id](CloudResult result) { return result == CloudResult::Done ? id : ""; });
  });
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
  Fields fields = {{DeviceKey, Device::Current().id}};
  fields[PlatformsKey] = FieldValue::Union(PlatformValues);
  return Platforms()
      .Then(Forever(),
            [fields](const CollectionRef& all) { return all.At(DataSaveWithoutLogin::UserID()).Merge(fields); })
      .Then(Forever(), [PlatformsKey, PlatformValues](CloudResult result) {
        if (result != CloudResult::Done) {
          Log::Warning("FirebaseUniqueIDManager :: errror : ", EnumName(result));
          return false;
        }
        PlatformEntriesInLocal mirror;
        mirror.RegisterPlatformInLocal(PlatformsKey, PlatformValues);
        mirror.SavePlatformEntries();
        return true;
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
