/*
 * Declares a stateless adapter between the reward port and the HUD's reward code. Its constructor
 * provides the object to the port.
 */
#pragma once

#include "engine/objects/Tracked.h"
#include "game/ports/RewardPort.h"

// Implements RewardPort, through which code that can't include game/hud grants and shows rewards.
class RewardProvider final : public Tracked, public RewardPort {
 public:
  RewardProvider();

  void MoveItemInScreen(const std::vector<ItemAmountPair>& item, Callback<> action, std::string_view title,
                        bool CanShowWatchAd) override;
  void MoveItemsIn(const std::vector<ItemAmountPair>& items, GameObject& origin) override;
  void MoveItemOut(const ItemAmountPair& price, GameObject& target, Callback<> action) override;
  // Returns false if there is no shared bubble; the text is then not shown.
  bool ShowInfoBubble(std::string_view text, GameObject& anchor) override;
  std::shared_ptr<const Sprite> GetRewardSprite(RewardableItemEnum item) const override;
  // `onComplete` also runs when nothing can jump, possibly before this call returns.
  void JumpTogether(const std::vector<RewardJump>& jumps, Callback<> onComplete, float delay) override;
};
