#include "game/liveops/endless/EndlessTreasureController.h"

#include "engine/motion/Animator.h"
#include "engine/objects/Description.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Log.h"
#include "engine/objects/Strings.h"
#include "engine/ui/Text.h"
#include "game/core/helpers/GameUtilitiesAds.h"
#include "game/core/items/WatchAdTypes.h"
#include "game/liveops/common/EventReport.h"
#include "game/liveops/endless/EndlessTreasureEventStartCheck.h"
#include "game/liveops/endless/StaticEndlessTreasureEventTimer.h"
#include "game/liveops/endless/TreasurePanelController.h"
#include "game/liveops/eventdata/ABTestingEventsHelper.h"
#include "game/services/analytics/events/ByteBrewGameEvents.h"
#include "game/startup/screen/ScreenHelperGameplay.h"

REGISTER(EndlessTreasureController);

namespace {

using Guard = EventReport::Guard;
constexpr Guard kTreasureStart{EndlessTreasureController::EventStartKey, Guard::DayOfYear};
constexpr Guard kTreasureComplete{EndlessTreasureController::EventCompleteKey, Guard::DayOfYear};

}  // namespace

void PanelDatas::Describe(Description<PanelDatas>& type) {
  type.Field("controller", &PanelDatas::controller).Field("GlowImg", &PanelDatas::GlowImg);
}

void EndlessTreasureController::Describe(Description<EndlessTreasureController>& type) {
  using Self = EndlessTreasureController;
  type.Base<GamePopup>()
      .Field("AllDatas", &Self::AllDatas)
      .Field("saleOfferParent", &Self::saleOfferParent)
      .Field("header", &Self::header)
      .Field("inPanelTimer", &Self::inPanelTimer)
      .Call("SetCurrentPanel", &Self::OnTab);
}

void EndlessTreasureController::StartEvent() {
  if (kTreasureStart.MarkSentIfDue()) EventReport::Start(ByteBrewEventsHeader::EndlessTreasure);
}

void EndlessTreasureController::CompletEvent() {
  if (kTreasureComplete.MarkSentIfDue()) EventReport::Complete(ByteBrewEventsHeader::EndlessTreasure);
}

void EndlessTreasureController::CollectTargetEvent(SidePanels panel, SaleOfferCardType cardType, int Target,
                                                   const std::vector<ItemAmountPair>& rewards) {
  if (panel != SidePanels::MainPanel) return;
  const std::string target = Concat(EnumName(panel), "_", Strings::Upper(EnumName(cardType)), "_Target_", Target);
  Log::Info("EndlessTarget: ", target);
  EventReport::Target(ByteBrewEventsHeader::EndlessTreasure, target, rewards);
}

void EndlessTreasureController::OnPopupOpen() {
  constexpr float kTabletScale = 0.9f;
  instance = this;
  using Sheet = std::vector<EndlessABTestingTypeClass>;
  const Sheet* const sheet = ABTestingEventsHelper::GetEventData<Sheet>(EventCalenderName::EndlessTreasure);
  if (sheet) _ABTestingdata = *sheet;
  Log::Info("SetABTestingData: ", !_ABTestingdata.empty(), ",EndlessTreasure");
  StaticEndlessTreasureEventTimer::EventOpenOnce();
  GameUtilities::LoadRewardedAd(WatchAdTypes::EndlessTreasure);
  if (ScreenHelperGameplay::IsIpadOrTab()) saleOfferParent->SetLocalScale(kTabletScale);
  inPanelTimer->SetText(EndlessTreasureEventStartCheck::TimeLeftText());
  EndlessTreasureEventStartCheck::onTimerTextChange.Add(this, &EndlessTreasureController::OnEventTimerUpdate);
  OpenSaleOfferPanel();
}

void EndlessTreasureController::OnEventTimerUpdate(const std::string& text) {
  inPanelTimer->SetText(text);
  // The chains may have started again with a new run. Then show their new cards.
  if (ChainOf(CurrentPanel).IsOutOfDate()) OpenSaleOfferPanel();
}

void EndlessTreasureController::SetCurrentPanel(SidePanels panel) {
  if (panel == CurrentPanel || ChainOf(CurrentPanel).isRewardCollecting) return;
  CurrentPanel = panel;
  OpenSaleOfferPanel();
}

void EndlessTreasureController::OpenSaleOfferPanel() {
  for (const PanelDatas& tab : AllDatas) {
    const bool isOpen = tab.controller->panel == CurrentPanel;
    tab.controller->Object().SetActive(isOpen);
    tab.GlowImg->SetActive(isOpen);
  }
  header->Get<Animator>()->Play("HeaderExpand");
  ChainOf(CurrentPanel).Open();
}

bool EndlessTreasureController::IsAnimationPlaying() const { return ChainOf(CurrentPanel).IsMoving(); }

void EndlessTreasureController::OnCloseButtonClick() {
  if (!IsAnimationPlaying()) GamePopup::OnCloseButtonClick();
}
