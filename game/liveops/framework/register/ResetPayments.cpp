#include "game/liveops/framework/register/ResetPayments.h"

#include "engine/objects/Description.h"
#include "game/hud/rewards/sidepanel/SidePanelPopUp.h"
#include "game/liveops/common/EventRecord.h"
#include "game/liveops/framework/register/EventReset.h"
#include "game/startup/home/PopUpAutoOpenManager.h"

REGISTER(ResetPayments);

namespace {

constexpr char kUnshownPaymentsKey[] = "EventPaymentsToShow";

LiveEvent::Rewards UnshownPayments() {
  return EventRecord::Load<LiveEvent::Rewards>(kUnshownPaymentsKey).value_or(LiveEvent::Rewards());
}

}  // namespace

void ResetPayments::Note(const LiveEvent::Rewards& paid) {
  LiveEvent::Rewards all = UnshownPayments();
  EventReset::Add(all, paid);
  EventRecord::Save(kUnshownPaymentsKey, all);
}

void ResetPayments::OnCreated() {
  PopUpAutoOpenManager::onPopUpAlwaysAddCheck.Add(this, &ResetPayments::JoinSessionStart);
}

void ResetPayments::JoinSessionStart() {
  if (!SPrefs::HasKey(kUnshownPaymentsKey)) return;
  const Ref<PopUpAutoOpenManager> list = PopUpAutoOpenManager::Instance;
  list->InsertInQueue(AutoOpenData(Callback<>(this, [list] {
    const LiveEvent::Rewards paid = UnshownPayments();
    SPrefs::DeleteKey(kUnshownPaymentsKey);
    SidePanelPopUp::ShowGrantedInChest(paid, {list, &PopUpAutoOpenManager::OpenNextPanel}, "events.kept",
                                       ChestBoxColor::RedWood);
  })));
}
