#pragma once

#include <vector>

#include "engine/objects/Component.h"
#include "game/liveops/achievements/AchievementData.h"

class AchievementPopup;
class Animator;
class Button;
class Group;
class Image;
class Particles;
class Text;
class ThemeChanger;

enum class AchivementState { Go = 0, Claim = 1, Claimed = 2 };

// A row of the list: shows the next tier of one achievement, and claims its prize.
class AchievementCell final : public Component {
 public:
  static void Describe(Description<AchievementCell>& type);

  void SetCell(AchievementType achievement);
  bool HasAnyClaimAvailable() const { return state == AchivementState::Claim; }

 private:
  AchievementPopup& Popup() const;
  void SetReward();
  void SetProgress(int count, int target);
  void SetTrophy(int index, bool particleActivate);
  void SetRewardAmount(const ItemAmountPair& reward);
  void SetClaimBtn(AchivementState newState);
  void HideParticles();

  void ButtonClick();
  void Claim();
  void StarMoveAnimation();
  void SetNextTask();
  void SetLastIndex();

  AchievemtCellData CellData;
  AchivementState state = AchivementState::Go;
  // The index of the last claimed tier, or -1. Updated only when the row is filled, not by a claim.
  int TrophyCount = -1;

  Ref<ThemeChanger> Trophy;
  Ref<Text> HeaderText;
  Ref<Text> DescriptionText;
  Ref<Text> ProgressText;
  Ref<Text> RewardAmountText;
  Ref<Text> BtnText;
  Ref<Image> Progress;
  Ref<Image> _rewardImage;
  Ref<Button> ClaimBtn;
  Ref<Animator> ClaimAnimator;
  std::vector<Ref<ThemeChanger>> ClaimBtnThemeChangerAr;
  Ref<Particles> TrophyParticle;
  Ref<Particles> ClaimBtnParticle;
  Ref<Group> canvasGroup;
  Ref<GameObject> StarObject;
  Ref<GameObject> JumpPos;
  float jumpoffset = 0;
};
