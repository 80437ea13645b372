/*
 * Describes how a task is read from the content and answers questions about it that need more than
 * a field. The price may come from TaskStarHandler and the guidance flag from the task's type, so
 * both depend on what those two have loaded so far.
 */
#include "game/meta/quests/engine/MyTask.h"

#include "engine/objects/Log.h"
#include "game/meta/quests/engine/Comparison.h"
#include "game/meta/quests/engine/MyskTypeService.h"
#include "game/meta/quests/engine/TaskStarHandler.h"

void MyTaskParameter::Describe(::Description<MyTaskParameter>& type) {
  type.Field("Key", &MyTaskParameter::Key).Field("Value", &MyTaskParameter::Value);
}

void MyTask::Describe(::Description<MyTask>& type) {
  type.Field("Id", &MyTask::Id)
      .Field("Type", &MyTask::Type)
      .Field("Price", &MyTask::Price)
      .Field("Description", &MyTask::Description)
      .Field("ExtraInfo", &MyTask::ExtraInfo)
      .Field("Thumbnail", &MyTask::Thumbnail)
      .Field("EpisodeImage", &MyTask::EpisodeImage)
      .Field("TaskParameters", &MyTask::TaskParameters)
      .Field("Rewards", &MyTask::Rewards)
      .Field("Order", &MyTask::Order);
}

const ExchangeDataBase& MyTask::TaskPrice() {
  const TaskStarHandler* const table = TaskStarHandler::instance;
  // Until the remote prices are switched on and loaded, callers get the price as it stands.
  if (!table || !table->useServerStar || !table->IsDataLoaded()) return Price;
  if (const auto [found, stars] = table->GetTaskStarData(Id); found) {
    // Overwrites the number in Price itself, so the one from the content is lost after the first
    // hit. The other parts of the price stay.
    Price.Value = stars;
  } else {
    Log::Info("TaskStarHandler Task Id ", Id, " , dont have data");
  }
  return Price;
}

bool MyTask::HasGuidance() const {
  // An unknown type counts as having no guidance.
  const MyTaskType* const type = MyskTypeService::GetTaskType(Type);
  return type && type->HasGuidance;
}

std::optional<std::string> MyTask::Parameter(std::string_view key) const {
  const auto found = std::ranges::find(TaskParameters, key, &MyTaskParameter::Key);
  return found == TaskParameters.end() ? std::nullopt : std::optional(found->Value);
}

int MyTask::CompareTo(const MyTask* other) const {
  // Order decides first and Id breaks ties: Order 1 with Id 9 comes before Order 2 with Id 3. A
  // task compares as greater than null.
  return other ? CompareKeys(std::pair(Order, Id), std::pair(other->Order, other->Id)) : 1;
}
