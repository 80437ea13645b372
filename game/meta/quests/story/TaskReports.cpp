#include "game/meta/quests/story/TaskReports.h"

#include "game/core/store/MyDB.h"
#include "game/meta/quests/engine/MyTask.h"

void TaskReports::Begin(int questId) {
  TaskReportPort::TaskId = Format("C{0:D2}_T{1:D4}", MyDB::GetIntData(DBKeys::ActiveAreaNo), questId);
  TaskReportPort::TaskIteration = 0;
  Send({"Task_Interaction_Start"});
}

void TaskReports::Send(std::initializer_list<const char*> flags) {
  std::vector<std::pair<std::string, std::string>> parameters{
      {"Area_No", Concat(MyDB::GetIntData(DBKeys::ActiveAreaNo))}, {"taskno", TaskReportPort::TaskId}};
  for (const char* const flag : flags) parameters.emplace_back(flag, "1");
  TaskReportPort::Get().TaskEvent(parameters);
}

void TaskReports::Completed(const MyTask& task, int uniqueTaskNo) {
  TaskReportPort& reports = TaskReportPort::Get();
  reports.Event_TaskEnd(task.Description, Concat(task.Id));
  reports.OnTaskCompleteEvent(task.Id);
  reports.OnUniqueTaskCompleteEvent(uniqueTaskNo);
}
