#include "game/services/accounts/cloudsave/OnceOnly.h"

#include <algorithm>

#include "engine/cloud/Documents.h"
#include "engine/time/Routine.h"
#include "game/core/cloud/FirebaseDocumentPaths.h"
#include "game/core/cloud/FirebaseInit.h"
#include "game/core/services/GameDelegates.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/DataManager.h"
#include "game/core/store/SPrefs.h"
#include "game/services/accounts/cloudsave/DataSaveWithoutLogin.h"
#include "game/services/accounts/cloudsave/LastSync.h"
#include "game/services/accounts/cloudsave/SavedValues.h"
#include "game/services/accounts/players/AllUsersListener.h"
#include "game/services/accounts/players/CurrentUser.h"
#include "game/services/accounts/players/UserManager.h"

namespace {

// In seconds. Short, because the player has pressed a button and waits.
constexpr double kLongestWait = 3;
constexpr const char* kValueDocuments[] = {ProgressDocuments::GameOtherStringData, ProgressDocuments::GameOtherIntData};

DocumentRef Place(const std::string& user, const char* document) {
  return Documents::In(ProgressDocuments::Root).At(user).In(ProgressDocuments::Data).At(document);
}

// Returns the purchases that this device has and the document lacks.
Fields NewsFor(const Document& copy) {
  Fields news;
  for (const SavedValues::Value& value : SavedValues::All()) {
    if (!value.Is(SavedValues::SellOnce) || value.place.document != copy.Id()) continue;
    const FieldValue& theirs = copy[value.Field()];
    const FieldValue joined = value.Merged(theirs, value.Own());
    if (joined != value.Merged(theirs, {})) news[value.Field()] = joined;
  }
  return news;
}

Promise<bool> UploadTo(const DocumentRef& place) {
  const auto attempt = [=](Transaction& transaction) {
    const Document copy = transaction.Get(place);
    Fields news = copy.IsFound() ? NewsFor(copy) : Fields();
    if (news.empty()) return transaction.Cancel();
    LastSync::NumberNews(news, copy);
    transaction.Merge(place, std::move(news));
  };
  return Documents::Transact(attempt).Then(
      Forever(), [](CloudResult result) { return result == CloudResult::Done || result == CloudResult::Cancelled; });
}

bool TakeFrom(const Document& copy) {
  bool isNews = false;
  for (const SavedValues::Value& value : SavedValues::All()) {
    if (!value.Is(SavedValues::SellOnce) || value.place.document != copy.Id()) continue;
    const FieldValue own = value.Own();
    const FieldValue joined = value.Merged(own, copy[value.Field()]);
    if (joined != value.Merged(own, {})) isNews |= value.Store(joined);
  }
  return isNews;
}

// Reads the player's public record, which has the other purchases: the harvest's tracks, a VIP pass, no more ads.
Promise<bool> DownloadRecord() {
  const std::string id = SPrefs::GetString(DBKeys::Login_UserID);
  if (id.empty() || CurrentUser::User()->ID != id) return Promise<bool>::Done(false);
  return FirebaseDocumentPaths::GetLBUserData(id).Get().Then(Forever(), [id](const Document& record) {
    if (!record.IsFound() || CurrentUser::User()->ID != id) return false;
    AllUsersListener::UserDocumentChangeOperation(id, AllUsersListener::Change::Modified,
                                                  UserManager::ToRecord(record));
    return true;
  });
}

Routine DownloadWithTimeout(std::string user, Promise<> heard) {
  std::vector<Promise<Document>> answers;
  for (const char* const name : kValueDocuments) answers.push_back(Place(user, name).Get());
  const Promise<bool> record = DownloadRecord();
  const auto take = [user, record](const std::vector<Document>& copy) {
    if (user == DataSaveWithoutLogin::UserID()) OnceOnly::Take(copy);
    return record;
  };
  AllOf(answers).Then(Forever(), take).Then(Forever(), [heard](bool) { heard.Resolve(); });
  co_await UnscaledSeconds(kLongestWait);
  heard.Resolve();
}

// False if this device has never read the player's cloud save. Then all of it must be merged first.
bool IsCloudSaveKnown() {
  return FirebaseInit::IsInitSuccess() && DataSaveWithoutLogin::CanWriteDataToServer() &&
         !DataSaveWithoutLogin::IsCloudSaveGone() && !DataManager::IsDataDeleted() &&
         LastSync::HasArrived(ProgressDocuments::GameOtherStringData);
}

}  // namespace

Promise<bool> OnceOnly::Upload() {
  if (!IsCloudSaveKnown()) return Promise<bool>::Done(false);
  const std::string user = DataSaveWithoutLogin::UserID();
  std::vector<Promise<bool>> writes;
  for (const char* const name : kValueDocuments) writes.push_back(UploadTo(Place(user, name)));
  return AllOf(writes).Then(Forever(),
                            [](const std::vector<bool>& told) { return std::ranges::count(told, false) == 0; });
}

void OnceOnly::Take(const std::vector<Document>& copy) {
  if (!CanSync()) return;
  bool isNews = false;
  for (const Document& document : copy) {
    if (document.IsFound()) isNews |= TakeFrom(document);
  }
  // An open window must stop offering what is now bought.
  if (isNews) GameDelegates::RaiseOnDataSync();
}

bool OnceOnly::CanSync() { return IsCloudSaveKnown(); }

Promise<> OnceOnly::Download() {
  if (!CanSync()) return Promise<>::Done();
  const Promise<> heard;
  RunFor(Forever(), DownloadWithTimeout(DataSaveWithoutLogin::UserID(), heard));
  return heard;
}
