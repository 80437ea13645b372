#pragma once

#include <vector>

#include "game/board/core/kinds/CandyLevelTypeEnum.h"
#include "game/board/core/level/BoardRoles.h"
#include "game/board/core/views/BoardViewBGSets.h"
#include "game/board/pieces/drops/DropCandyItemView.h"
#include "game/level/debug/Match3DebugActionMod.h"

enum class ObstacleItemType;
class CandyLevelNameView;
class Dropdown;
class InputField;
class Text;

// The developers' panel of the board. Its button shows only where cheats are allowed.
class Match3CandyDebugManager final : public BoardManager<Match3CandyDebugManager>, public I_BoardDebug {
 public:
  static void Describe(Description<Match3CandyDebugManager>& type);

  bool IsActionModeOn() const override { return Match3DebugActionMod != ::Match3DebugActionMod::Swap; }
  // Opens or closes it.
  void ShowDebugUI();

  void ChangeSelectedCandyDropSet();
  void ChangeSelectedBoardSet();
  void ChangeSelectedBackground();
  const std::vector<SpritePtr>& GetSelectedDropViewSprites() const override {
    return dropCandyViewSets.at(selectedDropSet).sprites;
  }
  const std::vector<SpritePtr>& GetSelectedDropViewGlows() const override {
    return dropCandyViewSets.at(selectedDropSet).glows;
  }
  const std::vector<SpritePtr>& GetSelectedBoardSprites() const { return boardViewBGSets.at(selectedBoardSet).sprites; }

  // At most one of the two overlays is on.
  void ToggleCandySquareDebuging();
  void TogglePropellerTargetDebug();
  void PrintUserLocksNow();
  void PrintAllPendingAnimations();
  void Level_PrintProbabilities();

  void LoadTutorialIfAvailable();
  void RandomPowerBoosts();
  void UnlockGameBoostersNow();
  void OpenLevelsSelection();
  void ShowActionPopup();

  // One of several rooms begins in its first.
  static void LoadLevel(int levelNo, CandyLevelTypeEnum type);
  // Next and previous pass over the numbers that have no level.
  void NextLevelButtonClick();
  void LoadPreviousLevel();
  void LoadLevelAgain();
  void JumpToLevel();
  void LoadTestingLevelNow();
  // Moves the player on, too.
  void FullyFreshNextLevel();

  void OnStart() override;

  // The level checker shows these while it runs.
  Ref<GameObject> _testingModeOverlayUI;
  Ref<Text> _testingModeOverlayTextUI;
  ::Match3DebugActionMod Match3DebugActionMod = ::Match3DebugActionMod::Swap;
  // What its Obstacle puts down.
  ObstacleItemType chosenObstacle{};
  bool enableCandySquareDebug = false;
  bool enablePropellerTargetDebug = false;
  int selectedDropSet = 0;
  int selectedBoardSet = 0;
  int selectedBackground = 0;
  CandyLevelTypeEnum selectedCandyLevelType = CandyLevelTypeEnum::MainUser;

 private:
  void Load(int levelNo);
  void ShowLevelNumber();

  Ref<GameObject> DebugUI;
  Ref<GameObject> openButton;
  Ref<GameObject> forcedFinishLevelButton;
  Ref<CandyLevelNameView> _CandyLevelNameView;
  Ref<Dropdown> CandydropSetDropdown;
  Ref<Dropdown> boardSetDropdownUI;
  Ref<Dropdown> BGDropdown;
  Ref<Text> AvailablelocksText;
  Ref<InputField> levelNumberInputField;
  std::vector<DropCandyItemViewSet> dropCandyViewSets;
  std::vector<BoardViewBGSets> boardViewBGSets;
};
