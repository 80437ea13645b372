#include "game/services/accounts/cloudsave/OnceOnly.h"

#include <algorithm>

#include "engine/cloud/Documents.h"
#include "engine/objects/Strings.h"
#include "engine/time/Routine.h"
#include "game/core/cloud/FirebaseDocumentPaths.h"
#include "game/core/cloud/FirebaseInit.h"
#include "game/core/services/GameDelegates.h"
#include "game/core/store/DataManager.h"
#include "game/core/store/SPrefs.h"
#include "game/services/accounts/cloudsave/ClaimsMerge.h"
#include "game/services/accounts/cloudsave/DataSaveWithoutLogin.h"
#include "game/services/accounts/cloudsave/KnownCopy.h"
#include "game/services/accounts/cloudsave/ProgressDocuments.h"
#include "game/services/accounts/cloudsave/SeasonPassMerge.h"
#include "game/services/accounts/players/AllUsersListener.h"
#include "game/services/accounts/players/CurrentUser.h"
#include "game/services/accounts/players/UserManager.h"
#include "game/services/accounts/signin/MyLoginManager.h"

namespace {

// He has pressed a button, and waits.
constexpr double kLongestWait = 3;

struct JoinedText {
  const char* key;
  std::string (*join)(const std::string& own, const std::string& theirs);
};
constexpr JoinedText kTexts[] = {{DBKeys::SeasonPassPurchaseIDs, &SeasonPassMerge::JoinIds},
                                 {DBKeys::SeasonPassCollectedRewardsIDs, &SeasonPassMerge::JoinIds},
                                 {DBKeys::vipOfferPlayerDataKey, &ClaimsMerge::JoinSingleVipPasses}};

DocumentRef Place(const std::string& user, const char* document) {
  return Documents::In(ProgressDocuments::Root).At(user).In(ProgressDocuments::Data).At(document);
}

std::string TextField(const char* key) { return Concat(ProgressDocuments::OtherStringMarker, key); }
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

Fields NewsForTexts(const Document& copy) {
  Fields news;
  for (const auto& [key, join] : kTexts) {
    const std::string theirs = copy[TextField(key)].Text();
    std::string joined = join(theirs, SPrefs::GetString(key));
    if (joined != theirs) news[TextField(key)] = std::move(joined);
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
    Fields news = copy.IsFound() ? collect(copy) : Fields();
    if (news.empty()) return transaction.Cancel();
    KnownCopy::NumberNews(news, copy);
    transaction.Merge(place, std::move(news));
  };
  return Documents::Transact(attempt).Then(
      Forever(), [](CloudResult result) { return result == CloudResult::Done || result == CloudResult::Cancelled; });
}

bool TakeTexts(const Document& copy) {
  bool isNews = false;
  for (const auto& [key, join] : kTexts) {
    const std::string own = SPrefs::GetString(key);
    const std::string joined = join(own, copy[TextField(key)].Text());
    if (joined == join(own, "")) continue;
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

// What else he has bought stands in the record that everybody sees: the harvest's tracks, a VIP pass, no more ads.
Promise<bool> HearRecord() {
  const std::string id = SPrefs::GetString(DBKeys::Login_UserID);
  if (id.empty() || CurrentUser::User()->ID != id) return Promise<bool>::Done(false);
  return FirebaseDocumentPaths::GetLBUserData(id).Get().Then(Forever(), [id](const Document& record) {
    if (!record.IsFound() || CurrentUser::User()->ID != id) return false;
    AllUsersListener::UserDocumentChangeOperation(id, AllUsersListener::Change::Modified,
                                                  UserManager::ToRecord(record));
    return true;
  });
}

Routine HearWithin(std::string user, Promise<> heard) {
  const std::vector<Promise<Document>> answers = {Place(user, ProgressDocuments::GameOtherStringData).Get(),
                                                  Place(user, ProgressDocuments::GameOtherIntData).Get()};
  const Promise<bool> record = HearRecord();
  const auto take = [user, record](const std::vector<Document>& copy) {
    if (user == DataSaveWithoutLogin::UserID()) OnceOnly::Take(copy);
    return record;
  };
  AllOf(answers).Then(Forever(), take).Then(Forever(), [heard](bool) { heard.Resolve(); });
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
  const std::vector<Promise<bool>> writes = {TellIn(Place(user, ProgressDocuments::GameOtherStringData), &NewsForTexts),
                                             TellIn(Place(user, ProgressDocuments::GameOtherIntData), &NewsForNumbers)};
  return AllOf(writes).Then(Forever(),
                            [](const std::vector<bool>& told) { return std::ranges::count(told, false) == 0; });
}

void OnceOnly::Take(const std::vector<Document>& copy) {
  if (!CanHear()) return;
  bool isNews = false;
  for (const Document& document : copy) {
    if (!document.IsFound()) continue;
    if (document.Id() == ProgressDocuments::GameOtherStringData) isNews |= TakeTexts(document);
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
