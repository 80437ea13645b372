/*
 * Fills a fixed set of cells with the levels of one kind, a page at a time, and loads the level
 * whose cell is tapped. Build must run before ShowPage: it counts the pages and spawns the cells,
 * which are then reused for each page. A change of kind calls Build again, as the number of pages
 * may differ.
 */
#include "game/devtools/board/LevelSelectionPopup.h"

#include "engine/objects/GameObject.h"
#include "engine/objects/Template.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "game/board/core/level/MyCandyLevelMaster.h"
#include "game/board/core/squares/MyBoardManager.h"
#include "game/devtools/cheats/MyCheatManager.h"
#include "game/level/debug/Match3CandyDebugManager.h"
#include "game/shell/popups/PopupManager.h"
#include "game/shell/settings/GameConfigManager.h"

REGISTER(LevelSelectionItem);
REGISTER(LevelSelectionPopup);

namespace {

CandyLevelTypeEnum SelectedKind() {
  const Ref<Match3CandyDebugManager> panel = Match3CandyDebugManager::Instance;
  return panel ? panel->selectedCandyLevelType : CandyLevelTypeEnum::MainUser;
}

// Goes round in the order MainUser, Tip, QATeam, TestingUser and back to MainUser. Another kind
// stays as it is.
CandyLevelTypeEnum KindAfter(CandyLevelTypeEnum kind) {
  using enum CandyLevelTypeEnum;
  switch (kind) {
    case MainUser: return Tip;
    case TestingUser: return MainUser;
    case QATeam: return TestingUser;
    case Tip: return QATeam;
    default: return kind;
  }
}

}  // namespace

void LevelSelectionItem::Describe(Description<LevelSelectionItem>& type) {
  type.Inject(&LevelSelectionItem::cheats)
      .Inject(&LevelSelectionItem::settings)
      .Field("text", &LevelSelectionItem::text)
      .Field("testGroupText", &LevelSelectionItem::testGroupText)
      .Field("difficultyText", &LevelSelectionItem::difficultyText)
      .Field("maxLevelText", &LevelSelectionItem::maxLevelText)
      .Field("normalRoot", &LevelSelectionItem::normalRoot)
      .Field("missingLevelRoot", &LevelSelectionItem::missingLevelRoot)
      .Field("button", &LevelSelectionItem::button);
}

void LevelSelectionItem::Init(const CandyLevelInfo& info, ::PopupManager& popupManager) {
  normalRoot->SetActive(true);
  missingLevelRoot->SetActive(false);
  PopupManager = &popupManager;
  levelInfo = info;
  text->SetPlain(Concat(info.levelNo));
  testGroupText->Object().SetActive(false);
  difficultyText->SetPlain(EnumName(info.candyLevelDifficultyType));
  difficultyText->Object().SetActive(info.candyLevelDifficultyType != CandyLevelDifficulty::EasyLevel);
  // The cell is reused from page to page, so the old handler must go before the new one is added.
  button->OnClick.Clear();
  button->OnClick.Add(this, &LevelSelectionItem::OnButtonClick);
  maxLevelText->SetActive(info.levelNo == settings->GetIntConfiguration("MaxLevel", 0));
}

void LevelSelectionItem::SetMissingLevel() {
  normalRoot->SetActive(false);
  missingLevelRoot->SetActive(true);
  // Without the handler from Init, a tap on a missing level loads nothing.
  button->OnClick.Clear();
}

void LevelSelectionItem::OnButtonClick() {
  // Without a board or the right to cheat, the tap only hides the popup.
  if (MyBoardManager::Instance && cheats->CanCheat())
    Match3CandyDebugManager::LoadLevel(levelInfo.levelNo, levelInfo.canyLeveltype);
  PopupManager->Hide<LevelSelectionPopup>();
}

void LevelSelectionPopup::Describe(Description<LevelSelectionPopup>& type) {
  using Picker = LevelSelectionPopup;
  type.Base<GamePopup>()
      .Inject(&Picker::_levelManager)
      .Field("LevelSelectionItemPrefab", &Picker::LevelSelectionItemPrefab)
      .Field("itemRoot", &Picker::itemRoot)
      .Field("typeText", &Picker::typeText)
      .Field("itemPerPage", &Picker::itemPerPage)
      .Call("NextPageClicked", &Picker::NextPageClicked)
      .Call("PreviousPageClicked", &Picker::PreviousPageClicked)
      .Call("TypeButtonClicked", &Picker::TypeButtonClicked)
      .Call("LevelNoButtonClicked", &Picker::LevelNoButtonClicked)
      .Call("CloseButtonClicked", &Picker::CloseButtonClicked);
}

void LevelSelectionPopup::Build() {
  typeText->SetPlain(EnumName(SelectedKind()));
  // Rounds up and gives the last page, counted from 0. With 61 levels and 30 cells, 90 / 30 - 1 is
  // 2. With no levels the result is -1.
  maxPage = (_levelManager->GetMaxLevelCount(SelectedKind()) + itemPerPage - 1) / itemPerPage - 1;
  for (GameObject* const old : itemRoot->Children()) old->Destroy();
  items.clear();
  for (int cell = 0; cell < itemPerPage; ++cell) {
    items.emplace_back(LevelSelectionItemPrefab->Spawn<LevelSelectionItem>(itemRoot));
  }
  currentPage = 0;
  ShowPage(0);
}

bool LevelSelectionPopup::ShowPage(int page) {
  CandyLevelMapByNumber catalogue;
  for (const CandyLevelInfo& info :
       _levelManager->GetLevelsInfo(SelectedKind()).value_or(std::vector<CandyLevelInfo>())) {
    catalogue.Prepare(info.levelNo).Add(info);
  }
  const int count = _levelManager->GetMaxLevelCount(SelectedKind());
  // With 61 levels and 30 cells, page 2 starts at 61, and page 5 is pulled back from 151 to 61.
  // With a count of 0, the start is 1 and the loop does not run.
  const int first = std::max(std::min(page * itemPerPage + 1, count), 1);
  size_t filled = 0;
  for (int number = first; number <= std::min(first + itemPerPage - 1, count); ++number) {
    const CandyLevelListByGroup* const entries = catalogue.Get(number);
    // A number without entries uses up no cell, so later levels close the gap. A number whose
    // entries have no active level for the group does get a cell, marked as missing.
    if (!entries) continue;
    LevelSelectionItem& cell = *items[filled++];
    cell.Object().SetActive(true);
    const CandyLevelInfo* const info = entries->GetActiveLevelInfoData(TestGroupEnum::Group1234);
    info ? cell.Init(*info, *PopupManager) : cell.SetMissingLevel();
  }
  // Hides cells that an earlier, fuller page may have left visible.
  for (size_t rest = filled; rest < items.size(); ++rest) items[rest]->Object().SetActive(false);
  return filled > 0;
}

void LevelSelectionPopup::NextPageClicked(int amount) {
  // maxPage can be -1, and std::clamp needs an upper bound that is not below the lower one.
  currentPage = std::clamp(currentPage + amount, 0, std::max(maxPage, 0));
  ShowPage(currentPage);
}

void LevelSelectionPopup::TypeButtonClicked() {
  // Without the panel nothing is stored, and Build shows MainUser again.
  if (const auto panel = Match3CandyDebugManager::Instance) panel->selectedCandyLevelType = KindAfter(SelectedKind());
  Build();
}
