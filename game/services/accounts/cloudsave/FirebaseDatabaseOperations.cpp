#include "game/services/accounts/cloudsave/FirebaseDatabaseOperations.h"

#include <algorithm>

#include "engine/cloud/Documents.h"
#include "game/core/cloud/FirebaseInit.h"
#include "game/core/services/DebugClass.h"
#include "game/core/store/DataManager.h"
#include "game/core/store/MyDB.h"
#include "game/services/accounts/cloudsave/BoughtGoods.h"
#include "game/services/accounts/cloudsave/DataSaveWithoutLogin.h"
#include "game/services/accounts/cloudsave/DataToWriteOnServer.h"
#include "game/services/accounts/cloudsave/KnownCopy.h"
#include "game/services/accounts/cloudsave/ProgressDocuments.h"
#include "game/services/accounts/cloudsave/SavedValues.h"

namespace {

// None without a cloud or a usable id, and then every call on it fails.
Promise<CollectionRef> ProgressOf(const std::string& user) {
  return FirebaseInit::InitFirebase().Then(
      Forever(), [user] { return Documents::In(ProgressDocuments::Root).At(user).In(ProgressDocuments::Data); });
}

bool IsDoneElseLog(CloudResult result) {
  if (result != CloudResult::Done) DebugClass::DebugErrorMessage("The cloud copy is unchanged: ", EnumName(result));
  return result == CloudResult::Done;
}

// What a merge takes of a document. In one that this device has saved itself, the player may have chosen anew since:
// his rooms, choices and unlocks, of which the earlier could be the greater as text, and his pets' names. Nor is there
// anything of another device's events.
Fields FieldsToMerge(const Document& stored) {
  Fields fields = stored.GetFields();
  if (DataSaveWithoutLogin::IsCopyUnread() || !KnownCopy::Has(stored)) return fields;
  constexpr std::string_view kLooks[] = {ProgressDocuments::MapData, ProgressDocuments::GameChoiceScrollData,
                                         ProgressDocuments::GameMainTaskUnlocksData};
  if (std::ranges::count(kLooks, stored.Id()) > 0) return {};
  SavedValues::Drop(SavedValues::Chosen, fields);
  std::erase_if(fields, [](const auto& field) { return field.first.starts_with(ProgressDocuments::EventMarker); });
  return fields;
}

void NoteRead(const Document& document) {
  KnownCopy::Note(document.Id(), document.GetFields());
  KnownCopy::NoteStanding(document.Id());
}

// Another device has played on since, and its progress is merged before this one writes again; or it has deleted the
// player, of whom the wallet's document tells.
void NoteOthersWork(const Document& stored) {
  if (DataSaveWithoutLogin::IsCopyUnread()) return;
  const bool isGone = stored.result == CloudResult::Missing && stored.Id() == ProgressDocuments::GlobalData;
  if (isGone && KnownCopy::HasStood(stored.Id())) DataSaveWithoutLogin::MarkCopyGone();
  if (!stored.IsFound()) return;
  if (!KnownCopy::Has(stored)) return DataSaveWithoutLogin::MarkCopyUnread();
  // A write that seemed to fail may have gone through.
  KnownCopy::NoteStanding(stored.Id());
  KnownCopy::NoteShares(stored.GetFields());
}

// Every step changes the wallet's document; but a look is chosen, and an event joined or lost, without one.
constexpr const char* kWatchedDocuments[] = {ProgressDocuments::GlobalData, ProgressDocuments::MapData,
                                             ProgressDocuments::GameChoiceScrollData,
                                             ProgressDocuments::GameOtherStringData};

// By the end of a countdown the records change without one of these, and by an hour's play the counters. That alone
// wakes no other device, which would answer with its own counters. But who comes to one takes them first: his next task
// would else take its star there and not be saved.
constexpr const char* kDocumentsToTakeFirst[] = {ProgressDocuments::GameModelData, ProgressDocuments::GameOtherIntData};

bool IsAnswer(const Document& stored) { return stored.IsFound() || stored.result == CloudResult::Missing; }

// Asked for all at once: one after the other, a slow cloud would hold up each start by as many answers.
Promise<bool> LookAtDocuments(const CollectionRef& progress, const std::string& user) {
  if (DataSaveWithoutLogin::IsCopyUnread()) return Promise<bool>::Done(true);
  std::vector<Promise<Document>> answers;
  for (const char* const name : kWatchedDocuments) answers.push_back(progress.At(name).Get());
  for (const char* const name : kDocumentsToTakeFirst) answers.push_back(progress.At(name).Get());
  return AllOf(answers).Then(Forever(), [user](const std::vector<Document>& copy) {
    for (const Document& stored : copy) {
      if (user != DataSaveWithoutLogin::UserID() || DataSaveWithoutLogin::IsCopyUnread()) return true;
      if (!IsAnswer(stored)) return false;
      NoteOthersWork(stored);
      // What stands beside no wallet is the beginning of a first save, whose gifts would count as taken.
      if (stored.Id() == ProgressDocuments::GlobalData && !stored.IsFound()) return true;
    }
    return true;
  });
}

// One save of one document.
class Save {
 public:
  Save(std::string user, const char* name, WriteKind kind, Fields (*collect)())
      : user(std::move(user)), name(name), kind(kind), collect(collect) {}

  // What to write over that; none when another device has saved meanwhile.
  std::optional<Fields> Over(const Document& found) {
    if (stored) ForgetContent();
    stored.reset();
    if (DataManager::IsDataDeleted() || user != DataSaveWithoutLogin::UserID()) return std::nullopt;
    NoteOthersWork(found);
    if (DataSaveWithoutLogin::IsCopyUnread()) return std::nullopt;
    stored = found;
    Fields written = collect();
    content = written;
    if (kind == WriteKind::Merge) content.insert(found.GetFields().begin(), found.GetFields().end());
    KnownCopy::Note(name, content);
    // Already now: what a game wins whose end cuts off the answer would else be counted twice.
    KnownCopy::NoteShares(content);
    return written;
  }

  bool End(CloudResult result) {
    const bool isDone = result == CloudResult::Cancelled ? false : IsDoneElseLog(result);
    if (!stored) return false;
    if (user != DataSaveWithoutLogin::UserID()) return isDone;
    if (!isDone) {
      ForgetContent();
      return false;
    }
    KnownCopy::NoteShares(content);
    KnownCopy::NoteStanding(name);
    BoughtGoods::SettleIn(content);
    return true;
  }

 private:
  void ForgetContent() {
    KnownCopy::ForgetShares(content);
    if (stored->IsFound()) KnownCopy::NoteShares(stored->GetFields());
  }

  std::string user;
  const char* name;
  WriteKind kind;
  Fields (*collect)();
  std::optional<Document> stored;
  Fields content;
};

// Both devices may be in front: nothing comes between the look and the write. The body runs again only when another
// device has been quicker, and then finds its work.
Promise<bool> WriteAtOnce(const DocumentRef& document, const std::shared_ptr<Save>& save) {
  const auto attempt = [=](Transaction& transaction) {
    const std::optional<Fields> written = save->Over(transaction.Get(document));
    written ? void(transaction.Set(document, *written)) : transaction.Cancel();
  };
  return Documents::Transact(attempt).Then(Forever(), [save](CloudResult result) { return save->End(result); });
}

Promise<bool> WriteProgress(const std::string& user, const char* name, WriteKind kind, Fields (*collect)()) {
  const auto save = std::make_shared<Save>(user, name, kind, collect);
  return ProgressOf(user).Then(Forever(), [=](const CollectionRef& progress) {
    const DocumentRef document = progress.At(name);
    // Its balances are added up, so that a save in between would cost all that the other device has won.
    if (name == std::string_view(ProgressDocuments::GlobalData)) return WriteAtOnce(document, save);
    return document.Get().Then(Forever(), [=](const Document& stored) {
      if (!IsAnswer(stored)) return Promise<bool>::Done(IsDoneElseLog(stored.result));
      const std::optional<Fields> written = save->Over(stored);
      if (!written) return Promise<bool>::Done(false);
      const auto answer = kind == WriteKind::Merge ? document.Merge(*written) : document.Set(*written);
      return answer.Then(Forever(), [save](CloudResult result) { return save->End(result); });
    });
  });
}

// Behind the saves that are under way: before they have ended, nobody knows what of them is in the copy.
void TakePurse(const DocumentRef& wallet, const std::string& user) {
  const auto stored = std::make_shared<Document>();
  const auto look = [=](Transaction& transaction) {
    *stored = transaction.Get(wallet);
    transaction.Cancel();
  };
  Documents::Transact(look).Then(Forever(), [=](CloudResult result) {
    const bool isCertain = result == CloudResult::Cancelled && stored->IsFound();
    if (isCertain && !KnownCopy::Has(*stored) && user == DataSaveWithoutLogin::UserID())
      FirebaseDatabaseOperations::WritePurseToLocal(stored->GetFields());
  });
}

std::map<std::string, int> OfflineSpending() {
  std::map<std::string, int> counters;
  for (const SavedValues::Value& balance : SavedValues::Balances()) {
    const std::string counter = Concat(balance.key, DBKeys::OfflinePrefix);
    if (const int spent = MyDB::GetIntData(counter); spent != 0) counters[counter] = spent;
  }
  return counters;
}

}  // namespace

Promise<bool> FirebaseDatabaseOperations::WriteGameModelDBToFirebaseDB(Name UserID) {
  return WriteProgress(UserID, ProgressDocuments::GameModelData, WriteKind::Set, DataToWriteOnServer::GetDataModel);
}

// Once the copy has the balances, what was spent offline is in them, and must not be taken off a second time.
Promise<bool> FirebaseDatabaseOperations::WriteGlobalDBToFirebaseDB(Name UserID) {
  const auto settle = [counters = OfflineSpending()](bool isWritten) {
    for (const auto& [counter, spent] : counters) {
      if (isWritten && MyDB::GetIntData(counter) == spent) MyDB::SETDATA(counter, 0);
    }
    return isWritten;
  };
  return WriteProgress(UserID, ProgressDocuments::GlobalData, WriteKind::Set, DataToWriteOnServer::GetGlobalData)
      .Then(Forever(), settle);
}

Promise<bool> FirebaseDatabaseOperations::WriteMapDBToFirebaseDB(Name UserID) {
  return WriteProgress(UserID, ProgressDocuments::MapData, WriteKind::Set, DataToWriteOnServer::GetMapObjectsData);
}

Promise<bool> FirebaseDatabaseOperations::WriteGameChoiceScrollDBToFirebaseDB(Name UserID) {
  return WriteProgress(UserID, ProgressDocuments::GameChoiceScrollData, WriteKind::Set,
                       DataToWriteOnServer::GetScrollDataModels);
}

Promise<bool> FirebaseDatabaseOperations::WriteGameMainTaskUnlocksDBToFirebaseDB(Name UserID) {
  return WriteProgress(UserID, ProgressDocuments::GameMainTaskUnlocksData, WriteKind::Set,
                       DataToWriteOnServer::GetMainTaskLockUnlocksData);
}

Promise<bool> FirebaseDatabaseOperations::WriteOtherStringsDBToFirebaseDB(Name UserID) {
  return WriteProgress(UserID, ProgressDocuments::GameOtherStringData, WriteKind::Merge,
                       DataToWriteOnServer::GetGameOtherStringData);
}

Promise<bool> FirebaseDatabaseOperations::WriteOtherIntsDBToFirebaseDB(Name UserID) {
  return WriteProgress(UserID, ProgressDocuments::GameOtherIntData, WriteKind::Merge,
                       DataToWriteOnServer::GetGameOtherIntData);
}

Promise<std::optional<std::vector<Fields>>> FirebaseDatabaseOperations::ReadFromFirebaseDB(Name UserID) {
  return ProgressOf(UserID)
      .Then(Forever(), [](const CollectionRef& progress) { return progress.Get(); })
      .Then(Forever(), [](const DocumentList& list) -> std::optional<std::vector<Fields>> {
        if (!list.IsFound()) return std::nullopt;
        std::vector<Fields> documents;
        for (const Document& document : list) documents.push_back(FieldsToMerge(document));
        KnownCopy::ForgetTexts();
        for (const Document& document : list) NoteRead(document);
        return documents;
      });
}

Promise<std::optional<Fields>> FirebaseDatabaseOperations::ReadGlobleFromFirebaseDB(Name UserID) {
  return ProgressOf(UserID)
      .Then(Forever(), [](const CollectionRef& progress) { return progress.At(ProgressDocuments::GlobalData).Get(); })
      .Then(Forever(), [](const Document& document) {
        if (document.IsFound()) NoteRead(document);
        return IsAnswer(document) ? std::optional(document.GetFields()) : std::nullopt;
      });
}

Promise<bool> FirebaseDatabaseOperations::LookForOthersWork(Name UserID) {
  return ProgressOf(UserID).Then(Forever(),
                                 [UserID](const CollectionRef& progress) { return LookAtDocuments(progress, UserID); });
}

Promise<std::optional<int>> FirebaseDatabaseOperations::TakeOthersPurse(Name UserID) {
  return ProgressOf(UserID).Then(Forever(), [UserID](const CollectionRef& progress) {
    const DocumentRef document = progress.At(ProgressDocuments::GlobalData);
    return document.Get().Then(Forever(), [=](const Document& wallet) -> std::optional<int> {
      if (!IsAnswer(wallet)) return std::nullopt;
      if (!wallet.IsFound() || KnownCopy::Has(wallet)) return 0;
      TakePurse(document, UserID);
      return wallet[DBKeys::Level].Int();
    });
  });
}

bool FirebaseDatabaseOperations::IsOthersWork(const std::vector<Document>& copy) {
  if (std::ranges::count(copy, ProgressDocuments::GlobalData, &Document::Id) == 0) {
    return KnownCopy::HasStood(ProgressDocuments::GlobalData);
  }
  return std::ranges::any_of(copy, [](const Document& stored) {
    return std::ranges::count(kWatchedDocuments, stored.Id()) > 0 && !KnownCopy::Has(stored);
  });
}

Promise<bool> FirebaseDatabaseOperations::DeleteUser(Name UserID) {
  return ProgressOf(UserID).Then(Forever(), [](const CollectionRef& progress) {
    return progress.Get().Then(Forever(), [progress](const DocumentList& list) {
      if (!list.IsFound() || list.documents.empty()) return Promise<bool>::Done(list.IsFound());
      WriteBatch batch = Documents::Batch();
      for (const Document& document : list) batch.Delete(progress.At(document.Id()));
      return batch.Commit().Then(Forever(), &IsDoneElseLog);
    });
  });
}

Promise<bool> FirebaseDatabaseOperations::DeleteMapDBFromFirebaseDB(Name UserID, Callback<bool> isSuccessfullyDeleted) {
  return ProgressOf(UserID)
      .Then(Forever(), [](const CollectionRef& progress) { return progress.At(ProgressDocuments::MapData).Delete(); })
      .Then(Forever(), [isSuccessfullyDeleted](CloudResult result) {
        const bool isDeleted = IsDoneElseLog(result);
        isSuccessfullyDeleted(isDeleted);
        return isDeleted;
      });
}
