#include "game/services/accounts/screens/DataDeleteConfirmPanel.h"

#include "engine/device/System.h"
#include "game/core/globals/Links.h"
#include "game/services/accounts/cloudsave/DataDeletion.h"
#include "game/services/accounts/signin/MyLoginManager.h"

REGISTER(DataDeleteConfirmPanel);

void DataDeleteConfirmPanel::Describe(Description<DataDeleteConfirmPanel>& type) {
  type.Base<GamePopup>()
      .Inject(&DataDeleteConfirmPanel::deletion)
      .Call("DeleteDataClick", &DataDeleteConfirmPanel::DeleteDataClick)
      .Call("OpenDiscordLinkClick", &DataDeleteConfirmPanel::OpenDiscordLinkClick)
      .Call("ClosePanel", &DataDeleteConfirmPanel::ClosePanel);
}

void DataDeleteConfirmPanel::DeleteDataClick() {
  if (!IsClosing() && MyLoginManager::IsOnlineElseSay()) deletion->Start();
}

void DataDeleteConfirmPanel::OpenDiscordLinkClick() { System::Current().OpenAddress(Links::DiscordLink()); }
