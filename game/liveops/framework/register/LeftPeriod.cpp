#include "game/liveops/framework/register/LeftPeriod.h"

#include "engine/objects/Description.h"
#include "game/core/store/StoredRecord.h"

namespace {

struct KeptCounters {
  static void Describe(Description<KeptCounters>& type) {
    type.Field("period", &KeptCounters::period).Field("counters", &KeptCounters::counters);
  }

  DateTime period;
  std::vector<int> counters;
};

std::string KeyOf(AllEvents event) { return Concat(EnumName(event), "_LeftPeriod"); }

std::optional<KeptCounters> KeptOf(AllEvents event, DateTime period) {
  auto kept = StoredRecord::Load<KeptCounters>(KeyOf(event));
  if (kept && kept->period != period) kept.reset();
  return kept;
}

}  // namespace

bool LeftPeriod::Is(AllEvents event, DateTime period) { return KeptOf(event, period).has_value(); }

bool LeftPeriod::Change(AllEvents event, DateTime left, DateTime entered, std::span<const char* const> counters) {
  const std::optional<KeptCounters> kept = KeptOf(event, entered);
  KeptCounters now{.period = left};
  for (const char* const counter : counters) now.counters.push_back(SPrefs::GetInt(counter));
  StoredRecord::Save(KeyOf(event), now);
  if (!kept || kept->counters.size() != counters.size()) return false;
  for (size_t i = 0; i < counters.size(); ++i) SPrefs::SetInt(counters[i], kept->counters[i]);
  return true;
}

void LeftPeriod::Forget(AllEvents event) { SPrefs::DeleteKey(KeyOf(event)); }
