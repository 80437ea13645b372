#include "game/services/accounts/screens/DataDeleteConfirmPanel.h"

#include "engine/device/System.h"
#include "engine/ui/Text.h"
#include "game/core/globals/Links.h"
#include "game/services/accounts/cloudsave/DataDeletion.h"
#include "game/services/accounts/signin/MyLoginManager.h"
#include "game/services/accounts/signin/PlatformEntriesInLocal.h"

REGISTER(DataDeleteConfirmPanel);

void DataDeleteConfirmPanel::Describe(Description<DataDeleteConfirmPanel>& type) {
  type.Base<GamePopup>()
      .Inject(&DataDeleteConfirmPanel::deletion)
      .Field("message", &DataDeleteConfirmPanel::message)
      .Call("DeleteDataClick", &DataDeleteConfirmPanel::DeleteDataClick)
      .Call("OpenDiscordLinkClick", &DataDeleteConfirmPanel::OpenDiscordLinkClick)
      .Call("ClosePanel", &DataDeleteConfirmPanel::ClosePanel);
}

// Two people who take turns on one device may share a manor, and only one of them is asking.
void DataDeleteConfirmPanel::OnPopupOpen() {
  if (PlatformEntriesInLocal().HasSeveralPeople()) message->SetTerm("account.delete.shared");
}

void DataDeleteConfirmPanel::DeleteDataClick() {
  if (!IsClosing() && MyLoginManager::IsOnlineElseSay()) deletion->Start();
}

void DataDeleteConfirmPanel::OpenDiscordLinkClick() { System::Current().OpenAddress(Links::DiscordLink()); }
