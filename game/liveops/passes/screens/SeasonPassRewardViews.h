#pragma once

#include "game/liveops/passes/SeasonPassData.h"

class Image;
class Text;

// One way to show a reward. Of several that lie on top of each other, the first that fits is switched on.
class SeasonPassCellRewardView : public Component {
 public:
  static void Describe(Description<SeasonPassCellRewardView>& type);

  virtual void SetSeasonPassCellReward(const ISeasonPassRewardCollection& collection);
  virtual std::vector<std::string> GetAllowedRewardTypesForTheView() const = 0;

  SeasonPassRewardType allowdSeasonPassRewardType = SeasonPassRewardType::SINGLE;
};

// The first item's picture and amount.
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

// Two boosters that come as one: it keeps the pictures of its template.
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

// One item in whichever of its views allows the kind; nothing for a kind that none does. Reset it first.
class SeasonPassInfoPopUpReward final : public Component {
 public:
  static void Describe(Description<SeasonPassInfoPopUpReward>& type);

  void ShowView(const ItemAmountPair& pair);
  void ResetViews();

 private:
  std::vector<Ref<CommonSeasonPassRewardsCellView>> seasonPassCellRewardViews;
};
