#pragma once

#include "game/meta/cutscenes/pages/StoryPagePopup.h"

class RewardPackManager;

// Shows the front page of the village's newspaper.
class NewspaperPopup final : public StoryPagePopup {
 public:
  static void Describe(Description<NewspaperPopup>& type);

  // The rewards that the newspaper names. The player doesn't get them.
  const std::vector<ExchangeDataBase>& Rewards() const { return _rewards; }

 private:
  void Fill(const NewspaperData& page) override;
  float SecondsBeforeClaim() const override { return 1; }

  Ref<RewardPackManager> _rewardPackManager;
  Ref<Image> mainContentImage;
  // The person in the photograph.
  Ref<Image> ContentImage;
  Ref<Text> TitleLabel;
  Ref<Text> ContentLabel;
  Ref<Text> secondLabel;
  Ref<Text> writerLabel;
  std::vector<ExchangeDataBase> _rewards;
};
