#pragma once

#include "game/liveops/feed/NewsFeedPopupController.h"
#include "game/shell/popups/GamePopup.h"

// The inbox. It is not kept for reuse: its cells go with it.
class NewsFeedPopUp final : public GamePopup {
 public:
  static void Describe(Description<NewsFeedPopUp>& type);

  void UpdateData();

  void OnStart() override;
  void OnClose() override;

 private:
  Routine UpdateOnceOpen();
};
