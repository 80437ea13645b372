#pragma once

#include "game/liveops/feed/NewsFeedPopupController.h"
#include "game/shell/popups/GamePopup.h"

// The window of the inbox. Don't pass `IsForReserve` to PopupManager::Show. That would open the old window again, and a
// window fills its lists only when it is created.
class NewsFeedPopUp final : public GamePopup {
 public:
  static void Describe(Description<NewsFeedPopUp>& type);

  void UpdateData();

  void OnStart() override;
  void OnClose() override;

 private:
  Routine UpdateOnceOpen();
};
