#include "game/liveops/common/ContestStanding.h"

#include "engine/json/Node.h"
#include "game/liveops/framework/register/EventEntries.h"
#include "game/liveops/framework/schedule/CheckEventActivateDeActivate.h"

LiveEvent::Standing ContestStanding(const EventEntries& stored, std::string_view schedule, std::string_view groupKey) {
  const Json::Node group = Json::Parse(stored.Text(groupKey));
  const int64_t start = group["StartDate"].AsInteger().value_or(0);
  if (start == 0) return {{}, {0}};
  const DateTime period = CheckEventActivateDeActivate::GetRound(schedule, DateTime::FromTicks(start)).from;
  return {period, {group["eventGrpUsers"][size_t(0)]["IsClaimed"].Bool()}};
}
