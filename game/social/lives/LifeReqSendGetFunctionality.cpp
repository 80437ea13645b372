#include "game/social/lives/LifeReqSendGetFunctionality.h"

#include "engine/cloud/CloudResult.h"
#include "engine/cloud/Document.h"
#include "engine/cloud/DocumentRef.h"
#include "engine/cloud/Documents.h"
#include "engine/cloud/FieldValue.h"
#include "engine/cloud/WriteBatch.h"
#include "engine/objects/PerApp.h"
#include "engine/objects/Strings.h"
#include "engine/time/Clock.h"
#include "game/core/cloud/FirebaseDocumentPaths.h"
#include "game/core/services/DebugClass.h"
#include "game/core/services/InternetChecker.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/SPrefs.h"
#include "game/services/accounts/players/AllUsers.h"
#include "game/services/accounts/players/PlayerTexts.h"
#include "game/services/accounts/signin/MyLoginManager.h"
#include "game/services/accounts/teams/APIHandler.h"

namespace {

PerApp<std::optional<LifeReqSendGetFunctionality::Lives>> ownLives;

// None when it cannot be written now.
DocumentRef LivesDocumentOf(const std::string& userId) {
  if (APIHandler::IsSwitchedOff() || !InternetChecker::IsConnectedtoInternet() || PlayerTexts::IsBlank(userId))
    return {};
  return FirebaseDocumentPaths::GetLBLifeUserData(userId);
}

std::string LifeFrom(const LBUserDetail& helper) { return Concat(helper.ID, ":", helper.DisplayName); }

// `isTaken` is asked of each field, with the number of those taken before it.
void RemoveLives(const std::string& userId, const char* failure,
                 const std::function<bool(const std::string&, int)>& isTaken) {
  const DocumentRef place = LivesDocumentOf(userId);
  if (!place) return;
  const auto attempt = [&](Transaction& transaction) {
    const Document lives = transaction.Get(place);
    Fields taken;
    for (const auto& [second, value] : lives.GetFields()) {
      if (isTaken(second, int(taken.size()))) taken[second] = FieldValue::DeleteField();
    }
    if (taken.empty()) return transaction.Cancel();
    if (taken.size() == lives.GetFields().size()) return void(transaction.Delete(place));
    transaction.Update(place, taken);
  };
  Documents::Transact(attempt).Then(Forever(), [failure](CloudResult result) {
    if (result != CloudResult::Done && result != CloudResult::Cancelled)
      DebugClass::DebugErrorMessage(failure, EnumName(result));
  });
}

}  // namespace

LifeReqSendGetFunctionality::Lives& LifeReqSendGetFunctionality::LivesData() {
  if (IsLivesDataNull()) InitializeLivesData();
  return **ownLives;
}

bool LifeReqSendGetFunctionality::IsLivesDataNull() { return !ownLives->has_value(); }

void LifeReqSendGetFunctionality::InitializeLivesData() { ownLives->emplace(); }

int LifeReqSendGetFunctionality::GetLivesDocDataCount() { return IsLivesDataNull() ? 0 : int(LivesData().size()); }

void LifeReqSendGetFunctionality::AddLifeRequest(const std::string& userId, const std::string& helpUserId,
                                                 int64_t time) {
  if (!MyLoginManager::IsLoggedIn() || !APIHandler::IsLoadedUsersAndTeams()) return;
  const UserPtr helper = AllUsers::GetUserDetail(helpUserId);
  if (!helper || !AllUsers::GetUserDetail(userId) || !LivesDocumentOf(userId)) return;

  int64_t second = 0;
  Documents::Transact([&](Transaction& transaction) { second = AddLifeRequest(transaction, userId, *helper, time); });
  if (userId == SPrefs::GetString(DBKeys::Login_UserID)) LivesData().emplace(second, LifeFrom(*helper));
}

int64_t LifeReqSendGetFunctionality::AddLifeRequest(Transaction& transaction, const std::string& userId,
                                                    const LBUserDetail& helper, int64_t time) {
  const DocumentRef place = FirebaseDocumentPaths::GetLBLifeUserData(userId);
  const Document waiting = transaction.Get(place);
  int64_t second = time != 0 ? time : Clock::Utc().Unix();
  while (waiting.Has(Concat(second))) ++second;
  transaction.Merge(place, {{Concat(second), LifeFrom(helper)}});
  return second;
}

void LifeReqSendGetFunctionality::RemoveLifeRequest(const std::string& userId, int64_t time) {
  RemoveLives(userId, "Exeption in LifeRequest Remove : ", [time](const std::string& second, int) {
    return second == Concat(time);
  });
}

void LifeReqSendGetFunctionality::RemoveLifeRequests(const std::string& userId, int maxRemoveLives) {
  RemoveLives(userId, "RemoveLifeRequestExeption : ", [maxRemoveLives](const std::string&, int taken) {
    return taken < maxRemoveLives;
  });
}

void LifeReqSendGetFunctionality::DeleteLifeRequestOf(const std::string& userId) {
  if (const DocumentRef place = LivesDocumentOf(userId)) place.Delete();
}
