#pragma once

#include <string>
#include <vector>

#include "engine/objects/Component.h"
#include "game/liveops/feed/NewsFeedData.h"
#include "game/liveops/feed/NewsFeedsCell.h"

class Inbox_NoData;

// A section of the inbox.
struct NewFeedBlock {
  static void Describe(Description<NewFeedBlock>& type);

  Ref<GameObject> Content;
  Ref<Inbox_NoData> NoRewardMsgManager;
  Ref<GameObject> Parent;
};

// Knows the events' buttons of the scene, and fills the inbox from them. It lives as long as the process.
class NewsFeedPopupController final : public Component {
 public:
  static inline Ref<NewsFeedPopupController> instance;
  static void Describe(Description<NewsFeedPopupController>& type);

  // Only one that runs now or has a prize left from its end, and only the first of its event.
  void AddEventTimer(NewsFeedEventBtnState* eventbtn);
  NewsFeedEventBtnState* GetBtnScript(AllEvents eventName) const;
  // The rewards' section, then the news'.
  void Initilization(std::vector<NewFeedBlock> blocks);
  void ResetCells();

  void OnCreated() override;

 private:
  using Cells = std::vector<Ref<NewsFeedsCell>>;

  void DropButtonsOfOldScene();
  bool HasCell(AllEvents event, NewsFeedCellState state) const;
  void Fill(const NewFeedBlock& block, Cells& cells, NewsFeedCellState state);

  NewsFeedData feedData;
  std::vector<NewFeedBlock> Blocks;
  std::string cellTemplate;
  Cells NewsCells;
  Cells RewardCells;
  std::vector<Ref<NewsFeedEventBtnState>> GlobalEventBtns;
};
