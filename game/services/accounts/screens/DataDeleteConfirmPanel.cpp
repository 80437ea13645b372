/*
 * Runs the last confirmation before deletion, and offers players of a shared manor a way to leave
 * it instead. Opening the panel checks for other people on the device and in the cloud, and either
 * check can reveal the warning and the extra button. The buttons pass the work on to DataDeletion
 * or MyLoginManager.
 */
#include "game/services/accounts/screens/DataDeleteConfirmPanel.h"

#include "engine/device/System.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Text.h"
#include "game/core/globals/Links.h"
#include "game/services/accounts/cloudsave/DataDeletion.h"
#include "game/services/accounts/signin/FirebaseUniqueIDManager.h"
#include "game/services/accounts/signin/MyLoginManager.h"
#include "game/services/accounts/signin/PlatformEntriesInLocal.h"
#include "game/shell/popups/ToastMessageController.h"

REGISTER(DataDeleteConfirmPanel);

void DataDeleteConfirmPanel::Describe(Description<DataDeleteConfirmPanel>& type) {
  type.Base<GamePopup>()
      .Inject(&DataDeleteConfirmPanel::deletion)
      .Field("message", &DataDeleteConfirmPanel::message)
      .Field("apart", &DataDeleteConfirmPanel::apart)
      .Call("DeleteDataClick", &DataDeleteConfirmPanel::DeleteDataClick)
      .Call("BeginOwnManor", &DataDeleteConfirmPanel::BeginOwnManor)
      .Call("OpenDiscordLinkClick", &DataDeleteConfirmPanel::OpenDiscordLinkClick)
      .Call("ClosePanel", &DataDeleteConfirmPanel::ClosePanel);
}

// Warns the player if somebody else plays in this manor too, and would also lose it.
void DataDeleteConfirmPanel::OnPopupOpen() {
  // The local answer is there at once, without waiting for the cloud.
  TellOfOthers(PlatformEntriesInLocal().HasSeveralPeople());
  // Ask the cloud too, because somebody may have joined the manor on another device.
  FirebaseUniqueIDManager::IsShared().Then(this, &DataDeleteConfirmPanel::TellOfOthers);
}

void DataDeleteConfirmPanel::TellOfOthers(bool isShared) {
  // A "no" is ignored instead of hiding the warning, so one check can't undo what the other has
  // found.
  if (!isShared) return;
  message->SetTerm("account.delete.shared");
  apart->SetActive(true);
}

void DataDeleteConfirmPanel::BeginOwnManor() {
  if (IsClosing()) return;
  const auto tell = [](bool isDone) {
    if (!isDone) ToastMessageController::Show("Your progress could not be saved. Please try again.");
  };
  // The callback uses nothing of this panel, so a failure can still be reported after it has
  // closed.
  MyLoginManager::Instance->LeaveSharedManor({Forever(), tell});
}

void DataDeleteConfirmPanel::DeleteDataClick() {
  // IsClosing is tested first, so a late tap neither starts the deletion nor brings up the offline
  // message.
  if (!IsClosing() && MyLoginManager::IsOnlineElseSay()) deletion->Start();
}

void DataDeleteConfirmPanel::OpenDiscordLinkClick() { System::Current().OpenAddress(Links::DiscordLink()); }
