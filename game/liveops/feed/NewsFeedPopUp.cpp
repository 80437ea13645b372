#include "game/liveops/feed/NewsFeedPopUp.h"

#include "engine/objects/GameObject.h"
#include "engine/time/Routine.h"
#include "game/liveops/feed/InboxPanelController.h"
#include "game/liveops/feed/Inbox_NoData.h"

REGISTER(NewsFeedPopUp);

void NewsFeedPopUp::Describe(Description<NewsFeedPopUp>& type) { type.Base<GamePopup>(); }

void NewsFeedPopUp::OnStart() { Run(UpdateOnceOpen()); }

Routine NewsFeedPopUp::UpdateOnceOpen() {
  constexpr double kOpeningSeconds = 0.5;
  co_await Seconds(kOpeningSeconds);
  if (!IsClosing()) UpdateData();
}

void NewsFeedPopUp::UpdateData() { InboxPanelController::instance->InboxIconClick(); }

void NewsFeedPopUp::OnClose() {
  GamePopup::OnClose();
  if (NewsFeedPopupController::instance) NewsFeedPopupController::instance->ResetCells();
}
