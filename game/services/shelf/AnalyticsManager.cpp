/*
 * Keeps one component across scene changes; a later one removes itself.
 */
#include "game/services/shelf/AnalyticsManager.h"

#include "engine/objects/GameObject.h"

REGISTER(AnalyticsManager);

void AnalyticsManager::OnCreated() {
  if (Instance) return Remove();
  Instance = this;
  Object().KeepAcrossScenes();
}
