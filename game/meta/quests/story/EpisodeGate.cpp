/*
 * Decides whether a quest may start, by comparing its place in the story with the places of the
 * quests it requires. StartNewQuests reports the area that MayStart noted when it refused a quest.
 */
#include "game/meta/quests/story/EpisodeGate.h"

#include "game/meta/quests/engine/Lookup.h"
#include "game/meta/quests/story/StoryQuestCollection.h"
#include "game/startup/delivery/bundles/MyAssetBundleManager.h"

namespace {

// Loads the collection itself, because the quest manager may need it before QuestTaskDataManager is ready.
std::optional<StoryQuest> PlaceInStory(int questId) {
  const auto story = Lookup::Collection<StoryQuestCollection>("StoryQuests");
  const StoryQuest* const quest = story->GetStoryQuestByQuestId(questId);
  return quest ? std::optional(*quest) : std::nullopt;
}

}  // namespace

// Requirements of other types are ignored. A quest of episode 5 that requires quests of episodes 3
// and 4 gives true. If it requires one of episode 5 as well, or has no required quest, the result
// is false.
bool EpisodeGate::OpensEpisode(const Quest& quest) {
  const std::optional<StoryQuest> own = PlaceInStory(quest.Id);
  bool followsAnEpisode = false;
  for (const RequirementBase& requirement : quest.Requirements) {
    if (requirement.Type != RequirementTypeEnum::Quest) continue;
    const std::optional<StoryQuest> required = PlaceInStory(requirement.Value);
    if (!own || !required || required->EpisodeNo >= own->EpisodeNo) return false;
    followsAnEpisode = true;
  }
  return followsAnEpisode;
}

bool EpisodeGate::MayStart(const Quest& quest) {
  if (!OpensEpisode(quest)) return true;
  // There is a value here, because OpensEpisode returns true only for a quest that has a place in
  // the story.
  const int area = PlaceInStory(quest.Id)->AreaNo;
  if (!MyAssetBundleManager::instance || MyAssetBundleManager::instance->IsAreaLocallyCached(area)) return true;
  missingArea = area;
  return false;
}

std::optional<int> EpisodeGate::StartNewQuests(MyQuestManager& quests) {
  // Without this, an area noted by an earlier call would be returned again.
  missingArea.reset();
  quests.CheckForNewAvailableQuests();
  return missingArea;
}
