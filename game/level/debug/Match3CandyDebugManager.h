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
  // Opens the panel, or closes it if it is open.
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

  // These two switch the overlays for squares and for propeller targets. Switching one on switches the other off.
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

  // Loads a level. If its board has several areas, play begins in the first one, after the opening sweep over all of
  // them.
  static void LoadLevel(int levelNo, CandyLevelTypeEnum type);
  // These two skip numbers without a level.
  void NextLevelButtonClick();
  void LoadPreviousLevel();
  void LoadLevelAgain();
  void JumpToLevel();
  void LoadTestingLevelNow();
  // Also raises the player's own level by one.
  void FullyFreshNextLevel();

  void OnStart() override;

  // These two show the progress of an automatic level test (Match3LevelAnalysisManager).
  Ref<GameObject> _testingModeOverlayUI;
  Ref<Text> _testingModeOverlayTextUI;
  ::Match3DebugActionMod Match3DebugActionMod = ::Match3DebugActionMod::Swap;
  // The obstacle that a tap places while the action is Match3DebugActionMod::Obstacle.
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
