#include "game/liveops/shelf/HarvestTimerScript.h"

#include "engine/objects/Description.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Text.h"
#include "game/core/helpers/GameUtilities.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/SPrefs.h"
#include "game/core/time/DurationText.h"
#include "game/liveops/harvest/HarvestController.h"

REGISTER(HarvestTimerScript);

namespace {

// Stores which harvest has its turn in this week of the month, and returns the end of the week. The weeks begin on the
// days 1, 8, 15 and 22. After day 28, stores nothing and returns the present time.
DateTime BeginWeekOfMonth() {
  constexpr int kWeekLength = 7;
  constexpr int kWholeWeeks = 4;
  const DateTime now = GameUtilities::Now();
  const int week = (now.Day() - 1) / kWeekLength;
  if (week >= kWholeWeeks) return now;
  SPrefs::SetString(DBKeys::ActiveHarvestType, EnumName(HarveshProgress::HarvestType(week % 2)));
  return now.Date().AddDays((week + 1) * kWeekLength - now.Day() + 1).AddSeconds(-1);
}

}  // namespace

void HarvestTimerScript::Describe(Description<HarvestTimerScript>& type) {
  type.Field("HarvestTimer", &HarvestTimerScript::HarvestTimer)
      .Field("OnTimerFinish", &HarvestTimerScript::OnTimerFinish)
      .Field("ThisHarvestType", &HarvestTimerScript::ThisHarvestType)
      .Call("StartEventTimer", &HarvestTimerScript::StartEventTimer);
}

int HarvestTimerScript::GetCurrentDay() { return GameUtilities::Now().Day(); }

void HarvestTimerScript::OnEnabled() {
  if (!Instance) Instance = this;
}

void HarvestTimerScript::StartEventTimer() {
  Object().SetActive(true);
  MyTimer.Stop();
  MyTimer = Run(CountDown());
}

Routine HarvestTimerScript::CountDown() {
  co_await Seconds(0.1);
  const DateTime end = BeginWeekOfMonth();
  for (bool isOver = false; !isOver;) {
    const TimeSpan left = end - GameUtilities::Now();
    const std::string text = left.Days() > 0 ? DurationText::Plain(left) : DurationText::Left(left);
    for (const Ref<Text>& label : HarvestTimer) label->SetText(text);
    if (left.Days() > 0) co_return;
    isOver = left < TimeSpan::FromSeconds(1);
    co_await Seconds(1);
  }
  OnTimerFinish.Raise();
  SPrefs::SetString(DBKeys::HarvestActiveStatus, "No");
  if (ThisHarvestType == HarveshProgress::HarvestType::DishHarvest && HarvestController::Instance) {
    HarvestController::Instance->OnTimerFinishTasks();
  }
}
