#pragma once

#include "game/core/services/InjectedBaseManager.h"
#include "game/meta/mansion/episodes/MansionEpisodeData.h"
#include "game/meta/quests/story/StoryQuestCollection.h"
#include "game/meta/quests/story/StoryTaskCollection.h"

// Holds the story's tasks, quests and episodes as the content defines them, as long as the process lives. The
// collections are never null, but empty until this manager is ready.
class QuestTaskDataManager final : public InjectedBaseManager<QuestTaskDataManager> {
 public:
  std::shared_ptr<StoryTaskCollection> GetStoryTaskCollection() const { return StoryTasks; }
  std::shared_ptr<StoryQuestCollection> GetStoryQuestCollection() const { return StoryQuests; }
  std::shared_ptr<MansionEpisodeDataCollection> GetEpisodeDataCollection() const { return _episodeDataCollection; }

  Routine PreloadAssets() override;
  Routine InitializeManager() override;

 private:
  std::shared_ptr<StoryTaskCollection> StoryTasks = std::make_shared<StoryTaskCollection>();
  std::shared_ptr<StoryQuestCollection> StoryQuests = std::make_shared<StoryQuestCollection>();
  std::shared_ptr<MansionEpisodeDataCollection> _episodeDataCollection =
      std::make_shared<MansionEpisodeDataCollection>();
};
