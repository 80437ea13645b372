#include "engine/json/Format.h"
#include "game/core/helpers/GameUtilities.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/SPrefs.h"
#include "game/liveops/common/EventReport.h"
#include "game/liveops/passes/SeasonPassController.h"
#include "game/services/analytics/events/ByteBrewEvents.h"
#include "game/services/analytics/events/ByteBrewGameEvents.h"
#include "game/services/analytics/playdata/GameEventsDataCollect.h"

namespace {

int ReportedLevel() { return SPrefs::GetInt(DBKeys::Level); }

void ReportPass(SidePanels panel, ByteBrewGameEvents event) {
  if (panel != SidePanels::MainPanel) return;
  event.Level = ReportedLevel();
  ByteBrewEvents::GameEventsEvent(ByteBrewEventsHeader::CookPass, event.ToDictionary());
}

bool IsNotedToday(std::string_view key, SidePanels panel) {
  const std::optional<DateTime> noted = DateTime::Parse(SPrefs::GetString(Format("{0}{1}", key, panel)));
  return noted && noted->DayOfYear() == GameUtilities::Now().DayOfYear();
}

// Only the main pass is reported.
constexpr EventReport::Run kPassRun{ByteBrewEventsHeader::CookPass, "CookPassStartKeyMainPanel",
                                    "CookPassCompleteKeyMainPanel"};

}  // namespace

bool SeasonPassController::IsStartEntryAlreadyAdded(SidePanels panel) { return IsNotedToday(EventStartKey, panel); }

bool SeasonPassController::IsCompleteEntryAlreadyAdded(SidePanels panel) {
  return IsNotedToday(EventCompleteKey, panel);
}

void SeasonPassController::StartEvent(SidePanels panel) {
  if (panel == SidePanels::MainPanel) kPassRun.Begin({}, Format("{0}_Started", panel));
}

void SeasonPassController::CompletEvent(SidePanels panel) {
  if (panel == SidePanels::MainPanel) kPassRun.Complete({}, Format("{0}_Complete", panel));
}

void SeasonPassController::CollectTargetEvent(SidePanels panel, SeasonPassState passState, int Target,
                                              const Items& rewards) {
  ReportPass(panel, {.Target = Format("{0}_{1}_Target_{2}", panel, passState, Target), .EventReward = rewards});
}

void SeasonPassController::CollectTargetEvent(SidePanels panel, const Items& rewards) {
  ReportPass(panel, {.Target = Format("{0}_Target_CHEST", panel), .EventReward = rewards});
}

void SeasonPassController::AddFirebaseEntryInTestDoc(const Items& rewards) {
  GameEventsDataCollect::AddEventRewardData("SessionPass", rewards,
                                            "SessionPass--> : " + GameUtilities::GetDataEntryDateString());
}
