/*
 * Drives the debug panel of a level: it changes the look of the board, prints its inner state,
 * places power-ups, unlocks boosters and switches levels. The buttons call the methods directly,
 * and these work on the shared board, level and tutorial objects, so those must exist by then.
 * Most level buttons work out a number and pass it to Load, which loads it with the selected level
 * type and then updates the number shown. The printing methods share one text field, so each
 * replaces what the last one wrote.
 */
#include "game/level/debug/Match3CandyDebugManager.h"

#include <charconv>

#include "engine/objects/GameObject.h"
#include "engine/objects/SceneLoad.h"
#include "engine/objects/Scenes.h"
#include "engine/time/Random.h"
#include "engine/ui/Dropdown.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Text.h"
#include "game/board/core/animation/BoardAnimationTrackMaster.h"
#include "game/board/core/hints/GameplayCandyHintsManager.h"
#include "game/board/core/level/MyCandyLevelMaster.h"
#include "game/board/core/squares/MyBoardManager.h"
#include "game/board/core/views/CandyLevelNameView.h"
#include "game/board/pieces/drops/DropCandyItemManager.h"
#include "game/board/powerups/MyPowerBoostHandler.h"
#include "game/board/powerups/PowerUpBoard.h"
#include "game/core/app/SceneNames.h"
#include "game/core/items/Match3BoosterType.h"
#include "game/core/store/MyDB.h"
#include "game/level/tutorials/Match3TutorialController.h"
#include "game/ports/DevToolsPort.h"
#include "game/ports/UnlockPort.h"
#include "game/shell/popups/PopupManager.h"

REGISTER(Match3CandyDebugManager);

namespace {

using Self = Match3CandyDebugManager;

constexpr char kLevelPicker[] = "LevelSelectionPopup";
constexpr char kActionPopup[] = "EditorMatch3DebugTool";
constexpr int kLastLevelSearched = 500;
constexpr size_t kRandomPowerUps = 3;

// Each power-up with the end of its range in a roll from 0 to 12: below 4 it is a bomb, from 4 to 7 a horizontal
// rocket, and so on.
constexpr std::pair<DropItemType, int> kPowerUpRolls[] = {{DropItemType::Bomb, 4},
                                                          {DropItemType::RocketHorizontal, 8},
                                                          {DropItemType::RocketVertical, 10},
                                                          {DropItemType::MultiColorBooster, 12},
                                                          {DropItemType::Propeller, 13}};

MyCandyLevelMaster& Master() { return *MyCandyLevelMaster::Instance; }

DropItemType RollPowerUp() {
  // The end of the last row is also the end of the roll, so a row is always found. The ends must
  // rise from row to row: a 9 fails against 4 and 8 and stops at 10, which is the vertical rocket.
  const int roll = Random::Range(0, std::rbegin(kPowerUpRolls)->second);
  return std::ranges::find_if(kPowerUpRolls, [roll](const auto& row) { return roll < row.second; })->first;
}

}  // namespace

void Match3CandyDebugManager::Describe(Description<Match3CandyDebugManager>& type) {
  type.Field("DebugUI", &Self::DebugUI)
      .Field("openButton", &Self::openButton)
      .Field("forcedFinishLevelButton", &Self::forcedFinishLevelButton)
      .Field("_testingModeOverlayUI", &Self::_testingModeOverlayUI)
      .Field("_testingModeOverlayTextUI", &Self::_testingModeOverlayTextUI)
      .Field("_CandyLevelNameView", &Self::_CandyLevelNameView)
      .Field("CandydropSetDropdown", &Self::CandydropSetDropdown)
      .Field("boardSetDropdownUI", &Self::boardSetDropdownUI)
      .Field("BGDropdown", &Self::BGDropdown)
      .Field("AvailablelocksText", &Self::AvailablelocksText)
      .Field("levelNumberInputField", &Self::levelNumberInputField)
      .Field("selectedCandyLevelType", &Self::selectedCandyLevelType)
      .Field("dropCandyViewSets", &Self::dropCandyViewSets)
      .Field("boardViewBGSets", &Self::boardViewBGSets)
      .Call("ShowDebugUI", &Self::ShowDebugUI)
      .Call("ChangeSelectedCandyDropSet", &Self::ChangeSelectedCandyDropSet)
      .Call("ChangeSelectedBoardSet", &Self::ChangeSelectedBoardSet)
      .Call("ChangeSelectedBackground", &Self::ChangeSelectedBackground)
      .Call("ToggleCandySquareDebuging", &Self::ToggleCandySquareDebuging)
      .Call("TogglePropellerTargetDebug", &Self::TogglePropellerTargetDebug)
      .Call("PrintUserLocksNow", &Self::PrintUserLocksNow)
      .Call("PrintAllPendingAnimations", &Self::PrintAllPendingAnimations)
      .Call("Level_PrintProbabilities", &Self::Level_PrintProbabilities)
      .Call("LoadTutorialIfAvailable", &Self::LoadTutorialIfAvailable)
      .Call("RandomPowerBoosts", &Self::RandomPowerBoosts)
      .Call("UnlockGameBoostersNow", &Self::UnlockGameBoostersNow)
      .Call("OpenLevelsSelection", &Self::OpenLevelsSelection)
      .Call("ShowActionPopup", &Self::ShowActionPopup)
      .Call("NextLevelButtonClick", &Self::NextLevelButtonClick)
      .Call("LoadPreviousLevel", &Self::LoadPreviousLevel)
      .Call("LoadLevelAgain", &Self::LoadLevelAgain)
      .Call("JumpToLevel", &Self::JumpToLevel)
      .Call("LoadTestingLevelNow", &Self::LoadTestingLevelNow)
      .Call("FullyFreshNextLevel", &Self::FullyFreshNextLevel);
}

// The button that opens the panel is shown only where the port allows cheats. This is decided
// once, at the start.
void Match3CandyDebugManager::OnStart() { openButton->SetActive(DevToolsPort::Get().CanCheat()); }

void Match3CandyDebugManager::ShowDebugUI() {
  DebugUI->SetActive(!DebugUI->IsActive());
  // The level may have changed since the panel was last toggled, so the number is read again.
  ShowLevelNumber();
  forcedFinishLevelButton->SetActive(DevToolsPort::Get().IsLevelTestRunning());
}

void Match3CandyDebugManager::ShowLevelNumber() { _CandyLevelNameView->Set(std::to_string(Master().currentLevelNo)); }

// Stores the choice and then refreshes only the drop views below the board's roots. The squares
// themselves keep their look.
void Match3CandyDebugManager::ChangeSelectedCandyDropSet() {
  selectedDropSet = CandydropSetDropdown->Value();
  GameplayCandyHintsManager::Instance->Reset();
  for (DropCandyItemView* const view : MyBoardManager::Instance->Match3Roots->GetBelow<DropCandyItemView>())
    view->RefreshView();
}

void Match3CandyDebugManager::ChangeSelectedBoardSet() {
  selectedBoardSet = boardSetDropdownUI->Value();
  GameplayCandyHintsManager::Instance->Reset();
  // The board gets its own copy of the set. The dropdown must offer no more entries than
  // `boardViewBGSets` has, because at() throws beyond its end. The look has to be in place before
  // the views refresh.
  MyBoardManager::Instance->boardLook = std::make_shared<BoardViewBGSets>(boardViewBGSets.at(selectedBoardSet));
  MyBoardManager::Instance->RefreshBoardViews();
}

// Only stores the choice; nothing is redrawn here.
void Match3CandyDebugManager::ChangeSelectedBackground() { selectedBackground = BGDropdown->Value(); }

void Match3CandyDebugManager::ToggleCandySquareDebuging() {
  // Both debug modes use the same views on the squares, so at most one may be on. Switching from
  // one straight to the other leaves the views showing, and pressing the same button twice hides
  // them.
  enablePropellerTargetDebug = false;
  enableCandySquareDebug = !enableCandySquareDebug;
  DevToolsPort::Get().ShowSquareDebugViews(enableCandySquareDebug);
}

void Match3CandyDebugManager::TogglePropellerTargetDebug() {
  enableCandySquareDebug = false;
  enablePropellerTargetDebug = !enablePropellerTargetDebug;
  DevToolsPort::Get().ShowSquareDebugViews(enablePropellerTargetDebug);
}

void Match3CandyDebugManager::PrintUserLocksNow() {
  AvailablelocksText->SetPlain(MyBoardManager::Instance->PrintLocks());
}

void Match3CandyDebugManager::PrintAllPendingAnimations() {
  AvailablelocksText->SetPlain(BoardAnimationTrackMaster::Instance->PrintAnims());
}

void Match3CandyDebugManager::Level_PrintProbabilities() {
  const DropCandyItemSetModel& set = *Master().currentDropItemSetModel;
  std::string lines;
  // The two lists belong together by index: the chance at position i is that of the type at
  // position i.
  for (size_t i = 0; i < set.dropItemTypes.size(); ++i)
    lines += Concat(EnumName(set.dropItemTypes[i]), " ", set.dropPosibilities[i], "\n");
  // A level that is neither easy nor hard gets no extra line.
  if (Master().IsLevelEasy()) {
    lines += "E\n";
  } else if (Master().IsLevelHard()) {
    lines += "H\n";
  }
  AvailablelocksText->SetPlain(lines);
}

void Match3CandyDebugManager::LoadTutorialIfAvailable() { Match3TutorialController::Instance->StartTutorials(); }

void Match3CandyDebugManager::RandomPowerBoosts() {
  std::vector<SquarePos> squares;
  // The squares are collected before anything is replaced, so the loop over the board never runs
  // while its pieces change. Squares that already hold a power-up are left out.
  for (const MyBoardItemSquareModel& square : *MyBoardManager::Instance) {
    if (square.IsPlayable() && square.HasDropItem() && !MyPowerBoostHandler::IsPowerBoost(square))
      squares.push_back(square.pos);
  }
  Random::Shuffle(squares);
  // The smaller number is taken because resize would otherwise fill a short list with made-up
  // squares. With two squares found, two power-ups are placed.
  squares.resize(std::min(squares.size(), kRandomPowerUps));
  for (const SquarePos square : squares) {
    // The container has to go before the new piece is created on its square.
    PowerUpBoard::RemoveContainer(square);
    DropCandyItemManager::Instance->CreateDropCandy(square, RollPowerUp(), true);
  }
}

void Match3CandyDebugManager::UnlockGameBoostersNow() {
  using enum Match3BoosterType;
  // The boosters are listed by hand, so a new type is unlocked here only once it is added.
  for (const Match3BoosterType booster :
       {DoublePropellers, BombAndRocket, MultiColorBooster, BombBooster, CrossBooster})
    UnlockPort::Get().UnlockBooster(booster);
}

void Match3CandyDebugManager::OpenLevelsSelection() {
  DebugUI->SetActive(false);
  PopupManager::Instance->Show(kLevelPicker);
}

void Match3CandyDebugManager::ShowActionPopup() {
  DebugUI->SetActive(false);
  PopupManager::Instance->Show(kActionPopup);
}

void Match3CandyDebugManager::LoadLevel(int levelNo, CandyLevelTypeEnum type) {
  Master().LoadLevel(levelNo, type);
  // Asked after the load, because the answer depends on the board of the new level.
  if (MyBoardManager::Instance->IsMultipleBoard()) MyBoardManager::Instance->StartMultipleBoardAnimation({});
}

void Match3CandyDebugManager::Load(int levelNo) {
  LoadLevel(levelNo, selectedCandyLevelType);
  // Has to follow the load, since it shows the master's current level number.
  ShowLevelNumber();
}

void Match3CandyDebugManager::NextLevelButtonClick() {
  // On the last level the cap gives the same number again, so that level is reloaded. The loop
  // then steps over numbers without data for the selected type: from 12, with 13 missing, it goes
  // to 14. Its bound keeps the search from running on without end.
  int level = std::min(Master().currentLevelNo + 1, Master().GetDebugLevelCount(CandyLevelTypeEnum::MainUser));
  while (!Master().GetLevelData(level, selectedCandyLevelType) && level < kLastLevelSearched) ++level;
  Load(level);
}

void Match3CandyDebugManager::LoadPreviousLevel() {
  // Steps down over missing numbers: from 12, with 11 and 10 missing, it goes to 9. On level 1 it
  // stays there.
  int level = std::max(Master().currentLevelNo - 1, 1);
  while (!Master().GetLevelData(level, selectedCandyLevelType) && level > 0) --level;
  Load(level);
}

// Uses the type selected now, so after a change of type this loads the same number from the other
// set of levels.
void Match3CandyDebugManager::LoadLevelAgain() { Load(Master().currentLevelNo); }

void Match3CandyDebugManager::JumpToLevel() {
  const std::string& typed = levelNumberInputField->GetText();
  int level = 0;
  const auto [end, error] = std::from_chars(typed.data(), typed.data() + typed.size(), level);
  // The whole text must be one number. "12" jumps, while "12a", " 12", an empty field or a number
  // too large for an int does nothing.
  if (error == std::errc() && end == typed.data() + typed.size()) Load(level);
}

// Doesn't go through Load, so the number on the panel isn't updated here.
void Match3CandyDebugManager::LoadTestingLevelNow() { Master().LoadTestLevel(); }

void Match3CandyDebugManager::FullyFreshNextLevel() {
  // Unlike the buttons that use Load, this raises the player's stored level by one. The old level
  // data is then dropped before the whole scene is loaded again.
  MyDB::SETDATA("Level", MyDB::GetIntData("Level") + 1);
  Master().DisposeMatch3LevelData();
  Scenes::Load(SceneNames::kLevel);
}
