#pragma once

#include "game/liveops/passes/SeasonPassData.h"

class Image;
class Text;

// One way to draw a reward in a slot. A slot has several such views on top of each other, and activates the first one
// that fits.
class SeasonPassCellRewardView : public Component {
 public:
  static void Describe(Description<SeasonPassCellRewardView>& type);

  virtual void SetSeasonPassCellReward(const ISeasonPassRewardCollection& collection);
  virtual std::vector<std::string> GetAllowedRewardTypesForTheView() const = 0;

  SeasonPassRewardType allowdSeasonPassRewardType = SeasonPassRewardType::SINGLE;
};

// Shows the picture and the amount of the reward's first item.
class CommonSeasonPassRewardsCellView : public SeasonPassCellRewardView {
 public:
  static void Describe(Description<CommonSeasonPassRewardsCellView>& type);

  void SetSeasonPassCellReward(const ISeasonPassRewardCollection& collection) override;
  std::vector<std::string> GetAllowedRewardTypesForTheView() const override;
  void SetRewardImageAndAmountOnly(const ItemAmountPair& pair);
  void SetRewardImageOnly(const ItemAmountPair& pair);
  void SetRewardAmountOnly(const ItemAmountPair& pair);

  std::vector<RewardableItemEnum> allowedRewardTypes;

 private:
  std::string RewardAmountTextFormat = "{0}";
  Ref<Image> rewardImage;
  Ref<Text> rewardText;
};

// Shows a pair of boosters that counts as one item. The pictures are set in the template.
class DoubleSeasonPassRewardCellView final : public CommonSeasonPassRewardsCellView {
 public:
  static void Describe(Description<DoubleSeasonPassRewardCellView>& type);
};

class GiftBoxSeasonPassRewardCellView final : public SeasonPassCellRewardView {
 public:
  static void Describe(Description<GiftBoxSeasonPassRewardCellView>& type);

  void SetSeasonPassCellReward(const ISeasonPassRewardCollection& collection) override;
  std::vector<std::string> GetAllowedRewardTypesForTheView() const override;

 private:
  Ref<Image> giftboxImage;
};

// Shows one item, in the first of its views that allows this kind of item. Shows nothing if no view does. Call
// ResetViews before ShowView.
class SeasonPassInfoPopUpReward final : public Component {
 public:
  static void Describe(Description<SeasonPassInfoPopUpReward>& type);

  void ShowView(const ItemAmountPair& pair);
  void ResetViews();

 private:
  std::vector<Ref<CommonSeasonPassRewardsCellView>> seasonPassCellRewardViews;
};
