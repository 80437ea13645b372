/*
 * Turns the content's plain list of story quests into maps by quest, area and episode, and into
 * graphs of which quest requires which. This happens in two stages. OnAfterDeserialize fills the
 * maps from the list alone, while ComposeGraphs also needs the quest collection, which holds the
 * requirements. ComposeGraphs takes the areas, episodes and numbers of quests from those maps, so
 * they must be filled first.
 */
#include "game/meta/quests/story/StoryQuestCollection.h"

#include "engine/files/Assets.h"
#include "game/meta/quests/engine/ActiveQuestList.h"
#include "game/meta/quests/engine/QuestCollection.h"

CHECK_CONTENT("collections/StoryQuests", StoryQuestCollection);

namespace {

template <class Value>
const Value& ValueOrEmpty(const std::map<int, Value>& map, int key) {
  // Static, so that the returned reference stays valid after the call.
  static const Value empty;
  const auto found = map.find(key);
  return found == map.end() ? empty : found->second;
}

// If the content has a fault, there may be no graph for this key. Then creates one with a maximum of 0 nodes, which
// logs an error for every node.
StoryQuestCollection::Graph& GraphIn(std::map<int, StoryQuestCollection::Graph>& graphs, int key) {
  return graphs.try_emplace(key, 0).first->second;
}

}  // namespace

void StoryQuest::Describe(Description<StoryQuest>& type) {
  type.Field("QuestId", &StoryQuest::QuestId)
      .Field("AreaNo", &StoryQuest::AreaNo)
      .Field("EpisodeNo", &StoryQuest::EpisodeNo)
      .Field("IsLastQuest", &StoryQuest::IsLastQuest);
}

void StoryQuestCollection::Describe(Description<StoryQuestCollection>& type) {
  type.Field("StoryQuests", &StoryQuestCollection::StoryQuests);
}

// Clears everything first, so that a second call doesn't list the episodes twice.
void StoryQuestCollection::OnAfterDeserialize() {
  QuestToStoryQuest.clear();
  DetailedDic.clear();
  EpisodeLastQuest.clear();
  _areaEpisodes.clear();

  OrderedMap<int, int> areaOfEpisode;
  for (const StoryQuest& quest : StoryQuests) {
    // If the quests of an episode name different areas, the last one in the list decides, so
    // _areaEpisodes has each episode under one area only.
    areaOfEpisode[quest.EpisodeNo] = quest.AreaNo;
    QuestToStoryQuest[quest.QuestId] = quest;
    if (quest.IsLastQuest) EpisodeLastQuest[quest.EpisodeNo] = quest.QuestId;
  }
  for (const auto& [episode, area] : areaOfEpisode) {
    _areaEpisodes[area].push_back(episode);
    DetailedDic[area].try_emplace(episode);
  }
  for (auto& [area, episodes] : _areaEpisodes) std::ranges::sort(episodes);
  // Reads the map instead of the list, so a quest id that occurs twice is filed once, as its last
  // entry says.
  for (const auto& [id, quest] : QuestToStoryQuest) DetailedDic[quest.AreaNo][quest.EpisodeNo][id] = quest;
}

bool StoryQuestCollection::IsOver(const ActiveQuestList& quests) const {
  // The map is sorted by episode, so its last entry belongs to the highest one. Without any last
  // quest, or without a record of it, the story isn't over.
  const ActiveQuestPtr last =
      EpisodeLastQuest.empty() ? nullptr : quests.FindQuestById(EpisodeLastQuest.rbegin()->second);
  return last && last->IsEndedCompletely();
}

const StoryQuestCollection::QuestsByEpisode& StoryQuestCollection::GetStoryQuestsByArea(int areaNo) const {
  return ValueOrEmpty(DetailedDic, areaNo);
}

const StoryQuestCollection::QuestsById& StoryQuestCollection::GetStoryQuestsByEpisode(int areaNo, int episodeNo) const {
  return ValueOrEmpty(GetStoryQuestsByArea(areaNo), episodeNo);
}

void StoryQuestCollection::ComposeGraphs(const QuestCollection& questCollection) {
  AreaQuestGraphs.clear();
  EpisodeQuestGraphs.clear();
  for (const auto& [area, episodes] : _areaEpisodes) {
    int inArea = 0;
    for (const int episode : episodes) {
      // A graph gets its maximum number of nodes when it is created, so the quests are counted
      // first. An area with episodes of 5 and 7 quests gets a graph for 12.
      const int inEpisode = int(GetStoryQuestsByEpisode(area, episode).size());
      EpisodeQuestGraphs.emplace(episode, inEpisode);
      inArea += inEpisode;
    }
    AreaQuestGraphs.emplace(area, inArea);
  }

  for (const StoryQuest& story : StoryQuests) {
    const int id = story.QuestId;
    const QuestPtr quest = questCollection.FindQuestById(id);
    if (!quest) {
      Log::Error("ComposeGraphs : Quest with id ", id,
                 " is missing. (Check if quest has task defined in it) dependency: ", id);
      continue;
    }
    GraphIn(AreaQuestGraphs, story.AreaNo).Add(story);
    GraphIn(EpisodeQuestGraphs, story.EpisodeNo).Add(story);
    if (quest->Requirements.empty()) Log::Error("Quest must have requirement -> ", id);
    for (const RequirementBase& requirement : quest->Requirements) {
      // Only requirements of this type connect two quests. Their value is the id of the quest that
      // must come first.
      if (requirement.Type == RequirementTypeEnum::Quest) Relate(requirement.Value, story);
    }
  }
}

void StoryQuestCollection::Relate(int parentId, const StoryQuest& child) {
  const StoryQuest* const parent = GetStoryQuestByQuestId(parentId);
  if (!parent) return Log::Error("Required quest is missing. parent -> ", parentId, ", questID ->", child.QuestId);
  if (parent->AreaNo != child.AreaNo) return;
  GraphIn(AreaQuestGraphs, child.AreaNo).Add(*parent, child);
  // A parent from another episode of the same area is connected in the area's graph only. If a
  // quest of episode 3 requires one of episode 2, it has no parent from this requirement in the
  // graph of episode 3.
  if (parent->EpisodeNo == child.EpisodeNo) GraphIn(EpisodeQuestGraphs, child.EpisodeNo).Add(*parent, child);
}
