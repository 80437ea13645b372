/*
 * Helps testers with accounts and copied player data. The buttons of TempTestFirebase link test
 * accounts, log the linked ones and delete an id that was typed in before. Separately,
 * FirebaseAllUserScriptable parses the JSON text of its players and logs the levels found in it.
 */
#include "game/devtools/staff/TestDataTools.h"

#include "engine/cloud/DocumentClient.h"
#include "engine/cloud/Operator.h"
#include "engine/device/System.h"
#include "engine/objects/Log.h"
#include "game/devtools/DevSettings.h"
#include "game/devtools/cheats/TypedNumber.h"
#include "game/services/accounts/signin/FirebaseUniqueIDManager.h"
#include "game/services/accounts/signin/PlatformEntriesInLocal.h"

REGISTER(TempTestFirebase);

namespace {

constexpr char kGoogleKey[] = "Goolge";

// All three account buttons go through here, so this one check keeps them from linking anything
// outside the development build.
void LinkTestAccount(const char* platform, const std::string& account) {
  if (System::IsDevelopmentBuild()) FirebaseUniqueIDManager::ConfigureLoginWithUniqueID(platform, account);
}

}  // namespace

void TempTestFirebase::Describe(Description<TempTestFirebase>& type) {
  type.Field("IDToDelete", &TempTestFirebase::IDToDelete)
      .Call("OnGmailClick", &TempTestFirebase::OnGmailClick)
      .Call("OnGmail2Click", &TempTestFirebase::OnGmail2Click)
      .Call("OnFacebookClick", &TempTestFirebase::OnFacebookClick)
      .Call("PrintAllLoggedInIds", &TempTestFirebase::PrintAllLoggedInIds)
      .Call("SetIDToDelete", &TempTestFirebase::SetIDToDelete)
      .Call("DeleteID", &TempTestFirebase::DeleteID);
}

void TempTestFirebase::OnGmailClick() { LinkTestAccount(kGoogleKey, DevSettings::Get().gmailAccount); }

void TempTestFirebase::OnGmail2Click() { LinkTestAccount(kGoogleKey, DevSettings::Get().secondGmailAccount); }

void TempTestFirebase::OnFacebookClick() { LinkTestAccount("Facebook", DevSettings::Get().facebookAccount); }

void TempTestFirebase::PrintAllLoggedInIds() {
  if (!System::IsDevelopmentBuild()) return;
  const PlatformEntriesInLocal entries;
  for (const PlatformEntry& entry : entries.AllPlatforms) {
    Log::Error("PlatformKey : ", entry.PlatformKey);
    // The set is new for each platform. The values a, b, a are logged as a, b, but a value that
    // two platforms share is logged under both.
    std::set<std::string> printed;
    for (const std::string& value : entry.PlatformValues) {
      if (printed.insert(value).second) Log::Error("Platform Val : ", value);
    }
  }
}

// Text that gives no number sets the id to 0 and doesn't keep the previous one.
void TempTestFirebase::SetIDToDelete(const std::string& typed) { IDToDelete = TypedNumber<int>(typed).value_or(0); }

void TempTestFirebase::DeleteID() {
  if (!System::IsDevelopmentBuild()) return;
  // The id usually belongs to another player. Only AsOperator may delete such an entry.
  const DocumentRef entry = AsOperator().In(FirebaseDBRoots::UniqueIDPlatformRoot).At(Concat(IDToDelete));
  // The answer comes later, when IDToDelete may have changed. The copy makes the log name the id
  // that the request was for.
  entry.Delete().Then(this, [id = IDToDelete](CloudResult result) {
    Log::Error(result == CloudResult::Done ? "Id Deleted" : "The database did not delete the id ", id);
  });
}

void FirebaseAllUserScriptable::UserData::Describe(Description<UserData>& type) {
  type.Field("UniqueUserID", &UserData::UniqueUserID).Field("AllData", &UserData::AllData);
}

void FirebaseAllUserScriptable::Describe(Description<FirebaseAllUserScriptable>& type) {
  type.Field("AllFirebaseUserData", &FirebaseAllUserScriptable::AllFirebaseUserData);
}

void FirebaseAllUserScriptable::DisplayData() const {
  constexpr size_t kMaxPrinted = 2000;
  // With three players, indexes 0 and 1 are printed. Adding 1 to the index instead of subtracting
  // 1 from the size matters for an empty list, because an unsigned 0 - 1 would wrap to a huge
  // number. Longer lists stop after 2000 players.
  for (size_t index = 0; index < kMaxPrinted && index + 1 < AllFirebaseUserData.size(); ++index) {
    printGlobalData(AllFirebaseUserData[index].UniqueUserID, Json::Parse(AllFirebaseUserData[index].AllData));
  }
}

void FirebaseAllUserScriptable::printGlobalData(int uniqueId, const Json::Node& documents) {
  for (const Json::Node& document : documents) {
    // Documents that have no text under "Level" are skipped, so a player may get no line or
    // several.
    if (const auto level = document["Level"].AsText()) Log::Error("UserID : ", uniqueId, " Level=> ", *level);
  }
}
