#pragma once

#include <vector>

#include "engine/objects/Event.h"
#include "game/liveops/feed/EventInfo.h"
#include "game/liveops/feed/NewsFeedPopupController.h"

class Inbox_Message;
class Inbox_News;
class PopupManager;

// The content of the inbox with its three tabs: rewards, news and letters.
class InboxPanelController final : public Component {
 public:
  static constexpr int kRewardsTab = 0;
  static constexpr int kNewsTab = 1;
  static constexpr int kMessagesTab = 2;

  static inline Ref<InboxPanelController> instance;
  static inline Event<const EventInfo&> InBoxEventDataUpdate;
  // Raised when the inbox opens. Events with a card among the news then report their state (see `EventInfo`), because
  // the inbox listens only while it is open.
  static inline Event<> onOpened;

  static void Describe(Description<InboxPanelController>& type);

  void InboxIconClick();
  void OpenInBoxPanel();
  void OnPanelButtonClick(int index);
  void CloseInboxPanel();
  void OnEventDataUpdate(const EventInfo& raisedEventInfo);

  void ShowLoading();
  void HideLoading();
  void CollectAnimationStarted() { isPlayingAnimation = true; }
  void CollectAnimationEnded() { isPlayingAnimation = false; }

  // Always use the newest panel: the last inbox may still be closing when the next one opens.
  void OnCreated() override { instance = this; }

  Ref<Inbox_NoData> noDataHandler;
  int openTabIndex = -1;
  // The latest report of each event.
  std::vector<EventInfo> allEventInfo;
  bool isPlayingAnimation = false;

 private:
  Ref<PopupManager> popupManager;
  Ref<GameObject> Loader;
  Ref<Inbox_Message> msgContent;
  Ref<GameObject> RewardContent;
  Ref<Inbox_News> NewsContent;
  std::vector<Ref<GameObject>> buttonSpritesON;
  std::vector<Ref<GameObject>> buttonSpritesOFF;
  std::vector<NewFeedBlock> blocks;
};
