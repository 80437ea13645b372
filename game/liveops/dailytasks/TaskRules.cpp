// The content check for the daily tasks. It reports mistakes in `tasks.json`.

#include <map>

#include "engine/app/ContentCheck.h"
#include "engine/files/ContentFiles.h"
#include "engine/objects/Reading.h"
#include "game/liveops/dailytasks/DailyTaskSO.h"
#include "game/shell/localisation/TermStore.h"

namespace {

constexpr char kFile[] = "templates/dailytasks/tasks.json";
constexpr char kGroups[] = "Candies, Boosters or Others";
constexpr DailyTaskType kNeverCounted[] = {DailyTaskType::SendLivesToTeamMates, DailyTaskType::RequestLife};
// How many tasks each group needs, not counting tasks of the story. With only one, a player who has finished the story
// could not swap it.
constexpr int kMinInGroup = 2;

bool IsOfStory(const Json::Node& task) {
  return std::ranges::any_of(task["TaskData"]["MultiTaskType"],
                             [](const Json::Node& part) { return part["taskType"].Text() == "MapTasks"; });
}

void CheckDailyTask(const Json::Node& task, Reading& faults) {
  const Json::Node& data = task["TaskData"];
  TermStore::Get().CheckTerm(task["description"], faults);
  if (data["MultiTaskType"].Size() == 0) faults.Complain(task, "the task has no \"MultiTaskType\": nothing to do");
  if (data["TaskRewards"].Size() != 1) faults.Complain(task, "a task has one prize in its \"TaskRewards\"");
  for (const Json::Node& part : data["MultiTaskType"]) {
    if (part["TargetValue"].Int() < 1) faults.Complain(part, "\"TargetValue\" must be 1 or more");
    const auto kind = ParseEnum<DailyTaskType>(part["taskType"].Text());
    if (!kind || std::ranges::count(kNeverCounted, *kind) == 0) continue;
    faults.Complain(part["taskType"], Concat("nothing counts \"", EnumName(*kind), "\", so no player could finish it"));
  }
}

const ContentRule kDailyTasksCanBeDrawn([](Reading& faults) {
  const Json::Node file = ContentFiles::ReadJson(kFile);
  std::map<std::string, int> groups{{"Candies", 0}, {"Boosters", 0}, {"Others", 0}};
  std::map<std::string, int> lines;
  const Json::Node& tasks = file["components"]["DailyTaskDataHandler"]["achievementTemplates"];
  for (const Json::Node& task : tasks) {
    CheckDailyTask(task, faults);
    const auto group = groups.find(task["group"].Text());
    if (group == groups.end()) {
      faults.Complain(task, Concat("the task needs a \"group\": ", kGroups));
    } else if (!IsOfStory(task)) {
      ++group->second;
    }
    for (const std::string& mark : {task["name"].Text(), Concat("TaskID ", task["TaskData"]["TaskID"].Int())}) {
      const auto [known, isNew] = lines.emplace(mark, task.Line());
      if (!isNew) faults.Complain(task, Concat("\"", mark, "\" is that of the task in line ", known->second));
    }
  }
  for (const auto& [name, count] : groups) {
    if (count < kMinInGroup)
      faults.Complain(tasks, Concat("the group ", name, " needs two tasks or more that are not of the story"));
  }
});

}  // namespace
