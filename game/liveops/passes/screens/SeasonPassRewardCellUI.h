#pragma once

#include "engine/draw/Sprite.h"
#include "game/liveops/passes/SeasonPassRecords.h"

class Button;
class Image;
class IndividualRewardCellUIAnimation;
class MainRewardCellUIAnimation;
class SeasonPassCellRewardView;
class Text;

// A slot, which shows a step's reward on one track.
struct SeasonPassUICellRewardInfo {
  static void Describe(Description<SeasonPassUICellRewardInfo>& type);

  SeasonPassState seasonPassRewardStateType = SeasonPassState::NORMAL;
  std::vector<Ref<SeasonPassCellRewardView>> seasonPassCellRewardViews;
  Ref<IndividualRewardCellUIAnimation> individualRewardCellUIAnimation;
  Ref<GameObject> tickObject;
  Ref<GameObject> lockObject;
  Ref<Button> rewardClaimButton;
  Ref<Text> m_normalButtonText;
};

// Shows one step of the current pass: its paid slot, its number on the rail, and its free slot.
class SeasonPassRewardCellUI final : public Component {
 public:
  using Slot = SeasonPassUICellRewardInfo;
  static constexpr int kInitialIndex = -1;

  static void Describe(Description<SeasonPassRewardCellUI>& type);

  void OnInitializeRewardCellUI(const SeasonPassRewardTargetData& target, int index);
  void RefreshUI(const SeasonPassPanelUIData& shown);
  void RefreshTargetCountBG(const SeasonPassPanelUIData& shown);
  bool CanClaimReward(const Slot& slot) const { return CanClaim(slot.seasonPassRewardStateType); }
  int GetRewardDataTargetIndex() const { return index; }
  const Slot* SlotOf(SeasonPassState track) const;

  void OnEnabled() override;

  std::vector<Slot> seasonPassUICellRewardInfos;
  Ref<Image> ProgressBarBG;
  Ref<Image> progressBarFillImage;
  // A glowing marker, which only the latest reached step shows.
  Ref<GameObject> progressParent;
  Ref<MainRewardCellUIAnimation> rewardCellUIAnimation;

 private:
  // False if the player has chosen another pass, and this cell still shows a step of the previous one.
  bool IsCurrent() const;
  bool CanClaim(SeasonPassState track) const;
  void SetUI();
  void SetBar();
  void ShowReward(const SeasonPassRewardData& reward) const;
  void RefreshFromPanel();
  void RefreshSlot(const Slot& slot, const SeasonPassPanelUIData& shown) const;
  bool IsClaimed(const Slot& slot) const;
  void OnNormalRewardClaimButtonClick();
  void OnPurchasedRewardClaimButtonClick() { ClaimIfClockIsTrusted(SeasonPassState::PURCHASED); }
  void OnNormalRewardInfoButtonClick() { Explain(SeasonPassState::NORMAL); }
  void OnPurchasedRewardInfoButtonClick() { Explain(SeasonPassState::PURCHASED); }
  void ClaimIfClockIsTrusted(SeasonPassState track);
  void Claim(SeasonPassState track);
  void Explain(SeasonPassState track) const;

  // These two lists hold pictures of the rail: first the background, then the filling. The last step uses
  // RightCornerProgressBar, because the rail ends there. All others use CenterProgressBar.
  std::vector<SpritePtr> CenterProgressBar;
  std::vector<SpritePtr> RightCornerProgressBar;
  Ref<GameObject> lockedProgressCountBG;
  Ref<GameObject> unlockedProgressCountBG;
  Ref<Text> rewardCellIndexText;
  // The text styles of the step's number, before and after the player has reached the step.
  std::string lockedTextPreset;
  std::string unlockedTextPreset;
  // These two point to data that stays loaded until the game ends.
  const SeasonPassData* pass = nullptr;
  const SeasonPassRewardTargetData* seasonPassRewardTargetData = nullptr;
  int index = kInitialIndex;
};
