#include "game/services/accounts/cloudsave/DataSaveWithoutLogin.h"

#include "engine/cloud/Documents.h"
#include "game/core/services/InternetChecker.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/SPrefs.h"
#include "game/services/accounts/cloudsave/LastSync.h"
#include "game/services/accounts/cloudsave/SharedBalances.h"
#include "game/shell/guards/SaveTroubleNotice.h"

namespace {

constexpr char kUnreadCopyKey[] = "IsCloudCopyUnread";
constexpr char kFullSaveKey[] = "IsCloudMergeUnsaved";
constexpr int kUnread = 1;
constexpr int kGone = 2;

}  // namespace

std::string DataSaveWithoutLogin::UserID() { return SPrefs::GetString(DBKeys::UserUniqueIDForDataSave); }

void DataSaveWithoutLogin::ChangeUserID(const std::string& id) {
  if (id != UserID()) {
    MarkCloudSaveUnread();
    LastSync::Forget();
    SharedBalances::Forget();
  }
  SPrefs::SetString(DBKeys::UserUniqueIDForDataSave, id);
  Documents::SetUser(id);
}

bool DataSaveWithoutLogin::IsCloudSaveUnread() { return SPrefs::HasKey(kUnreadCopyKey); }

void DataSaveWithoutLogin::MarkCloudSaveUnread() { SPrefs::SetInt(kUnreadCopyKey, kUnread); }

void DataSaveWithoutLogin::MarkCloudSaveRead() { SPrefs::DeleteKey(kUnreadCopyKey); }

// Without an entry, this device has not saved yet, or only with an earlier version of the game, which didn't remember
// whether a save had arrived.
bool DataSaveWithoutLogin::IsFullSaveOwed() { return SPrefs::GetInt(kFullSaveKey, 1) != 0; }

void DataSaveWithoutLogin::OweFullSave(bool isOwed) { SPrefs::SetInt(kFullSaveKey, isOwed); }

bool DataSaveWithoutLogin::IsCloudSaveGone() { return SPrefs::GetInt(kUnreadCopyKey) == kGone; }

void DataSaveWithoutLogin::MarkCloudSaveGone() { SPrefs::SetInt(kUnreadCopyKey, kGone); }

void DataSaveWithoutLogin::EndDeletedGame() {
  MarkCloudSaveGone();
  SaveTroubleNotice::SetPlayerDeleted();
}

bool DataSaveWithoutLogin::CanWriteDataToServer() {
  return InternetChecker::IsConnectedtoInternet() && !UserID().empty();
}
