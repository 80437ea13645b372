#include "game/liveops/feed/NewsFeedPopupController.h"

#include "engine/objects/Log.h"
#include "engine/objects/Scenes.h"
#include "game/liveops/badges/RewardClaimManger.h"
#include "game/liveops/feed/Inbox_NoData.h"
#include "game/liveops/feed/NewsFeedEventBtnState.h"

REGISTER(NewsFeedPopupController);

void NewFeedBlock::Describe(Description<NewFeedBlock>& type) {
  type.Field("Content", &NewFeedBlock::Content)
      .Field("NoRewardMsgManager", &NewFeedBlock::NoRewardMsgManager)
      .Field("Parent", &NewFeedBlock::Parent);
}

void NewsFeedPopupController::Describe(Description<NewsFeedPopupController>& type) {
  type.Field("feedData", &NewsFeedPopupController::feedData)
      .Field("cellTemplate", &NewsFeedPopupController::cellTemplate);
}

void NewsFeedPopupController::OnCreated() {
  instance = this;
  Scenes::OnLoaded.Add(this, &NewsFeedPopupController::DropButtonsOfOldScene);
}

// Removes only buttons that are destroyed. When a scene is loaded beside the main one, the others still exist, and
// would not register again.
void NewsFeedPopupController::DropButtonsOfOldScene() {
  std::erase_if(GlobalEventBtns, [](const auto& button) { return !button; });
}

void NewsFeedPopupController::AddEventTimer(NewsFeedEventBtnState* eventbtn) {
  if (!eventbtn || !eventbtn->IsEventUnlockedAndActive() || GetBtnScript(eventbtn->EventName)) return;
  GlobalEventBtns.push_back(eventbtn);
}

NewsFeedEventBtnState* NewsFeedPopupController::GetBtnScript(AllEvents eventName) const {
  for (const auto& button : GlobalEventBtns) {
    if (button && button->EventName == eventName) return button;
  }
  return nullptr;
}

void NewsFeedPopupController::Initilization(std::vector<NewFeedBlock> blocks) {
  Blocks = std::move(blocks);
  Fill(Blocks.at(1), NewsCells, NewsFeedCellState::Go);
  Fill(Blocks.at(0), RewardCells, NewsFeedCellState::Collect);
}

void NewsFeedPopupController::ResetCells() {
  NewsCells.clear();
  RewardCells.clear();
}

bool NewsFeedPopupController::HasCell(AllEvents event, NewsFeedCellState state) const {
  const NewsFeedEventBtnState* const button = GetBtnScript(event);
  if (!button) return false;
  if (state == NewsFeedCellState::Go) return button->IsEventUnlockedAndActive();
  const bool hasClaim = RewardClaimManger::IsClaimAvailable(event);
  Log::Info("|=>| News Feed: event is-> ", EnumName(event), " and reward claimable : ", hasClaim ? "True" : "False",
            "\n");
  return hasClaim;
}

void NewsFeedPopupController::Fill(const NewFeedBlock& block, Cells& cells, NewsFeedCellState state) {
  std::erase_if(cells, [](const auto& cell) { return !cell; });
  size_t position = 0;
  for (const NewsFeedCellData& entry : feedData.newsFeedCellDatas) {
    if (!HasCell(entry.Name, state)) continue;
    if (position == cells.size()) {
      const GameObject* const made = GameObject::Spawn(cellTemplate, block.Content);
      if (!made) {
        Log::Error("Clone Is Null ", cellTemplate);
        continue;
      }
      cells.push_back(made->Get<NewsFeedsCell>());
    }
    NewsFeedsCell& cell = *cells[position++];
    cell.Object().SetActive(true);
    cell.SetData(entry, state);
  }
  for (size_t surplus = position; surplus < cells.size(); ++surplus) cells[surplus]->Object().Destroy();
  cells.resize(position);
  block.NoRewardMsgManager->CheckForEmptyCase();
}
