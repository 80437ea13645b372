#include "game/services/accounts/cloudsave/OnceOnly.h"

#include <algorithm>

#include "engine/cloud/Documents.h"
#include "engine/objects/Strings.h"
#include "engine/time/Routine.h"
#include "game/core/cloud/FirebaseInit.h"
#include "game/core/services/GameDelegates.h"
#include "game/core/store/DataManager.h"
#include "game/core/store/SPrefs.h"
#include "game/services/accounts/cloudsave/DataSaveWithoutLogin.h"
#include "game/services/accounts/cloudsave/KnownCopy.h"
#include "game/services/accounts/cloudsave/ProgressDocuments.h"
#include "game/services/accounts/cloudsave/SeasonPassMerge.h"
#include "game/services/accounts/signin/MyLoginManager.h"

namespace {

// He has pressed a button, and waits.
constexpr double kLongestWait = 3;

constexpr const char* kLists[] = {DBKeys::SeasonPassPurchaseIDs, DBKeys::SeasonPassCollectedRewardsIDs};

DocumentRef Place(const std::string& user, const char* document) {
  return Documents::In(ProgressDocuments::Root).At(user).In(ProgressDocuments::Data).At(document);
}

std::string ListField(const char* key) { return Concat(ProgressDocuments::OtherStringMarker, key); }
std::string NumberField(const char* key) { return Concat(ProgressDocuments::OtherIntMarker, key); }

// Of a set of marks those of both, else the greater.
int JoinNumbers(std::string_view key, int own, int theirs) {
  return key == ProgressDocuments::BoughtStarterPacksKey ? own | theirs : std::max(own, theirs);
}

std::vector<const char*> Numbers() {
  std::vector<const char*> keys(std::begin(ProgressDocuments::GivenOnceKeys),
                                std::end(ProgressDocuments::GivenOnceKeys));
  keys.push_back(ProgressDocuments::BoughtStarterPacksKey);
  return keys;
}

Fields NewsForLists(const Document& copy) {
  Fields news;
  for (const char* const key : kLists) {
    const std::string theirs = copy[ListField(key)].Text();
    std::string joined = SeasonPassMerge::JoinIds(theirs, SPrefs::GetString(key));
    if (joined != theirs) news[ListField(key)] = std::move(joined);
  }
  return news;
}

Fields NewsForNumbers(const Document& copy) {
  Fields news;
  for (const char* const key : Numbers()) {
    const int theirs = copy[NumberField(key)].Int();
    const int joined = JoinNumbers(key, SPrefs::GetInt(key), theirs);
    if (joined != theirs) news[NumberField(key)] = joined;
  }
  return news;
}

Promise<bool> TellIn(const DocumentRef& place, Fields (*collect)(const Document&)) {
  const auto attempt = [=](Transaction& transaction) {
    const Document copy = transaction.Get(place);
    const Fields news = copy.IsFound() ? collect(copy) : Fields();
    news.empty() ? transaction.Cancel() : void(transaction.Merge(place, news));
  };
  return Documents::Transact(attempt).Then(
      Forever(), [](CloudResult result) { return result == CloudResult::Done || result == CloudResult::Cancelled; });
}

bool TakeLists(const Document& copy) {
  bool isNews = false;
  for (const char* const key : kLists) {
    const std::string own = SPrefs::GetString(key);
    const std::string joined = SeasonPassMerge::JoinIds(own, copy[ListField(key)].Text());
    if (joined == SeasonPassMerge::JoinIds(own, "")) continue;
    SPrefs::SetString(key, joined);
    isNews = true;
  }
  return isNews;
}

bool TakeNumbers(const Document& copy) {
  bool isNews = false;
  for (const char* const key : Numbers()) {
    const int own = SPrefs::GetInt(key);
    const int joined = JoinNumbers(key, own, copy[NumberField(key)].Int());
    if (joined == own) continue;
    SPrefs::SetInt(key, joined);
    isNews = true;
  }
  return isNews;
}

Routine HearWithin(std::string user, Promise<> heard) {
  const std::vector<Promise<Document>> answers = {Place(user, ProgressDocuments::GameOtherStringData).Get(),
                                                  Place(user, ProgressDocuments::GameOtherIntData).Get()};
  const auto take = [user, heard](const std::vector<Document>& copy) {
    if (user == DataSaveWithoutLogin::UserID()) OnceOnly::Take(copy);
    heard.Resolve();
  };
  AllOf(answers).Then(Forever(), take);
  co_await RealSeconds(kLongestWait);
  heard.Resolve();
}

// The copy of a player whom this device has not met yet is read as a whole first.
bool IsCopyKnown() {
  return FirebaseInit::IsInitSuccess() && DataSaveWithoutLogin::CanWriteDataToServer() &&
         !DataSaveWithoutLogin::IsCopyGone() && !DataManager::IsDataDeleted() &&
         KnownCopy::HasStood(ProgressDocuments::GameOtherStringData);
}

}  // namespace

Promise<bool> OnceOnly::Tell() {
  if (!IsCopyKnown()) return Promise<bool>::Done(false);
  const std::string user = DataSaveWithoutLogin::UserID();
  const std::vector<Promise<bool>> writes = {TellIn(Place(user, ProgressDocuments::GameOtherStringData), &NewsForLists),
                                             TellIn(Place(user, ProgressDocuments::GameOtherIntData), &NewsForNumbers)};
  return AllOf(writes).Then(Forever(),
                            [](const std::vector<bool>& told) { return std::ranges::count(told, false) == 0; });
}

void OnceOnly::Take(const std::vector<Document>& copy) {
  if (!CanHear()) return;
  bool isNews = false;
  for (const Document& document : copy) {
    if (!document.IsFound()) continue;
    if (document.Id() == ProgressDocuments::GameOtherStringData) isNews |= TakeLists(document);
    if (document.Id() == ProgressDocuments::GameOtherIntData) isNews |= TakeNumbers(document);
  }
  // An open window would go on offering it.
  if (isNews) GameDelegates::RaiseOnDataSync();
}

bool OnceOnly::CanHear() { return MyLoginManager::IsLoggedIn() && IsCopyKnown(); }

Promise<> OnceOnly::Hear() {
  if (!CanHear()) return Promise<>::Done();
  const Promise<> heard;
  RunFor(Forever(), HearWithin(DataSaveWithoutLogin::UserID(), heard));
  return heard;
}
