/*
 * Passes requests to play or test a level on to the level master, the board, the popups, the
 * tutorials or the developers' tools. It stores nothing here and looks up the current instance on
 * every call. The level master must exist before its functions are used, because Master()
 * dereferences the instance directly.
 */
#include "game/board/core/level/LevelPlayProvider.h"

#include "game/board/core/level/BoardRoles.h"
#include "game/board/core/level/MyCandyLevelMaster.h"
#include "game/board/core/squares/MyBoardManager.h"
#include "game/level/tutorials/Match3TutorialController.h"
#include "game/ports/DevToolsPort.h"
#include "game/shell/popups/PopupManager.h"

namespace {

MyCandyLevelMaster& Master() { return *MyCandyLevelMaster::Instance; }

}  // namespace

bool LevelPlayProvider::OpenLevelEnter() { return PopupManager::Instance->Show("LevelEnterPopup") != nullptr; }

std::optional<int> LevelPlayProvider::GetLevelNumberToLoad() { return Master().GetLevelNumberToLoad(); }

// While the catalogue isn't loaded, the answer is false for every number.
bool LevelPlayProvider::IsInCatalogue(int levelNo) {
  const auto levels = Master().GetLevelsInfo(CandyLevelTypeEnum::MainUser);
  return levels && std::ranges::find(*levels, levelNo, &CandyLevelInfo::levelNo) != levels->end();
}

bool LevelPlayProvider::HasEditorLevel() const { return Master().IsEditorMode(); }

bool LevelPlayProvider::HasLevelTestSettings() const { return Master().levelTestSettings != nullptr; }

// Needs HasLevelTestSettings() to be true, because the settings are dereferenced.
void LevelPlayProvider::StartLevelTest() { DevToolsPort::Get().StartLevelTest(*Master().levelTestSettings); }

void LevelPlayProvider::LoadLevelFromEditor() { Master().LoadLevelFromEditor(); }

void LevelPlayProvider::LoadLevel(int levelNo) { Master().LoadLevel(levelNo); }

void LevelPlayProvider::PlayLevel() {
  // A play state, if there is one, takes over the start and receives the chosen boosters.
  // Otherwise the level is loaded directly, without boosters.
  if (auto* const state = FindRole<I_PlayState>()) return state->PlayLevel(Master().selectedBoostersToLoad);
  Master().LoadLevel(Master().GetLevelNumberToLoad());
}

bool LevelPlayProvider::IsMultipleBoard() const {
  return MyBoardManager::Instance && MyBoardManager::Instance->IsMultipleBoard();
}

void LevelPlayProvider::StartMultipleBoardAnimation(Callback<> done) {
  MyBoardManager::Instance->StartMultipleBoardAnimation(std::move(done));
}

void LevelPlayProvider::StartTutorials() { Match3TutorialController::Instance->StartTutorials(); }

void LevelPlayProvider::DisposeMatch3LevelData() { Master().DisposeMatch3LevelData(); }
