#pragma once

#include "game/liveops/eventdata/EventTables.h"
#include "game/shell/popups/GamePopup.h"

class Text;
class TreasurePanelController;

// A tab and its chain.
struct PanelDatas {
  static void Describe(Description<PanelDatas>& type);

  Ref<TreasurePanelController> controller;
  Ref<GameObject> GlowImg;
};

// The endless treasure's screen: three chains of cards behind three tabs.
class EndlessTreasureController final : public GamePopup {
 public:
  static constexpr char EventStartKey[] = "EndlessStartKey";
  static constexpr char EventCompleteKey[] = "EndlessCompleteKey";

  static inline Ref<EndlessTreasureController> instance;
  static void Describe(Description<EndlessTreasureController>& type);
  // StartEvent and CompletEvent report once a day, CompletEvent on each day of the pause.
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

  // Empty without a served sheet.
  std::vector<EndlessABTestingTypeClass> _ABTestingdata;

 private:
  void OnTab(int panel) { SetCurrentPanel(SidePanels(panel)); }
  void OpenSaleOfferPanel();
  void OnEventTimerUpdate(const std::string& text);

  SidePanels CurrentPanel = SidePanels::MainPanel;
  // By SidePanels.
  std::vector<PanelDatas> AllDatas;
  Ref<GameObject> saleOfferParent;
  Ref<GameObject> header;
  Ref<Text> inPanelTimer;
};
