#pragma once

#include "game/board/core/data/CandyLevelsAllInfo.h"
#include "game/devtools/board/EditorMatch3DebugTool.h"

class Button;
class GameConfigManager;
class MyCandyLevelMaster;
class Template;
class Text;

// One level in the level picker.
class LevelSelectionItem final : public Component {
 public:
  static void Describe(Description<LevelSelectionItem>& type);

  void Init(const CandyLevelInfo& info, ::PopupManager& popupManager);
  void SetMissingLevel();
  void OnButtonClick();

 private:
  Ref<MyCheatManager> cheats;
  Ref<GameConfigManager> settings;
  Ref<Text> text;
  Ref<Text> testGroupText;
  Ref<Text> difficultyText;
  Ref<GameObject> maxLevelText;
  Ref<GameObject> normalRoot;
  Ref<GameObject> missingLevelRoot;
  Ref<Button> button;
  Ref<::PopupManager> PopupManager;
  CandyLevelInfo levelInfo;
};

// The level picker. Lists the levels of one kind, for example the testers' levels, in pages. A tap on a level loads it
// onto the board. Match3CandyDebugManager remembers the chosen kind.
class LevelSelectionPopup final : public PlainToolPopup {
 public:
  static void Describe(Description<LevelSelectionPopup>& type);

  // Shows this page. The first page is 0. For a page after the last one, shows only the last level. Returns false if
  // there is no level to show.
  bool ShowPage(int page);
  void NextPageClicked(int amount);
  void PreviousPageClicked(int amount) { NextPageClicked(-amount); }
  void TypeButtonClicked();
  void LevelNoButtonClicked() {}
  void CloseButtonClicked() { Close(); }

  void OnStart() override { Build(); }

 private:
  void Build();

  Ref<MyCandyLevelMaster> _levelManager;
  std::shared_ptr<const Template> LevelSelectionItemPrefab;
  Ref<GameObject> itemRoot;
  Ref<Text> typeText;
  int itemPerPage = 30;
  std::vector<Ref<LevelSelectionItem>> items;
  int currentPage = 0;
  int maxPage = 0;
};
