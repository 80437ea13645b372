#include "game/meta/cutscenes/engine/MyCutsceneDataUpdater.h"

#include <algorithm>

#include "engine/objects/Log.h"
#include "game/core/helpers/StringStringDictionary.h"
#include "game/meta/cutscenes/engine/CutsceneDataCollection.h"

namespace {

constexpr std::string_view DeletedCommands[] = {"CharacterKeepAfterCutscene", "NewTaskIntroduce", "SetItemVisualState",
                                                "StartFoodUnlockProcess"};
const StringStringDictionary RenamedCutscenes = {{"StartFoodUnlockProcess", "FoodUnlock"}};
const OrderedMap<std::string, std::vector<std::string>> DeletedParameters = {
    {"CharacterCreateAndSet", {"RotationX", "RotationZ"}}};

bool IsDeletedCommand(const CutsceneCommandData& command) {
  return std::ranges::count(DeletedCommands, command.commandName) > 0;
}

void InheritRequirements(std::vector<int>& requirements, const CutsceneCommandData& deleted) {
  if (std::erase(requirements, deleted.id) == 0) return;
  for (const int id : deleted.requirements) {
    if (std::ranges::count(requirements, id) == 0) requirements.push_back(id);
  }
}

}  // namespace

MyCutsceneDataUpdater::MyCutsceneDataUpdater(CutsceneDataCollection& collection) {
  for (CutsceneData& cutscene : collection.Cutscenes) DeleteParameters(cutscene);
}

void MyCutsceneDataUpdater::DeleteParameters(CutsceneData& cutscene) {
  for (CutsceneCommandData& command : cutscene.data) {
    const std::vector<std::string>* const keys = DeletedParameters.Find(command.commandName);
    if (!keys) continue;
    Log::Info(command.commandName);
    for (const std::string& key : *keys) {
      Log::Info(key);
      command.RemoveParam(key);
    }
  }
}

void MyCutsceneDataUpdater::RenameCutscenes(CutsceneData& cutscene) {
  for (CutsceneCommandData& command : cutscene.data) {
    const std::string* const newName = RenamedCutscenes.Find(command.commandName);
    if (!newName) continue;
    Log::Info(command.commandName);
    command.commandName = *newName;
  }
}

void MyCutsceneDataUpdater::DeleteDeletedCutsceneCommands(CutsceneData& cutscene) {
  std::vector<CutsceneCommandData>& commands = cutscene.data;
  for (auto at = commands.begin(); (at = std::find_if(at, commands.end(), IsDeletedCommand)) != commands.end();) {
    const CutsceneCommandData deleted = *at;
    Log::Info(deleted.commandName);
    at = commands.erase(at);
    for (CutsceneCommandData& command : commands) InheritRequirements(command.requirements, deleted);
  }
}
