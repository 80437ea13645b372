#pragma once

#include "engine/draw/Sprite.h"
#include "game/liveops/passes/SeasonPassRecords.h"

class Button;
class Image;
class IndividualRewardCellUIAnimation;
class MainRewardCellUIAnimation;
class SeasonPassCellRewardView;
class Text;

// A step's place on one track.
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

// One step of the current pass: its paid slot, its number on the rail, its free slot.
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
  // Marks the latest step that is reached.
  Ref<GameObject> progressParent;
  Ref<MainRewardCellUIAnimation> rewardCellUIAnimation;

 private:
  // False between a change of pass and the list's refill.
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

  // The background and what fills it: up to the next step, and to the rail's end.
  std::vector<SpritePtr> CenterProgressBar;
  std::vector<SpritePtr> RightCornerProgressBar;
  Ref<GameObject> lockedProgressCountBG;
  Ref<GameObject> unlockedProgressCountBG;
  Ref<Text> rewardCellIndexText;
  // Styles of the theme.
  std::string lockedTextPreset;
  std::string unlockedTextPreset;
  // The pass and its step lie in a record that lasts as long as the process.
  const SeasonPassData* pass = nullptr;
  const SeasonPassRewardTargetData* seasonPassRewardTargetData = nullptr;
  int index = kInitialIndex;
};
