#pragma once

#include "engine/objects/Template.h"
#include "game/liveops/passes/SeasonPassRecords.h"
#include "game/shell/popups/GamePopup.h"

class Text;
struct RewardableItemCollection;

// Shows one item in the list of SeasonPassCollectionSummaryView.
class SeasonPassCollectionCellRewardView final : public Component {
 public:
  static void Describe(Description<SeasonPassCollectionCellRewardView>& type);

  void SetUI(const ItemAmountPair& pair);
  std::string GetRewardString(const ItemAmountPair& pair) const;

 private:
  Ref<Image> seasonPassRewardImage;
  Ref<Text> seasonPassRewardText;
  std::string commonRewardStringFormat = "{0}";
  std::shared_ptr<RewardableItemCollection> shopBuyableItems;
};

// Shows a list of items, and the time left in the period.
class SeasonPassCollectionSummaryView final : public Component {
 public:
  static void Describe(Description<SeasonPassCollectionSummaryView>& type);

  void OnShowSeasonPassCollectionSummary(const SeasonPassRewardCollection& collection);
  void OpenPanel();
  void ClosePanel();

 private:
  void GenerateViews(const SeasonPassRewardCollection& collection);
  void OnTestAnimation();

  Ref<GameObject> seasonStatusPanel;
  Ref<Text> seasonPassTimerText;
  TemplatePtr itemTemplate;
  std::vector<ItemAmountPair> generatedViews;
};

// Shows what the player has received with the coin chest. The items are already in the wallet.
// SeasonPassCollectionSummaryView on the same object draws them.
class SeasonPassSummaryPopUp final : public GamePopup {
 public:
  static void Describe(Description<SeasonPassSummaryPopUp>& type);

  void OnShowSeasonPassCollectionSummary(const SeasonPassRewardCollection& collection);

  void OnPopupOpen() override { View().OpenPanel(); }

 private:
  SeasonPassCollectionSummaryView& View() const;
  void ClosePanel();
};
