/*
 * Runs the inbox panel: it switches the tabs and collects the reports of events while the inbox is
 * open. InboxIconClick starts listening, shows the panel and then raises `onOpened`, on which
 * events report their state. The reports arrive in OnEventDataUpdate, which stores them and passes
 * them on, until CloseInboxPanel stops the listening.
 */
#include "game/liveops/feed/InboxPanelController.h"

#include <algorithm>

#include "engine/motion/Tween.h"
#include "engine/objects/Description.h"
#include "game/core/services/GameDelegates.h"
#include "game/liveops/feed/EventInfo.h"
#include "game/liveops/feed/Inbox_Message.h"
#include "game/liveops/feed/Inbox_News.h"
#include "game/liveops/feed/Inbox_NoData.h"
#include "game/liveops/feed/NewsFeedPopUp.h"
#include "game/liveops/feed/NewsFeedPopupController.h"
#include "game/liveops/framework/bridge/BridgeSignals.h"
#include "game/shell/popups/PopupManager.h"
#include "game/social/community/TabContentHandler.h"

REGISTER(InboxPanelController);

void InboxPanelController::Describe(Description<InboxPanelController>& type) {
  using Self = InboxPanelController;
  type.Inject(&Self::popupManager)
      .Field("Loader", &Self::Loader)
      .Field("msgContent", &Self::msgContent)
      .Field("RewardContent", &Self::RewardContent)
      .Field("NewsContent", &Self::NewsContent)
      .Field("buttonSpritesON", &Self::buttonSpritesON)
      .Field("buttonSpritesOFF", &Self::buttonSpritesOFF)
      .Field("noDataHandler", &Self::noDataHandler)
      .Field("blocks", &Self::blocks)
      .Call("OnPanelButtonClick", &Self::OnPanelButtonClick);
}

void InboxPanelController::InboxIconClick() {
  // Removing first keeps a repeated click from adding a second listener, which would handle each
  // report twice.
  GameDelegates::onEventUpdate.RemoveAll(this);
  GameDelegates::onEventUpdate.Add(this, &InboxPanelController::OnEventDataUpdate);
  BridgeSignals::OnDayChecked.RemoveAll(this);
  BridgeSignals::OnDayChecked.Add(this, [this] {
    // Wait a frame, until the events have begun their new rounds.
    Tween::After(this, 0, &InboxPanelController::OpenInBoxPanel);
  });
  OpenInBoxPanel();
  onOpened.Raise();
}

void InboxPanelController::OpenInBoxPanel() {
  // The index is -1 until a tab has been chosen. When a new day opens the panel again, the
  // player's tab stays.
  if (openTabIndex < 0) OnPanelButtonClick(kRewardsTab);
  NewsFeedPopupController::instance->Initilization(blocks);
}

void InboxPanelController::OnPanelButtonClick(int index) {
  // The exchange stores the new index and returns the old one. From tab 0, a click on 1 goes on,
  // and a second click on 1 returns here.
  if (std::exchange(openTabIndex, index) == index) return;
  // Both lists are read with the same index, so `buttonSpritesOFF` must have at least as many
  // entries.
  for (int tab = 0; tab < std::ssize(buttonSpritesON); ++tab) {
    buttonSpritesON[tab]->SetActive(tab == index);
    buttonSpritesOFF[tab]->SetActive(tab != index);
  }
  RewardContent->SetActive(index == kRewardsTab);
  const auto showIf = [](TabContentHandler& tab, bool chosen) {
    tab.Object().SetActive(chosen);
    chosen ? tab.ShowContent() : tab.CloseContent();
  };
  showIf(*NewsContent, index == kNewsTab);
  showIf(*msgContent, index == kMessagesTab);
}

void InboxPanelController::CloseInboxPanel() {
  GameDelegates::onEventUpdate.RemoveAll(this);
  BridgeSignals::OnDayChecked.RemoveAll(this);
  NewsFeedPopupController::instance->ResetCells();
  popupManager->Hide<NewsFeedPopUp>();
}

void InboxPanelController::OnEventDataUpdate(const EventInfo& raisedEventInfo) {
  const auto known = std::ranges::find(allEventInfo, raisedEventInfo.eventName, &EventInfo::eventName);
  (known != allEventInfo.end() ? *known : allEventInfo.emplace_back()) = raisedEventInfo;
  // Raised after the store, so that listeners who read `allEventInfo` find the new report there.
  InBoxEventDataUpdate.Raise(raisedEventInfo);
}

void InboxPanelController::ShowLoading() { Loader->SetActive(true); }

void InboxPanelController::HideLoading() { Loader->SetActive(false); }
