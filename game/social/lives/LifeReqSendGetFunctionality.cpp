#include "game/social/lives/LifeReqSendGetFunctionality.h"

#include "engine/cloud/Document.h"
#include "engine/cloud/DocumentRef.h"
#include "engine/cloud/Documents.h"
#include "engine/cloud/FieldValue.h"
#include "engine/cloud/WriteBatch.h"
#include "engine/objects/PerApp.h"
#include "engine/objects/Strings.h"
#include "game/core/cloud/FirebaseDocumentPaths.h"
#include "game/core/services/InternetChecker.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/SPrefs.h"
#include "game/services/accounts/players/PlayerTexts.h"
#include "game/services/accounts/teams/APIHandler.h"
#include "game/shell/popups/CloudErrors.h"

namespace {

PerApp<std::optional<LifeReqSendGetFunctionality::Lives>> ownLives;

// Returns an empty reference if the document can't be written now, for example without a network.
DocumentRef LivesDocumentOf(const std::string& userId) {
  if (APIHandler::IsSwitchedOff() || !InternetChecker::IsConnectedtoInternet() || PlayerTexts::IsBlank(userId))
    return {};
  return FirebaseDocumentPaths::GetLBLifeUserData(userId);
}

// Removes the lives for which `isTaken` returns true. `isTaken` gets the name of the field, and how many lives it has
// chosen before.
void RemoveLives(const std::string& userId, std::function<bool(const std::string&, int)> isTaken) {
  const DocumentRef place = LivesDocumentOf(userId);
  if (!place) return;
  const auto attempt = [place, isTaken = std::move(isTaken)](Transaction& transaction) {
    const Document lives = transaction.Get(place);
    Fields taken;
    for (const auto& [second, value] : lives.GetFields()) {
      if (isTaken(second, int(taken.size()))) taken[second] = FieldValue::DeleteField();
    }
    if (taken.empty()) return transaction.Cancel();
    if (taken.size() == lives.GetFields().size()) return void(transaction.Delete(place));
    transaction.Update(place, taken);
  };
  CloudErrors::LogIfFailed(Documents::Transact(attempt), "lives taken from the mailbox");
}

}  // namespace

LifeReqSendGetFunctionality::Lives& LifeReqSendGetFunctionality::LivesData() {
  if (IsLivesDataNull()) InitializeLivesData();
  return **ownLives;
}

bool LifeReqSendGetFunctionality::IsLivesDataNull() { return !ownLives->has_value(); }

void LifeReqSendGetFunctionality::InitializeLivesData() { ownLives->emplace(); }

int LifeReqSendGetFunctionality::GetLivesDocDataCount() { return IsLivesDataNull() ? 0 : int(LivesData().size()); }

void LifeReqSendGetFunctionality::RemoveLifeRequest(const std::string& userId, int64_t time) {
  RemoveLives(userId, [time](const std::string& second, int) { return second == Concat(time); });
}

void LifeReqSendGetFunctionality::RemoveLifeRequests(const std::string& userId, int maxRemoveLives) {
  RemoveLives(userId, [maxRemoveLives](const std::string&, int taken) { return taken < maxRemoveLives; });
}

void LifeReqSendGetFunctionality::DeleteLifeRequestOf(const std::string& userId) {
  if (const DocumentRef place = LivesDocumentOf(userId)) CloudErrors::LogIfFailed(place.Delete(), "an empty mailbox");
}
