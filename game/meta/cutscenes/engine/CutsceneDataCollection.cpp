/*
 * Finds cutscenes by name or id with linear searches through one vector, and offers bulk edits and
 * listings of it for authoring. The lookups return pointers into the vector, so these become
 * invalid when it grows or is replaced. AfterLoad logs repeated names but leaves the entries in
 * place.
 */
#include "game/meta/cutscenes/engine/CutsceneDataCollection.h"

#include <algorithm>
#include <set>

#include "engine/files/Assets.h"
#include "engine/objects/Log.h"
#include "game/meta/cutscenes/engine/MyCutsceneDataUpdater.h"

CHECK_CONTENT("collections/Cutscenes/", CutsceneDataCollection);

namespace {

// Tests the value, not the key. "TalkingVariation1" to "TalkingVariation5" match.
// "TalkingVariation" and "TalkingVariation10" have the wrong length, and "TalkingVariation6" has a
// digit out of range.
bool IsTalkingVariation(const std::pair<std::string, std::string>& parameter) {
  constexpr std::string_view kPrefix = "TalkingVariation";
  const std::string& value = parameter.second;
  return value.size() == kPrefix.size() + 1 && value.starts_with(kPrefix) && value.back() >= '1' && value.back() <= '5';
}

}  // namespace

void CutsceneDataCollection::Describe(Description<CutsceneDataCollection>& type) {
  type.Field("Cutscenes", &CutsceneDataCollection::Cutscenes)
      .Field("CommandName", &CutsceneDataCollection::CommandName);
}

void CutsceneDataCollection::AfterLoad() const {
  std::set<std::string_view> names;
  for (const CutsceneData& cutscene : Cutscenes) {
    if (!names.insert(cutscene.name).second) Log::Error("Cutscene --> Same Key -->", cutscene.name);
  }
}

const CutsceneData* CutsceneDataCollection::GetCutsceneDataByName(std::string_view name) const {
  const auto found = std::ranges::find(Cutscenes, name, &CutsceneData::name);
  return found == Cutscenes.end() ? nullptr : &*found;
}

const CutsceneData* CutsceneDataCollection::GetCutsceneDataById(int id) const {
  const auto found = std::ranges::find(Cutscenes, id, &CutsceneData::id);
  return found == Cutscenes.end() ? nullptr : &*found;
}

void CutsceneDataCollection::ApplyRunMode() {
  for (CutsceneData& cutscene : Cutscenes) {
    for (CutsceneCommandData& command : cutscene.data) {
      command.IsEditMode = false;
      Log::Error("EditModeWasOn : ", command.commandName, " ===>ID ", command.id);
    }
  }
}

// Numbers the cutscenes from 1 in list order. After an insertion in the middle, another run
// changes the ids of all cutscenes behind it.
void CutsceneDataCollection::ApplyIdSequencial() {
  int id = 0;
  for (CutsceneData& cutscene : Cutscenes) cutscene.id = ++id;
}

// Removes the whole command, not just the parameter. Requirements of other commands that name its
// id stay as they are, and HasInvalidRequirements can find them afterwards.
void CutsceneDataCollection::CleanAnimVariation() {
  for (CutsceneData& cutscene : Cutscenes) {
    std::erase_if(cutscene.data, [](const CutsceneCommandData& command) {
      return std::ranges::any_of(command.parameters, IsTalkingVariation);
    });
  }
}

void CutsceneDataCollection::SendToUpdater() {
  Log::Info("Start");
  const MyCutsceneDataUpdater updater(*this);
  Log::Info("Done");
}

void CutsceneDataCollection::PrintAllCutScenes() const {
  for (size_t i = 0; i < Cutscenes.size(); ++i) Log::Error(Cutscenes[i].name, " ", i);
}

// Logs each command name once, with the index of the cutscene and of the command where it occurs
// first.
void CutsceneDataCollection::PrintAllCommonCommands() const {
  std::set<std::string_view> seen;
  for (size_t scene = 0; scene < Cutscenes.size(); ++scene) {
    const std::vector<CutsceneCommandData>& commands = Cutscenes[scene].data;
    for (size_t i = 0; i < commands.size(); ++i) {
      if (seen.insert(commands[i].commandName).second) Log::Error(commands[i].commandName, " ", scene, " ", i);
    }
  }
}

void CutsceneDataCollection::FindIndexByName() const {
  // The lookup returns a pointer into the vector, so the difference from its start is the index of
  // the cutscene.
  if (const CutsceneData* const found = GetCutsceneDataByName(CommandName)) Log::Error(found - Cutscenes.data());
}
