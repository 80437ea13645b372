#pragma once

#include "engine/objects/Template.h"
#include "game/liveops/passes/SeasonPassRecords.h"
#include "game/shell/popups/GamePopup.h"

class Text;
struct RewardableItemCollection;

// One item of the summary.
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

// A collection's items, with the time that the pass has left.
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

// What the claim of the coin chest has gathered, in the view beside it. All of it is in the wallet already.
class SeasonPassSummaryPopUp final : public GamePopup {
 public:
  static void Describe(Description<SeasonPassSummaryPopUp>& type);

  void OnShowSeasonPassCollectionSummary(const SeasonPassRewardCollection& collection);

  void OnPopupOpen() override { View().OpenPanel(); }

 private:
  SeasonPassCollectionSummaryView& View() const;
  void ClosePanel();
};
