#pragma once

#include "game/liveops/eventdata/EventTables.h"
#include "game/shell/popups/GamePopup.h"

class Text;
class TreasurePanelController;

// One tab of the window, and the chain of cards behind it.
struct PanelDatas {
  static void Describe(Description<PanelDatas>& type);

  Ref<TreasurePanelController> controller;
  Ref<GameObject> GlowImg;
};

// The window of the endless treasure: three chains of cards behind three tabs.
class EndlessTreasureController final : public GamePopup {
 public:
  static constexpr char EventStartKey[] = "EndlessStartKey";
  static constexpr char EventCompleteKey[] = "EndlessCompleteKey";

  static inline Ref<EndlessTreasureController> instance;
  static void Describe(Description<EndlessTreasureController>& type);
  // These two report to the analytics, at most once a day. The second one reports again on each day of the pause.
  static void StartEvent();
  static void CompletEvent();
  static void CollectTargetEvent(SidePanels panel, SaleOfferCardType cardType, int Target,
                                 const std::vector<ItemAmountPair>& rewards);

  void SetCurrentPanel(SidePanels panel);
  SidePanels GetCurrentPanel() const { return CurrentPanel; }
  TreasurePanelController& ChainOf(SidePanels panel) const { return *AllDatas[int(panel)].controller; }
  bool IsAnimationPlaying() const;

  void OnPopupOpen() override;
  void OnCloseButtonClick() override;

  // The cards that the content server has sent. Empty if it has sent none.
  std::vector<EndlessABTestingTypeClass> _ABTestingdata;

 private:
  void OnTab(int panel) { SetCurrentPanel(SidePanels(panel)); }
  void OpenSaleOfferPanel();
  void OnEventTimerUpdate(const std::string& text);

  SidePanels CurrentPanel = SidePanels::MainPanel;
  // Indexed by SidePanels.
  std::vector<PanelDatas> AllDatas;
  Ref<GameObject> saleOfferParent;
  Ref<GameObject> header;
  Ref<Text> inPanelTimer;
};
