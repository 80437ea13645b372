#pragma once

#include "game/liveops/feed/NewsFeedPopupController.h"
#include "game/shell/popups/GamePopup.h"

// The window of the inbox. Don't show it with `IsForReserve`: it fills its lists only once.
class NewsFeedPopUp final : public GamePopup {
 public:
  static void Describe(Description<NewsFeedPopUp>& type);

  void UpdateData();

  void OnStart() override;
  void OnClose() override;

 private:
  Routine UpdateOnceOpen();
};
