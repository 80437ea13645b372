/*
 * Builds one row for each goal of the current level and moves the panel in and out along its y
 * axis. Init fills the panel but doesn't move it, and Show moves it but doesn't fill it, so Init
 * has to come first. Hide leaves the panel active, parked at its upper position.
 */
#include "game/level/goals/LevelGoalsStartPanel.h"

#include "engine/motion/Tween.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Template.h"
#include "engine/ui/Rect.h"
#include "engine/ui/Text.h"
#include "game/board/core/data/CandyLevelData.h"
#include "game/board/core/goals/Match3MyTargetItemManager.h"
#include "game/board/core/level/MyCandyLevelMaster.h"
#include "game/level/goals/LevelGoalItem.h"
#include "game/shell/audio/AudioManager.h"

REGISTER(LevelGoalsStartPanel);

namespace {

constexpr float kDrop = 1000;
constexpr float kLift = 1100;

}  // namespace

void LevelGoalsStartPanel::Describe(Description<LevelGoalsStartPanel>& type) {
  type.Field("layout", &LevelGoalsStartPanel::layout)
      .Field("goalTemplate", &LevelGoalsStartPanel::goalTemplate)
      .Field("TargetCaption", &LevelGoalsStartPanel::TargetCaption)
      .Field("coinsHint", &LevelGoalsStartPanel::coinsHint)
      .Field("_rectTransform", &LevelGoalsStartPanel::_rectTransform)
      .Field("_moveSpeed", &LevelGoalsStartPanel::_moveSpeed);
}

void LevelGoalsStartPanel::Init() {
  // Removes the rows of an earlier call, which would otherwise stay beside the new ones.
  for (GameObject* const child : layout->Children()) child->Destroy();
  const Match3MyTargetItemManager& running = *Match3MyTargetItemManager::Instance;
  TargetCaption->SetTerm(running.IsCurrentLevelBonusLevel() ? "Bonus Level" : "Goals");
  coinsHint->SetActive(!running.isTargetItemExist);
  // Without goals the list holds one default goal, so a single row still appears, and the level
  // data isn't read.
  const std::vector<Match3DropTargetItemData> goals =
      running.isTargetItemExist ? MyCandyLevelMaster::Instance->currentLevelNoData->targetItems
                                : std::vector<Match3DropTargetItemData>(1);
  for (const Match3DropTargetItemData& goal : goals) goalTemplate->Spawn(layout).Get<LevelGoalItem>()->Init(goal);
}

void LevelGoalsStartPanel::Show() {
  AudioManager::Play(UIAudioClipEnum::LevelGoal);
  // Hide ends at 1100, so the start is set here to let each drop begin at 1000.
  _rectTransform->SetAnchoredPosition({0, kDrop});
  Tween::MoveAnchoredY(_rectTransform, 0, _moveSpeed).SetEase(Ease::OutBack);
}

void LevelGoalsStartPanel::Hide() { Tween::MoveAnchoredY(_rectTransform, kLift, _moveSpeed).SetEase(Ease::InBack); }
