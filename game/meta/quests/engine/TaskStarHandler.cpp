/*
 * Takes the star prices from the remote signal, checks the whole text and only then puts the new
 * table in place of the old one. The signal leads to ReadDataFromString, which filters out calls
 * that need no parsing, and _LoadDataFromStrig does the rest. GetTaskStarData reads whichever
 * table was accepted last.
 */
#include "game/meta/quests/engine/TaskStarHandler.h"

#include "engine/json/Json.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Log.h"
#include "game/services/accounts/remote/RemoteSignals.h"

REGISTER(TaskStarHandler);

void StarData::Describe(Description<StarData>& type) {
  type.Field("TID", &StarData::taskId).Field("Star", &StarData::starCount);
}

void TaskStarData::Describe(Description<TaskStarData>& type) { type.Field("data", &TaskStarData::data); }

void TaskStarHandler::Describe(Description<TaskStarHandler>& type) {
  type.Field("useServerStar", &TaskStarHandler::useServerStar);
}

// The first handler stays. A later one destroys itself before it subscribes, so each table is read
// once.
void TaskStarHandler::OnCreated() {
  if (instance) return Object().Destroy();
  instance = this;
  RemoteSignals::OnTaskStars.Add(this, [this](const std::string& table) { ReadDataFromString(table); });
}

// The new table is in place when this returns, although the log speaks of a coroutine. The last
// message is written even after a refusal.
void TaskStarHandler::ReadDataFromString(std::string_view remoteValue, const Callback<>& onReadCompleteAction) {
  if (!useServerStar) return Log::Info("TaskStarHandler ReadDataFromString Turned off");
  if (remoteValue.empty()) return Log::Info("TaskStarHandler ReadDataFromString failed value is empty");
  Log::Info("TaskStarHandler ReadDataFromString ,StartCoroutine");
  if (_LoadDataFromStrig(remoteValue)) onReadCompleteAction();
  Log::Info("TaskStarHandler ReadDataFromString ,StartCoroutine after");
}

bool TaskStarHandler::_LoadDataFromStrig(std::string_view remoteValue) {
  const auto refuse = [](const std::string& reason) {
    Log::Error("TaskStarHandler keeps its table: ", reason);
    return false;
  };
  const Json::Node tree = Json::Parse(remoteValue);
  if (!Json::Error().empty()) return refuse(Json::Error());
  // A missing list is refused, but the loop below lets an empty one through, which leaves no
  // remote prices.
  if (!tree.Has("data")) return refuse("the text holds no \"data\"");
  TaskStarData table;
  if (!Json::FromNode(table, tree)) return refuse(Json::Error());

  std::map<int, int> stars;
  for (const auto& [taskId, starCount] : table.data) {
    if (starCount < 0) return refuse(Concat("task ", taskId, " has a negative price"));
    // With task 7 priced at 2 and later at 3, the second emplace fails and the whole text is
    // refused. A price of 0 is valid.
    if (!stars.emplace(taskId, starCount).second) return refuse(Concat("task ", taskId, " is named twice"));
  }
  // Nothing above touches the members, so a refusal keeps both the old prices and the loaded flag.
  TaskStarCountPair = std::move(stars);
  isStarDataLoaded = true;
  Log::Info("TaskStarHandler read complete! Found ", TaskStarCountPair.size(), " data!");
  return true;
}

// A price of 0 gives {true, 0}, and a task without a price gives {false, 0}, so check the first
// value.
std::pair<bool, int> TaskStarHandler::GetTaskStarData(int taskId) const {
  const auto found = TaskStarCountPair.find(taskId);
  return found == TaskStarCountPair.end() ? std::pair(false, 0) : std::pair(true, found->second);
}
