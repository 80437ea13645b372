/*
 * Gathers what the running level has earned for the live events. GetEventProgressData asks
 * LevelEventsPort for each counting event and makes an entry where at least one unit is pending.
 * GetDataAtStake takes that raw list and narrows it to what a loss would cost. Both can pass their
 * list through GetUniqueLossableData, which leaves the input as it is and returns a merged copy.
 */
#include "game/level/events/EventProgressFetcher.h"

#include "engine/draw/Sprite.h"
#include "engine/objects/Description.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/MyDB.h"
#include "game/ports/LevelEventsPort.h"
#include "game/shell/popups/ToastMessageController.h"

REGISTER(EventProgressFetcher);

namespace {

constexpr int kCheatStreak = 5;

}  // namespace

void LossableEventData::Describe(Description<LossableEventData>& type) {
  type.Field("eventName", &LossableEventData::eventName)
      .Field("dropItemType", &LossableEventData::dropItemType)
      .Field("amount", &LossableEventData::amount)
      .Field("eventIcon", &LossableEventData::eventIcon);
}

void EventProgressFetcher::Describe(Description<EventProgressFetcher>& type) {
  type.Call("_CheatAddStreak", &EventProgressFetcher::_CheatAddStreak);
}

std::vector<LossableEventData> EventProgressFetcher::GetEventProgressData(bool getUniqueData) {
  const LevelEventsPort& events = LevelEventsPort::Get();
  std::vector<LossableEventData> data;
  for (const AllEvents event : events.CountingEvents()) {
    const int amount = events.PendingProgress(event);
    if (amount < 1) continue;
    data.push_back(
        {event, events.CountedPiece(event).value_or(DropItemType::None), amount, events.ProgressIcon(event)});
  }
  return getUniqueData ? GetUniqueLossableData(data) : data;
}

std::vector<LossableEventData> EventProgressFetcher::GetDataAtStake() {
  std::vector<LossableEventData> data = GetEventProgressData(false);
  // This must come before the merge. A merged entry keeps only the first event's name, so an event
  // that outlasts a loss could otherwise hide one that doesn't.
  std::erase_if(data,
                [](const LossableEventData& entry) { return LevelEventsPort::Get().OutlastsALoss(entry.eventName); });
  return GetUniqueLossableData(data);
}

std::vector<LossableEventData> EventProgressFetcher::GetUniqueLossableData(const std::vector<LossableEventData>& data) {
  std::vector<LossableEventData> unique;
  for (const LossableEventData& entry : data) {
    const auto kept = std::ranges::find(unique, entry.dropItemType, &LossableEventData::dropItemType);
    // Entries without a piece have nothing in common, so they are never merged.
    if (entry.dropItemType == DropItemType::None || kept == unique.end()) {
      unique.push_back(entry);
    } else {
      // The amount is replaced, not added: 3 and then 5 for the same piece gives one entry with 5,
      // under the first event's name and icon.
      kept->amount = entry.amount;
    }
  }
  return unique;
}

void EventProgressFetcher::_CheatAddStreak() {
  MyDB::SETDATA(DBKeys::CurrentWinStreak, kCheatStreak);
  ToastMessageController::Show("Cheat add 5 streak");
}
