#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/motion/Tween.h"
#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"
#include "game/ports/IAdRewardProvider.h"

class Animator;
class Button;
class Image;
class Template;
struct Sprite;

NAMED_ENUM(TileMatchRewardType, Coins, Undo, Shuffle, Hint, ExtraSlot);

struct TileMatchReward {
  static void Describe(Description<TileMatchReward>& type);

  TileMatchRewardType type{};
  int amount = 0;
};

// A layout of the claim screen: where its icons are, and how large. The screen has one layout for each number of icons.
struct RewardPositionSizeSO {
  static void Describe(Description<RewardPositionSizeSO>& type);

  std::vector<Vec3> rewardPosition;
  Vec3 scale = Vec3::All(1);
};

// Shows rewards over the whole screen and flies their icons to the counters. Pays nothing; the caller has to do that.
// The children of an icon are 0 light, 1 sparks, 2 picture, 3 amount.
class RewardClaimEffectTileMatch_Controller final : public Component, public IAdRewardProvider {
 public:
  using Rewards = std::vector<TileMatchReward>;
  static inline Ref<RewardClaimEffectTileMatch_Controller> instance;
  static void Describe(Description<RewardClaimEffectTileMatch_Controller>& type);

  // `action` runs when the last icon has reached its counter, `closeAction` when the screen has closed. If the screen
  // is already open, the new rewards replace the old ones, whose callbacks no longer run. `rewardsParentPos` and
  // `spineSkinname` have no effect.
  void RewardEffectScreenAppearUI(Rewards rewards, Vec3 rewardsParentPos = {}, Callback<> action = {},
                                  std::string_view spineSkinname = {}, Callback<> closeAction = {},
                                  bool WatchAdVisible = false);
  // Like RewardEffectScreenAppearUI, but the caller shares the list. If the player watches the ad, the amounts in the
  // list are doubled, so read them only when `action` runs.
  void ShowShared(std::shared_ptr<Rewards> rewards, Callback<> action, Callback<> closeAction, bool WatchAdVisible);
  void ClaimBtnClicked();
  void ClickOnAdButton();
  void WatchAds() override;
  void GiveAdWatchReward() override;
  bool IsShown() const;
  bool IsRewardClaimAnimRunning() const { return _rewardClaimEffectRunning; }
  const RewardPositionSizeSO& GetRewardsPositionForRewardScreen(int count) const;
  // Returns the place of the counter for this kind of reward, or the middle of the screen if there is none.
  Vec3 GetEndPosition(TileMatchRewardType type) const;
  void ForTest();

  static std::vector<int> DigitArr(int n);
  static float GetRandomValue(float min, float max);

  void OnStart() override;

 private:
  struct Picture {
    static void Describe(Description<Picture>& type);
    TileMatchRewardType type{};
    std::shared_ptr<const Sprite> rewardImage;
  };
  struct Counter {
    static void Describe(Description<Counter>& type);
    TileMatchRewardType type{};
    Ref<GameObject> pos;
  };

  void DestroyIcons();
  Routine Collect();
  void CreateIcon(int index);
  Routine Claim();
  void OnIconArrived();
  Routine Close();
  Tween FadeBlocker(float alpha, float seconds);

  Ref<GameObject> mainParent;
  std::shared_ptr<const Template> rewardImageTemplate;
  Ref<GameObject> parentOfRewards;
  std::vector<Ref<GameObject>> rewards;
  Ref<Animator> tapToClaimAnim;
  std::string animationName;
  Ref<Button> tapToClaimButton;
  Ref<Image> inputBlocker;
  std::shared_ptr<Rewards> eventRewardDatas;
  Callback<> action;
  Callback<> closeAction;
  Ref<GameObject> animationOfMainPart;
  bool _rewardClaimEffectRunning = false;
  Rewards testReward;
  Ref<GameObject> _adButton;
  std::vector<Picture> _itemRewardSprite;
  std::vector<Counter> _endPos;
  std::vector<RewardPositionSizeSO> _rewardPositions;
  int iconsLit = 0;
  int iconsArrived = 0;
};
