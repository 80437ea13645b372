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
#include "game/services/accounts/cloudsave/LastSync.h"
#include "game/services/accounts/cloudsave/ProgressDocuments.h"
#include "game/services/accounts/cloudsave/SavedValues.h"
#include "game/services/accounts/cloudsave/SharedBalances.h"
#include "game/services/accounts/signin/FirebaseUniqueIDManager.h"
#include "game/services/accounts/signin/PlayerRecordSteps.h"
#include "game/shell/guards/SaveTroubleNotice.h"

namespace {

// Returns an empty reference if there is no cloud or no usable id. Every call on that one fails.
Promise<CollectionRef> ProgressOf(const std::string& user) {
  return FirebaseInit::InitFirebase().Then(
      Forever(), [user] { return Documents::In(ProgressDocuments::Root).At(user).In(ProgressDocuments::Data); });
}

bool IsDoneElseLog(CloudResult result) {
  if (result != CloudResult::Done) DebugClass::DebugErrorMessage("The cloud copy is unchanged: ", EnumName(result));
  return result == CloudResult::Done;
}

// Returns the fields that a merge may use. If this device was the last to write the document, the player may have
// changed rooms, choices, unlocks or pet names since. The merge would bring the old ones back, so they are left out. So
// are the events' records, which contain no other device's progress.
Fields FieldsToMerge(const Document& stored) {
  Fields fields = stored.GetFields();
  if (DataSaveWithoutLogin::IsCloudSaveUnread() || !LastSync::Has(stored)) return fields;
  constexpr std::string_view kLooks[] = {ProgressDocuments::MapData, ProgressDocuments::GameChoiceScrollData,
                                         ProgressDocuments::GameMainTaskUnlocksData};
  if (std::ranges::count(kLooks, stored.Id()) > 0) return {};
  SavedValues::Drop(SavedValues::Chosen, fields);
  std::erase_if(fields, [](const auto& field) { return field.first.starts_with(ProgressDocuments::EventMarker); });
  return fields;
}

// Marks the cloud save as unread if another device has written the document, and as gone if the document has
// disappeared. In both cases nothing is written before this is sorted out.
void MarkIfUnreadOrGone(const Document& stored) {
  if (DataSaveWithoutLogin::IsCloudSaveUnread()) return;
  if (stored.result == CloudResult::Missing && LastSync::HasArrived(stored.Id()))
    DataSaveWithoutLogin::MarkCloudSaveGone();
  if (!stored.IsFound()) return;
  LastSync::Has(stored) ? LastSync::NoteRead(stored) : DataSaveWithoutLogin::MarkCloudSaveUnread();
}

// A device syncs when another one changes these documents. GlobalData changes with almost everything that the player
// does, because it holds the wallet. The others also change without it, when the player chooses furniture or joins an
// event. The saved records and the counters are not watched: timers change them, and the devices would answer each
// other's saves forever. They are merged when the device syncs for another reason.
constexpr const char* kWatchedDocuments[] = {ProgressDocuments::GlobalData, ProgressDocuments::MapData,
                                             ProgressDocuments::GameChoiceScrollData,
                                             ProgressDocuments::GameOtherStringData};

// True if the server has answered. A refusal means that the player's sign-in has expired, which is noted here.
bool IsAnswer(CloudResult result) {
  const bool isAnswer = result == CloudResult::Found || result == CloudResult::Missing;
  if (isAnswer || result == CloudResult::Refused) SaveTroubleNotice::SetSignInEnded(!isAnswer);
  return isAnswer;
}
bool IsAnswer(const Document& stored) { return IsAnswer(stored.result); }

// Asks the cloud even if the cloud save is known to be unread. A sync blocks the main screen while it reads, so it must
// only begin if the cloud answers.
Promise<bool> LookAtDocuments(const CollectionRef& progress, const std::string& user) {
  const std::string wallet = progress.At(ProgressDocuments::GlobalData).Path();
  return progress.Get().Then(Forever(), [=](const DocumentList& copy) {
    if (!IsAnswer(copy.result) || user != DataSaveWithoutLogin::UserID()) return copy.IsFound();
    // Without GlobalData the other documents come from a first save that is not complete yet. Merging them would mark
    // gifts as taken that the player does not have.
    const bool hasWallet = std::ranges::count(copy, wallet, &Document::path) > 0;
    hasWallet ? void(std::ranges::for_each(copy, &MarkIfUnreadOrGone)) : MarkIfUnreadOrGone({.path = wallet});
    return true;
  });
}

// An empty cloud save belongs to a new player, or the server has lost it. Returns a failure if the player was deleted,
// so that the data is not written again.
Promise<DocumentList> UnlessDeleted(const DocumentList& copy) {
  if (!copy.IsFound() || !copy.documents.empty()) return Promise<DocumentList>::Done(copy);
  return FirebaseUniqueIDManager::LookForDeletion().Then(
      Forever(), [copy](FirebaseUniqueIDManager::DeletionState state) {
        return state == FirebaseUniqueIDManager::DeletionState::Kept ? copy : DocumentList{CloudResult::Failed};
      });
}

struct ProgressDocument {
  const char* name;
  Fields (*collect)();
  // True if a write keeps the fields that it does not contain.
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

// Saves all documents that were requested in the same frame in one transaction. So a purchase and its price arrive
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
  // Runs again if another device has written in the meantime, and then finds that device's work.
  void Write(const CollectionRef& progress, Transaction& transaction) {
    std::vector<DocumentRef> places;
    for (const std::string& name : names) places.push_back(progress.At(name));
    const std::vector<Document> copy = transaction.Get(places);
    written.clear();
    isUpToDate = false;
    const bool isOutdated = DataManager::IsDataDeleted() || !IsFor(DataSaveWithoutLogin::UserID());
    if (isOutdated || !std::ranges::all_of(copy, [](const Document& stored) { return IsAnswer(stored); }))
      return transaction.Cancel();
    std::ranges::for_each(copy, &MarkIfUnreadOrGone);
    if (DataSaveWithoutLogin::IsCloudSaveUnread()) return transaction.Cancel();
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
    // Nothing has changed. Writing anyway would make the other devices answer, forever.
    if (found.IsFound() && WithoutNumbers(content) == WithoutNumbers(found.GetFields())) return;
    LastSync::Number(fields, found);
    content[ProgressDocuments::SavesField] = fields[ProgressDocuments::SavesField];
    LastSync::NoteSent(document.name, content);
    written[document.name] = std::move(content);
    document.isMerged ? transaction.Merge(place, std::move(fields)) : transaction.Set(place, std::move(fields));
  }

  void End(CloudResult result) {
    if (result == CloudResult::Refused && names.size() > 1) return SaveEachAlone();
    const bool isDone = result == CloudResult::Cancelled ? isUpToDate : IsDoneElseLog(result);
    if (isDone && IsFor(DataSaveWithoutLogin::UserID())) {
      for (const auto& [name, content] : written) {
        LastSync::NoteWritten(name, content);
        SharedBalances::Take(content);
      }
    }
    answer.Resolve(isDone);
  }

  // The server has refused the transaction. Save each document alone, so that a bad one does not block the others.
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
  // The documents as they are after the write, by name.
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
    Workers::RunLater([begun = save] {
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
        if (std::erase_if(list.documents, &LastSync::IsOutdated) == 0) LastSync::ForgetArrivals();
        std::vector<Fields> documents;
        for (const Document& document : list) {
          documents.push_back(FieldsToMerge(document));
          LastSync::NoteRead(document);
        }
        return documents;
      });
}

Promise<std::optional<Fields>> FirebaseDatabaseOperations::ReadGlobleFromFirebaseDB(Name UserID) {
  return ProgressOf(UserID)
      .Then(Forever(), [](const CollectionRef& progress) { return progress.At(ProgressDocuments::GlobalData).Get(); })
      .Then(Forever(), [](const Document& document) {
        if (!IsAnswer(document)) return std::optional<Fields>();
        if (LastSync::IsOutdated(document)) return std::optional(Fields());
        if (document.IsFound()) LastSync::NoteRead(document);
        return std::optional(document.GetFields());
      });
}

Promise<bool> FirebaseDatabaseOperations::CheckForUnreadCloudSave(Name UserID) {
  return ProgressOf(UserID).Then(Forever(),
                                 [UserID](const CollectionRef& progress) { return LookAtDocuments(progress, UserID); });
}

Promise<bool> FirebaseDatabaseOperations::MergeCloudBalances(Name UserID) {
  return ProgressOf(UserID).Then(Forever(), [UserID](const CollectionRef& progress) {
    const auto answer = progress.At(ProgressDocuments::GlobalData).Get();
    return answer.Then(Forever(), [UserID](const Document& wallet) {
      if (!IsAnswer(wallet)) return false;
      if (UserID == DataSaveWithoutLogin::UserID()) MergeBalancesOf({wallet});
      return true;
    });
  });
}

void FirebaseDatabaseOperations::MergeBalancesOf(const std::vector<Document>& copy) {
  const auto wallet = std::ranges::find(copy, ProgressDocuments::GlobalData, &Document::Id);
  if (wallet == copy.end() || !wallet->IsFound() || LastSync::Has(*wallet)) return;
  WriteBalancesToLocal(wallet->GetFields());
}

bool FirebaseDatabaseOperations::IsSavedByOtherDevice(const std::vector<Document>& copy) {
  if (std::ranges::count(copy, ProgressDocuments::GlobalData, &Document::Id) == 0) {
    return LastSync::HasArrived(ProgressDocuments::GlobalData);
  }
  return std::ranges::any_of(copy, [](const Document& stored) {
    return std::ranges::count(kWatchedDocuments, stored.Id()) > 0 && !LastSync::Has(stored);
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
