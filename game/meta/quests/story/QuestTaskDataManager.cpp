/*
 * Replaces the empty collections with the looked-up ones during preloading, so a pointer that was
 * fetched earlier still refers to an empty collection.
 */
#include "game/meta/quests/story/QuestTaskDataManager.h"

#include "game/meta/quests/engine/Lookup.h"

Routine QuestTaskDataManager::PreloadAssets() {
  StoryTasks = Lookup::Collection<StoryTaskCollection>("StoryTasks");
  StoryQuests = Lookup::Collection<StoryQuestCollection>("StoryQuests");
  _episodeDataCollection = MansionEpisodeDataCollection::Load();
  return WaitForAssets();
}

Routine QuestTaskDataManager::InitializeManager() {
  SetManagerReady();
  co_return;
}
