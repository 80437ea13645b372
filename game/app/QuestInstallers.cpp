/*
 * Fills a dependency container with the quest services. One installer binds the quest engine, the
 * other binds the controller and the icon provider of the story tasks. The two task types go to
 * MyTaskFactory through static calls, so they aren't tied to the container that is passed in.
 */
#include "game/app/Installers.h"
#include "game/meta/quests/StoryProvider.h"
#include "game/meta/quests/engine/MyTaskFactory.h"
#include "game/meta/quests/engine/MyskTypeService.h"
#include "game/meta/quests/engine/QuestRequirementController.h"
#include "game/meta/quests/engine/TaskStarHandler.h"
#include "game/meta/quests/story/EpisodeGate.h"
#include "game/meta/quests/story/QuestTaskController.h"
#include "game/meta/quests/story/QuestTaskDataManager.h"
#include "game/meta/quests/story/TaskIconProvider.h"

void QuestEngineInstaller::Install(Container& container) {
  MyTaskFactory::RegisterTaskType<PayXStar>("PayXStar");
  MyTaskFactory::RegisterTaskType<PayXStarWaitYMinute>("PayXStarWaitYMinute");
  container.Bind<MyskTypeService>().AsInterfaces().OnNewObject().AtStart();
  container.Bind<TaskTraceServiceBase>().AtStart();
  container.Bind<TaskStarHandler>().OnNewObject().AtStart();
  // Built by a lambda, since its constructor takes a pointer to `ActiveQuestData::IsRunning`.
  container.Bind<QuestActiveRequirement>().From(
      [] { return std::make_unique<QuestActiveRequirement>(&ActiveQuestData::IsRunning); });
  // The next two values are addressed to MyQuestManager by name, so a name changed here must be
  // changed there too.
  container.Value("DeleteEndedQuests", true).Into<MyQuestManager>();
  container.Value("RemoveDeletedQuestState", true).Into<MyQuestManager>();
  container.Bind<IRequirementHandler>().To<QuestRequirementController>();
  container.Bind<EpisodeGate>().AsInterfaces();
  container.Bind<MyQuestManager>().AsInterfaces().OnNewObject();
  container.Bind<QuestTaskDataManager>().OnNewObject().AtStart();
  container.Bind<StoryProvider>().AtStart();
}

void StoryQuestInstaller::Install(Container& container) {
  container.Bind<QuestTaskController>().AsInterfaces().OnNewObject().AtStart();
  container.Bind<TaskIconProvider>().AsInterfaces().OnNewObject().AtStart();
}
