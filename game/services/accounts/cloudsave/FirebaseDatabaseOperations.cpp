#include "game/services/accounts/cloudsave/FirebaseDatabaseOperations.h"

#include <algorithm>
#include <set>

#include "engine/cloud/Documents.h"
#include "engine/objects/PerApp.h"
#include "engine/run/Workers.h"
#include "game/core/cloud/FirebaseInit.h"
#include "game/core/services/DebugClass.h"
#include "game/core/store/DataManager.h"
#include "game/services/accounts/cloudsave/DataSaveWithoutLogin.h"
#include "game/services/accounts/cloudsave/DataToWriteOnServer.h"
#include "game/services/accounts/cloudsave/KnownCopy.h"
#include "game/services/accounts/cloudsave/ProgressDocuments.h"
#include "game/services/accounts/cloudsave/SavedValues.h"
#include "game/services/accounts/cloudsave/SharedBalances.h"
#include "game/services/accounts/signin/FirebaseUniqueIDManager.h"
#include "game/services/accounts/signin/PlayerRecordSteps.h"
#include "game/shell/guards/SaveTroubleNotice.h"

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

// Another device has played on since, and its progress is merged before this one writes again; or it has deleted the
// player.
void NoteOthersWork(const Document& stored) {
  if (DataSaveWithoutLogin::IsCopyUnread()) return;
  if (stored.result == CloudResult::Missing && KnownCopy::HasStood(stored.Id())) DataSaveWithoutLogin::MarkCopyGone();
  if (!stored.IsFound()) return;
  KnownCopy::Has(stored) ? KnownCopy::NoteRead(stored) : DataSaveWithoutLogin::MarkCopyUnread();
}

// The news of these wakes a device. Every step changes the wallet's document; but a look is chosen, and an event joined
// or lost, without one. The records and the counters change by the end of a countdown and by an hour's play too: then
// all devices would go on answering each other with their own counters. Who comes to one takes them all the same.
constexpr const char* kWatchedDocuments[] = {ProgressDocuments::GlobalData, ProgressDocuments::MapData,
                                             ProgressDocuments::GameChoiceScrollData,
                                             ProgressDocuments::GameOtherStringData};

// Who may not read his own copy has to sign in anew.
bool IsAnswer(CloudResult result) {
  const bool isAnswer = result == CloudResult::Found || result == CloudResult::Missing;
  if (isAnswer || result == CloudResult::Refused) SaveTroubleNotice::NoteEndOfSignIn(!isAnswer);
  return isAnswer;
}
bool IsAnswer(const Document& stored) { return IsAnswer(stored.result); }

Promise<bool> LookAtDocuments(const CollectionRef& progress, const std::string& user) {
  if (DataSaveWithoutLogin::IsCopyUnread()) return Promise<bool>::Done(true);
  const std::string wallet = progress.At(ProgressDocuments::GlobalData).Path();
  return progress.Get().Then(Forever(), [=](const DocumentList& copy) {
    if (!IsAnswer(copy.result) || user != DataSaveWithoutLogin::UserID()) return copy.IsFound();
    // What stands beside no wallet is the beginning of a first save, whose gifts would count as taken.
    const bool hasWallet = std::ranges::count(copy, wallet, &Document::path) > 0;
    hasWallet ? void(std::ranges::for_each(copy, &NoteOthersWork)) : NoteOthersWork({.path = wallet});
    return true;
  });
}

// An empty copy is that of a new player, or the server has lost it. That of a deleted one does not come back.
Promise<DocumentList> UnlessDeleted(const DocumentList& copy) {
  if (!copy.IsFound() || !copy.documents.empty()) return Promise<DocumentList>::Done(copy);
  return FirebaseUniqueIDManager::LookForDeletion().Then(Forever(), [copy](FirebaseUniqueIDManager::Standing standing) {
    return standing == FirebaseUniqueIDManager::Standing::Kept ? copy : DocumentList{CloudResult::Failed};
  });
}

struct ProgressDocument {
  const char* name;
  Fields (*collect)();
  // It keeps the fields that are not written.
  bool isMerged = false;
};

constexpr ProgressDocument kDocuments[] = {
    {ProgressDocuments::GameModelData, &DataToWriteOnServer::GetDataModel},
    {ProgressDocuments::GlobalData, &DataToWriteOnServer::GetGlobalData},
    {ProgressDocuments::MapData, &DataToWriteOnServer::GetMapObjectsData},
    {ProgressDocuments::GameChoiceScrollData, &DataToWriteOnServer::GetScrollDataModels},
    {ProgressDocuments::GameMainTaskUnlocksData, &DataToWriteOnServer::GetMainTaskLockUnlocksData},
    {ProgressDocuments::GameOtherStringData, &DataToWriteOnServer::GetGameOtherStringData, true},
    {ProgressDocuments::GameOtherIntData, &DataToWriteOnServer::GetGameOtherIntData, true}};

Fields WithoutNumbers(Fields fields) {
  fields.erase(ProgressDocuments::SavesField);
  return fields;
}

// All documents that are to be saved in one frame, as one transaction: what was bought and what it has cost arrive
// together, or not at all.
class Save : public std::enable_shared_from_this<Save> {
 public:
  explicit Save(std::string user) : user(std::move(user)) {}

  bool IsFor(const std::string& player) const { return player == user; }
  Promise<bool> Add(const std::string& name) {
    names.insert(name);
    return answer;
  }

  void Begin() {
    ProgressOf(user).Then(Forever(), [self = shared_from_this()](const CollectionRef& progress) {
      const auto attempt = [=](Transaction& transaction) { self->Write(progress, transaction); };
      Documents::Transact(attempt).Then(Forever(), [self](CloudResult result) { self->End(result); });
    });
  }

 private:
  // It runs again only when another device has been quicker, and then finds its work.
  void Write(const CollectionRef& progress, Transaction& transaction) {
    std::vector<DocumentRef> places;
    for (const std::string& name : names) places.push_back(progress.At(name));
    const std::vector<Document> copy = transaction.Get(places);
    written.clear();
    isUpToDate = false;
    const bool isOutdated = DataManager::IsDataDeleted() || !IsFor(DataSaveWithoutLogin::UserID());
    if (isOutdated || !std::ranges::all_of(copy, [](const Document& stored) { return IsAnswer(stored); }))
      return transaction.Cancel();
    std::ranges::for_each(copy, &NoteOthersWork);
    if (DataSaveWithoutLogin::IsCopyUnread()) return transaction.Cancel();
    for (size_t i = 0; i < copy.size(); ++i) WriteOver(copy[i], places[i], transaction);
    isUpToDate = written.empty();
    if (isUpToDate) transaction.Cancel();
  }

  void WriteOver(const Document& found, const DocumentRef& place, Transaction& transaction) {
    const ProgressDocument& document = *std::ranges::find(kDocuments, place.Id(), &ProgressDocument::name);
    Fields fields = document.collect();
    SharedBalances::AddTo(fields, document.name, found.GetFields());
    Fields content = fields;
    if (document.isMerged) content.insert(found.GetFields().begin(), found.GetFields().end());
    // All devices would else go on answering each other.
    if (found.IsFound() && WithoutNumbers(content) == WithoutNumbers(found.GetFields())) return;
    KnownCopy::Number(fields, found);
    content[ProgressDocuments::SavesField] = fields[ProgressDocuments::SavesField];
    KnownCopy::NoteSent(document.name, content);
    written[document.name] = std::move(content);
    document.isMerged ? transaction.Merge(place, std::move(fields)) : transaction.Set(place, std::move(fields));
  }

  void End(CloudResult result) {
    if (result == CloudResult::Refused && names.size() > 1) return SaveEachAlone();
    const bool isDone = result == CloudResult::Cancelled ? isUpToDate : IsDoneElseLog(result);
    if (isDone && IsFor(DataSaveWithoutLogin::UserID())) {
      for (const auto& [name, content] : written) {
        KnownCopy::NoteWritten(name, content);
        SharedBalances::Take(content);
      }
    }
    answer.Resolve(isDone);
  }

  // What the cloud refuses must not hold up the rest.
  void SaveEachAlone() {
    std::vector<Promise<bool>> answers;
    for (const std::string& name : names) {
      const auto save = std::make_shared<Save>(user);
      answers.push_back(save->Add(name));
      save->Begin();
    }
    const auto areAllDone = [](const std::vector<bool>& areDone) { return std::ranges::count(areDone, false) == 0; };
    answer.Follow(AllOf(answers).Then(Forever(), areAllDone));
  }

  const std::string user;
  std::set<std::string> names;
  // As they stand after the write.
  std::map<std::string, Fields> written;
  bool isUpToDate = false;
  const Promise<bool> answer;
};

struct Gathering {
  std::shared_ptr<Save> save;
};
PerApp<Gathering> gathering;

Promise<bool> WriteProgress(const std::string& user, const char* name) {
  std::shared_ptr<Save>& save = gathering->save;
  if (!save || !save->IsFor(user)) {
    save = std::make_shared<Save>(user);
    Workers::Answer([begun = save] {
      if (gathering->save == begun) gathering->save.reset();
      begun->Begin();
    });
  }
  return save->Add(name);
}

}  // namespace

Promise<bool> FirebaseDatabaseOperations::WriteGameModelDBToFirebaseDB(Name UserID) {
  return WriteProgress(UserID, ProgressDocuments::GameModelData);
}

Promise<bool> FirebaseDatabaseOperations::WriteGlobalDBToFirebaseDB(Name UserID) {
  return WriteProgress(UserID, ProgressDocuments::GlobalData);
}

Promise<bool> FirebaseDatabaseOperations::WriteMapDBToFirebaseDB(Name UserID) {
  return WriteProgress(UserID, ProgressDocuments::MapData);
}

Promise<bool> FirebaseDatabaseOperations::WriteGameChoiceScrollDBToFirebaseDB(Name UserID) {
  return WriteProgress(UserID, ProgressDocuments::GameChoiceScrollData);
}

Promise<bool> FirebaseDatabaseOperations::WriteGameMainTaskUnlocksDBToFirebaseDB(Name UserID) {
  return WriteProgress(UserID, ProgressDocuments::GameMainTaskUnlocksData);
}

Promise<bool> FirebaseDatabaseOperations::WriteOtherStringsDBToFirebaseDB(Name UserID) {
  return WriteProgress(UserID, ProgressDocuments::GameOtherStringData);
}

Promise<bool> FirebaseDatabaseOperations::WriteOtherIntsDBToFirebaseDB(Name UserID) {
  return WriteProgress(UserID, ProgressDocuments::GameOtherIntData);
}

Promise<std::optional<std::vector<Fields>>> FirebaseDatabaseOperations::ReadFromFirebaseDB(Name UserID) {
  return ProgressOf(UserID)
      .Then(Forever(), [](const CollectionRef& progress) { return progress.Get(); })
      .Then(Forever(), &UnlessDeleted)
      .Then(Forever(), [](DocumentList list) -> std::optional<std::vector<Fields>> {
        if (!IsAnswer(list.result)) return std::nullopt;
        if (std::erase_if(list.documents, &KnownCopy::IsOutdated) == 0) KnownCopy::ForgetStanding();
        std::vector<Fields> documents;
        for (const Document& document : list) {
          documents.push_back(FieldsToMerge(document));
          KnownCopy::NoteRead(document);
        }
        return documents;
      });
}

Promise<std::optional<Fields>> FirebaseDatabaseOperations::ReadGlobleFromFirebaseDB(Name UserID) {
  return ProgressOf(UserID)
      .Then(Forever(), [](const CollectionRef& progress) { return progress.At(ProgressDocuments::GlobalData).Get(); })
      .Then(Forever(), [](const Document& document) {
        if (!IsAnswer(document)) return std::optional<Fields>();
        if (KnownCopy::IsOutdated(document)) return std::optional(Fields());
        if (document.IsFound()) KnownCopy::NoteRead(document);
        return std::optional(document.GetFields());
      });
}

Promise<bool> FirebaseDatabaseOperations::LookForOthersWork(Name UserID) {
  return ProgressOf(UserID).Then(Forever(),
                                 [UserID](const CollectionRef& progress) { return LookAtDocuments(progress, UserID); });
}

Promise<bool> FirebaseDatabaseOperations::TakeOthersBalances(Name UserID) {
  return ProgressOf(UserID).Then(Forever(), [UserID](const CollectionRef& progress) {
    const auto answer = progress.At(ProgressDocuments::GlobalData).Get();
    return answer.Then(Forever(), [UserID](const Document& wallet) {
      if (!IsAnswer(wallet)) return false;
      if (UserID == DataSaveWithoutLogin::UserID()) TakeBalancesOf({wallet});
      return true;
    });
  });
}

void FirebaseDatabaseOperations::TakeBalancesOf(const std::vector<Document>& copy) {
  const auto wallet = std::ranges::find(copy, ProgressDocuments::GlobalData, &Document::Id);
  if (wallet == copy.end() || !wallet->IsFound() || KnownCopy::Has(*wallet)) return;
  WriteBalancesToLocal(wallet->GetFields());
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
  return FirebaseInit::InitFirebase().Then(Forever(), [UserID] { return PlayerRecordSteps::Delete(UserID); });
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
