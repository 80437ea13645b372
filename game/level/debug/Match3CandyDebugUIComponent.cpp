/*
 * Connects the developers' buttons to MyCandyLevelMaster, which builds the board anew. The reset
 * buttons all go through ResetWith and differ only in the boosters they name. The random level and
 * the test report take paths of their own.
 */
#include "game/level/debug/Match3CandyDebugUIComponent.h"

#include "engine/objects/SceneLoad.h"
#include "engine/objects/Scenes.h"
#include "game/board/core/level/MyCandyLevelMaster.h"
#include "game/ports/DevToolsPort.h"

REGISTER(Match3CandyDebugUIComponent);

void Match3CandyDebugUIComponent::Describe(Description<Match3CandyDebugUIComponent>& type) {
  using Self = Match3CandyDebugUIComponent;
  type.Call("NewCandyBoardButtonClick", &Self::NewCandyBoardButtonClick)
      .Call("ResetClick", &Self::ResetClick)
      .Call("ResetWithBombRocketButton", &Self::ResetWithBombRocketButton)
      .Call("ResetWithDoublePropellerButton", &Self::ResetWithDoublePropellerButton)
      .Call("ResetWithMultiColorBoosterButton", &Self::ResetWithMultiColorBoosterButton)
      .Call("ResetAllCandyLevelBoosters", &Self::ResetAllCandyLevelBoosters)
      .Call("CreateCandyLevelReportNow", &Self::CreateCandyLevelReportNow);
}

void Match3CandyDebugUIComponent::NewCandyBoardButtonClick() { MyCandyLevelMaster::Instance->GenerateRandomLevel(); }

void Match3CandyDebugUIComponent::ResetWith(std::initializer_list<Match3BoosterType> boosters) {
  Match3BoosterItemSelection selection;
  // The empty list from ResetClick adds nothing, so the level starts again with the selection just
  // as it was constructed.
  for (const Match3BoosterType booster : boosters) selection.Add(booster, false);
  MyCandyLevelMaster::Instance->ResetCurrentLevelData(selection);
}

void Match3CandyDebugUIComponent::CreateCandyLevelReportNow() {
  // The test is finished first, while the level is still in place. Clearing the board and changing
  // the scene follow.
  DevToolsPort::Get().FinishLevelTest();
  MyCandyLevelMaster::Instance->ClearAll();
  Scenes::Load("Match3EditorScene");
}
