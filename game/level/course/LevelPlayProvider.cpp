#include "game/level/course/LevelPlayProvider.h"

#include <algorithm>

#include "game/board/core/level/MyCandyLevelMaster.h"
#include "game/board/core/squares/MyBoardManager.h"
#include "game/core/items/Match3BoosterType.h"
#include "game/level/course/Match3GameplayStateManager.h"
#include "game/level/enter/LevelEnterPopup.h"
#include "game/level/extramoves/LevelScreenExtraMoveHandler.h"
#include "game/level/progress/LevelCatalogue.h"
#include "game/level/tutorials/Match3TutorialController.h"
#include "game/ports/DevToolsPort.h"

namespace {

MyCandyLevelMaster& Levels() { return *MyCandyLevelMaster::Instance; }

}  // namespace

void LevelPlayProvider::ShowLevelEnterPopup() { LevelEnterPopup::OpenForNextLevel(); }

std::optional<int> LevelPlayProvider::GetLevelNumberToLoad() { return Levels().GetLevelNumberToLoad(); }

bool LevelPlayProvider::IsInCatalogue(int levelNo) {
  const auto levels = Levels().GetLevelsInfo(CandyLevelTypeEnum::MainUser);
  return levels && std::ranges::find(*levels, levelNo, &CandyLevelInfo::levelNo) != levels->end();
}

bool LevelPlayProvider::HasLevelsLeft() const { return LevelCatalogue::HasLevelsLeft(); }

bool LevelPlayProvider::HasEditorLevel() const { return Levels().IsEditorMode(); }

bool LevelPlayProvider::HasLevelTestSettings() const { return Levels().levelTestSettings != nullptr; }

void LevelPlayProvider::StartLevelTest() { DevToolsPort::Get().StartLevelTest(*Levels().levelTestSettings); }

void LevelPlayProvider::LoadLevelFromEditor() { Levels().LoadLevelFromEditor(); }

void LevelPlayProvider::LoadLevel(int levelNo) { Levels().LoadLevel(levelNo); }

void LevelPlayProvider::PlayLevel() {
  if (const auto state = Match3GameplayStateManager::Instance) return state->PlayLevel(Levels().selectedBoostersToLoad);
  Levels().LoadLevel(Levels().GetLevelNumberToLoad());
}

bool LevelPlayProvider::IsMultipleBoard() const {
  return MyBoardManager::Instance && MyBoardManager::Instance->IsMultipleBoard();
}

void LevelPlayProvider::StartMultipleBoardAnimation(Callback<> done) {
  MyBoardManager::Instance->StartMultipleBoardAnimation(std::move(done));
}

void LevelPlayProvider::StartTutorials() { Match3TutorialController::Instance->StartTutorials(); }

bool LevelPlayProvider::ReserveAdBooster(Match3BoosterType tool) {
  LevelScreenExtraMoveHandler* const offers = LevelScreenExtraMoveHandler::Instance;
  if (!offers) return false;
  if (offers->adBooster() == Match3BoosterType::None) offers->ChangeAdBooster(tool);
  return offers->adBooster() == tool;
}

void LevelPlayProvider::DisposeMatch3LevelData() { Levels().DisposeMatch3LevelData(); }
