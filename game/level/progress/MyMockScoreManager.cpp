/*
 * Keeps the player's level in the database. Raising or setting it goes through Commit, which
 * stores the number first and then has the level loader, if there is one, fetch that level.
 */
#include "game/level/progress/MyMockScoreManager.h"

#include "game/board/core/source/LevelLoadFromJsonHandler.h"
#include "game/core/store/MyDB.h"
#include "game/core/store/SPrefs.h"
#include "game/level/record/WonLevel.h"

namespace {

void Commit(int level) {
  MyDB::SETDATA(DBKeys::Level, level);
  if (LevelLoadFromJsonHandler::instance) LevelLoadFromJsonHandler::instance->FatchLevel(level);
}

}  // namespace

int MyMockScoreManager::GetLevel() {
  // 0 means that nothing is stored yet, so callers get 1 instead.
  if (MyDB::GetIntData(DBKeys::Level) == 0) MyDB::SETDATA(DBKeys::Level, 1);
  return MyDB::GetIntData(DBKeys::Level);
}

void MyMockScoreManager::IncreaseAndCommitLevel() { Commit(GetLevel() + 1); }

void MyMockScoreManager::SetLevelCheat(int levelToSet) { Commit(levelToSet); }

void MyMockScoreManager::ClearPlayerPrefData() { SPrefs::DeleteKey(DBKeys::Level); }

Routine MyMockScoreManager::InitializeManager() {
  // Runs before the manager is ready, so whoever waits for that, like the result tracker, starts
  // after it.
  WonLevel::Pay();
  SetManagerReady();
  co_return;
}
