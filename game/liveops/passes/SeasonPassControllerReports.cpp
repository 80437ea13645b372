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

}  // namespace

bool SeasonPassController::IsStartEntryAlreadyAdded(SidePanels panel) {
  return EventReport::Guard{Concat(EventStartKey, EnumName(panel)), EventReport::Guard::DayOfYear}.WasSent();
}

bool SeasonPassController::IsCompleteEntryAlreadyAdded(SidePanels panel) {
  return EventReport::Guard{Concat(EventCompleteKey, EnumName(panel)), EventReport::Guard::DayOfYear}.WasSent();
}

void SeasonPassController::StartEvent(SidePanels panel) {
  const std::string key = Concat(EventStartKey, EnumName(panel));
  if (panel == SidePanels::MainPanel && EventReport::Guard{key, EventReport::Guard::DayOfYear}.MarkSentIfDue())
    EventReport::Start(ByteBrewEventsHeader::CookPass, {}, Format("{0}_Started", panel));
}

void SeasonPassController::CompletEvent(SidePanels panel) {
  const std::string key = Concat(EventCompleteKey, EnumName(panel));
  if (panel == SidePanels::MainPanel && EventReport::Guard{key, EventReport::Guard::DayOfYear}.MarkSentIfDue())
    EventReport::Complete(ByteBrewEventsHeader::CookPass, {}, Format("{0}_Complete", panel));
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
