/*
 * Reports a task's progress to the analytics services. Follow stores a label for the task in
 * ByteBrewEvents, and Send copies that label into its event, so Follow or Begin must come before
 * Send. Completed doesn't use the label.
 */
#include "game/meta/quests/story/TaskReports.h"

#include "game/core/store/MyDB.h"
#include "game/meta/quests/engine/Lookup.h"
#include "game/meta/quests/engine/MyTask.h"
#include "game/meta/quests/engine/QuestCollection.h"
#include "game/services/analytics/events/ByteBrewEvents.h"
#include "game/services/analytics/reports/FirebaseAnalyticsEntryFile.h"
#include "game/services/analytics/reports/GameanalyticsEvents.h"

void TaskReports::Begin(int taskId) {
  Follow(taskId);
  Send({"Task_Interaction_Start"});
}

void TaskReports::Follow(int taskId) {
  const QuestPtr quest = Lookup::Collection<QuestCollection>("Quests")->FindQuestByTaskId(taskId);
  // The number after T is the id of the quest, not of the task. Quest 12 in area 3 gives
  // "C03_T0012", and a task without a quest gives "C03_T0000".
  ByteBrewEvents::TaskId = Format("C{0:D2}_T{1:D4}", MyDB::GetIntData(DBKeys::ActiveAreaNo), quest ? quest->Id : 0);
  ByteBrewEvents::TaskIteration = 0;
}

void TaskReports::Send(std::initializer_list<const char*> flags) {
  std::vector<std::pair<std::string, std::string>> parameters{
      {"Area_No", Concat(MyDB::GetIntData(DBKeys::ActiveAreaNo))}, {"taskno", ByteBrewEvents::TaskId}};
  for (const char* const flag : flags) parameters.emplace_back(flag, "1");
  ByteBrewEvents::TaskEvent(parameters);
}

void TaskReports::Completed(const MyTask& task, int uniqueTaskNo) {
  // If this service isn't there, the two events below are still sent.
  if (const auto reports = FirebaseAnalyticsEntryFile::Instance)
    reports->Event_TaskEnd(task.Description, Concat(task.Id));
  GameanalyticsEvents::OnTaskCompleteEvent(task.Id);
  GameanalyticsEvents::OnUniqueTaskCompleteEvent(uniqueTaskNo);
}
