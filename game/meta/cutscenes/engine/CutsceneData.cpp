/*
 * Lists the fields of a cutscene by name and checks the ids and requirements of its commands
 * without changing them.
 */
#include "game/meta/cutscenes/engine/CutsceneData.h"

#include <algorithm>
#include <set>

void CutsceneData::Describe(Description<CutsceneData>& description) {
  description.Field("name", &CutsceneData::name)
      .Field("id", &CutsceneData::id)
      .Field("type", &CutsceneData::type)
      .Field("episode", &CutsceneData::episode)
      .Field("items", &CutsceneData::items)
      .Field("task", &CutsceneData::task)
      .Field("comment", &CutsceneData::comment)
      .Field("note", &CutsceneData::note)
      .Field("status", &CutsceneData::status)
      .Field("data", &CutsceneData::data);
}

int CutsceneData::EpisodeNumber() const { return Json::Node(episode).Int(); }

bool CutsceneData::IsUsesRequirements() const {
  return std::ranges::any_of(data, [](const CutsceneCommandData& command) { return !command.requirements.empty(); });
}

bool CutsceneData::HasDuplicateIds() const {
  std::set<int> ids;
  return std::ranges::any_of(data, [&](const CutsceneCommandData& command) { return !ids.insert(command.id).second; });
}

// Plays the order through on a copy. Each pass removes the commands whose requirements are all
// resolved, until a pass removes none. If 1 needs 2, 2 needs 3 and 3 needs nothing, the passes
// remove 3, then 2, then 1. Whatever is left can never start.
bool CutsceneData::HasInvalidRequirements() const {
  std::vector<CutsceneCommandData> waiting = data;
  std::set<int> resolved;
  const auto resolves = [&](const CutsceneCommandData& command) {
    if (!std::ranges::all_of(command.requirements, [&](int needed) { return resolved.contains(needed); })) return false;
    // The id counts at once, so a command further down the list can be resolved in the same pass.
    resolved.insert(command.id);
    return true;
  };
  while (std::erase_if(waiting, resolves) > 0) continue;
  return !waiting.empty();
}
