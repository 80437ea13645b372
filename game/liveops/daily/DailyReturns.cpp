/*
 * Holds helpers for showing rewards in a bubble, saving to the cloud, and reporting starts,
 * targets, completions and grants. They don't call each other and keep no state of their own. Each
 * works on its arguments and on shared services, and the analytics reports read the current level
 * from the local store.
 */
#include "game/liveops/daily/DailyReturns.h"

#include "engine/objects/GameObject.h"
#include "engine/objects/Log.h"
#include "engine/objects/Strings.h"
#include "game/core/helpers/GameUtilities.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/SPrefs.h"
#include "game/hud/rewards/bubble/CommonPanelHandler.h"
#include "game/hud/rewards/bubble/RewardInfoPopUp.h"
#include "game/liveops/framework/bridge/InGameEventsHandler.h"
#include "game/services/accounts/cloudsave/IFirebaseDataSave.h"
#include "game/services/analytics/events/ByteBrewEvents.h"
#include "game/services/analytics/events/ByteBrewGameEvents.h"
#include "game/services/analytics/playdata/GameEventsDataCollect.h"

void DailyReturns::ShowBubble(const Rewards& rewards, const GameObject& anchor) {
  // Without a panel handler the bubble is left out silently, so callers needn't check for one.
  if (!CommonPanelHandler::instance) return;
  CommonPanelHandler::instance->MessageRewardInfoPopup->OnShowPopUpInformation(rewards, &anchor,
                                                                               InfoPopUpLayoutType::HORIZONTAL);
}

void DailyReturns::WriteToCloud(IFirebaseDataSave& cloudSave) {
  // Nothing is queued or retried here, and the caller isn't told that the write was skipped.
  if (!cloudSave.CanWriteToServer()) return;
  // Both writes below share this callback, so the message can appear twice for one save. A failed
  // write logs nothing here.
  const auto report = [](bool written) {
    if (written) Log::Info("OtherDataWriteSuccess...");
  };
  cloudSave.WriteOtherStringDataToServer({InGameEventsHandler::Instance.Get(), report});
  cloudSave.WriteOtherIntDataToServer({InGameEventsHandler::Instance.Get(), report});
  // Save the wallet too. Other devices watch that document, and sync when it changes.
  cloudSave.WriteGlobalDataToServer();
}

void DailyReturns::ReportTarget(std::string_view event, int index, const Rewards& rewards) {
  ByteBrewGameEvents payload;
  payload.Level = SPrefs::GetInt(DBKeys::Level);
  // Targets are reported from 1, so index 0 becomes "Target_1".
  payload.Target = Concat("Target_", index + 1);
  payload.AddRewards(rewards);
  ByteBrewEvents::GameEventsEvent(event, payload.ToDictionary());
}

void DailyReturns::ReportStart(std::string_view event) {
  ByteBrewGameEvents payload;
  payload.Event_Start = 1;
  // The level goes into the general field and into the one for starts. ReportComplete does the
  // same with the field for completions.
  payload.Level = payload.Event_Start_Level = SPrefs::GetInt(DBKeys::Level);
  ByteBrewEvents::GameEventsEvent(event, payload.ToDictionary());
}

void DailyReturns::ReportComplete(std::string_view event) {
  ByteBrewGameEvents payload;
  payload.Event_Complete = 1;
  payload.Level = payload.Event_Complete_Level = SPrefs::GetInt(DBKeys::Level);
  ByteBrewEvents::GameEventsEvent(event, payload.ToDictionary());
}

// `number` is written as it is, unlike the index in ReportTarget, so the caller must pass the
// number that should appear in the text.
void DailyReturns::RecordGrant(std::string_view event, std::string_view label, int number, const Rewards& rewards) {
  GameEventsDataCollect::AddEventRewardData(
      event, rewards, Concat(label, " RewardNo_", number, "_date_", GameUtilities::GetDataEntryDateString(), " : "));
}
