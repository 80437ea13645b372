#pragma once

#include "engine/objects/Component.h"
#include "game/shell/helpers/ItemAmountPair.h"

class Image;
class Text;
struct Sprite;

struct PlayTimeRewardBoxData {
  static void Describe(Description<PlayTimeRewardBoxData>& type);

  std::shared_ptr<const Sprite> m_normalBG;
};

// One box in the play-time window. It holds the reward for a number of minutes.
class PlayRewardClaimBox final : public Component {
 public:
  static void Describe(Description<PlayRewardClaimBox>& type);

  void Init(const std::vector<ItemAmountPair>& rewards, int minutes);
  void SetAsClaimable(int id);
  void SetAsClaimed() { ShowLook(kClaimed); }
  void SetAsLocked() { ShowLook(kLocked); }
  void OnClaimClick();
  // Marks the box as claimed. The caller pays the rewards.
  void OnClaimWithoutAnimation();
  void InfoButton();
  const std::vector<ItemAmountPair>& GetRewardInfo() const { return m_reward; }
  bool IsClaimable() const { return look == kClaimable; }
  bool IsClaimed() const { return look == kClaimed; }

  Ref<GameObject> timerObjectSpawnPlace;

 private:
  // In the order of `numberOfType`, which has a background for each look.
  enum Look { kClaimed, kClaimable, kLocked };

  void ShowLook(Look next);
  bool IsGift() const { return m_reward.size() != 1; }

  Ref<GameObject> m_claimed;
  Ref<GameObject> m_claimButton;
  Ref<Text> m_timeTargetTxt;
  Ref<Image> m_bgImage;
  Ref<Image> m_mainImage;
  Ref<Text> m_amountTxt;
  Ref<GameObject> m_infoButton;
  Ref<GameObject> m_giftBoxItem;
  Ref<GameObject> m_giftBoxClaimed;
  Ref<GameObject> m_singleItem;
  std::vector<PlayTimeRewardBoxData> numberOfType;
  std::vector<ItemAmountPair> m_reward;
  int m_id = 0;
  Look look = kLocked;
};
