/*
 * Declares the calendar cell of one day and the small record that fills it. The window keeps one
 * record for each day and passes it, along with the items of that day, to `UpdateData` whenever
 * the list fills a cell.
 */
#pragma once

#include "engine/motion/Tween.h"
#include "engine/objects/Component.h"
#include "game/shell/helpers/ItemAmountPair.h"

class Image;
class Text;
struct Sprite;

enum class TabStatus { Default, ReadyToClaim, Claimed };
// How a day looks. `Unlocked` is a day that was claimed, or is over without a claim.
enum class DailyRewardState { Locked, Unlocked, Claimable };

struct DailyRewardCellData {
  // Counted from 0, so the cell of day 1 holds index 0.
  int index = 0;
  TabStatus tabStatus = TabStatus::Default;
};

// The cell of one day in the calendar.
class DailyRewardContainer final : public Component {
 public:
  static void Describe(Description<DailyRewardContainer>& type);

  void UpdateData(const DailyRewardCellData& data, const std::vector<ItemAmountPair>& items);
  void UpdateState(DailyRewardState look);
  void OnRewardClaimed(int claimedIndex);
  void ShowAllRewards();

  void OnEnabled() override;

 private:
  void OnSetCell(int dayIndex, TabStatus status);
  void Breathe(bool isToday);
  void DropStamp();
  // True from two items on. A single item or an empty holder doesn't count as a gift.
  bool IsGift() const { return rewardHolder.size() > 1; }

  Ref<Text> m_day;
  Ref<Text> m_reward;
  Ref<Image> m_background;
  Ref<Image> m_itemImage;
  Ref<GameObject> m_itemTickImage;
  std::shared_ptr<const Sprite> m_bgClaimableSprite;
  std::shared_ptr<const Sprite> m_bgDefaultSprite;
  std::shared_ptr<const Sprite> m_bgGiftSprite;
  std::shared_ptr<const Sprite> m_bgClaimedSprite;
  std::shared_ptr<const Sprite> m_GiftImage;
  Tween breath;
  Tween stampFall;
  int index = 0;
  std::vector<ItemAmountPair> rewardHolder;
};
