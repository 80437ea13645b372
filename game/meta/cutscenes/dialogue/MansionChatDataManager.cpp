/*
 * Loads the dialogues; if that yields nothing, the empty collection stays, so GetCollection still
 * has something to return.
 */
#include "game/meta/cutscenes/dialogue/MansionChatDataManager.h"

#include "engine/files/Assets.h"

Routine MansionChatDataManager::PreloadAssets() {
  if (auto loaded = Assets::Load<MansionChatCollection>(CollectionPath)) Dialogs = std::move(loaded);
  co_await WaitForAssets();
}

Routine MansionChatDataManager::InitializeManager() {
  SetManagerReady();
  co_return;
}
