#pragma once

#include <string>
#include <vector>

#include "engine/objects/Component.h"
#include "game/liveops/feed/NewsFeedData.h"
#include "game/liveops/feed/NewsFeedsCell.h"

class Inbox_NoData;

// One list of the inbox.
struct NewFeedBlock {
  static void Describe(Description<NewFeedBlock>& type);

  Ref<GameObject> Content;
  Ref<Inbox_NoData> NoRewardMsgManager;
  Ref<GameObject> Parent;
};

// Knows the event buttons in the main scene, and fills the inbox with a row for each event. It lives as long as the
// process.
class NewsFeedPopupController final : public Component {
 public:
  static inline Ref<NewsFeedPopupController> instance;
  static void Describe(Description<NewsFeedPopupController>& type);

  // Adds the event of this button to the inbox. Does nothing if the player can't enter the event now, or if another
  // button has already added it.
  void AddEventTimer(NewsFeedEventBtnState* eventbtn);
  NewsFeedEventBtnState* GetBtnScript(AllEvents eventName) const;
  // Fills the lists. `blocks` has the one for rewards first, then the one for news.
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
