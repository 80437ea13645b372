#pragma once

#include <string_view>
#include <vector>

#include "engine/math/Vec.h"
#include "engine/objects/Callback.h"
#include "game/ports/Port.h"

class GameObject;
struct Sprite;
struct ItemAmountPair;
enum class JumpObjType;
enum class RewardableItemEnum;

// An icon that jumps from one place of the world to another.
struct RewardJump {
  Vec3 startPos;
  Vec3 targetPos;
  float seconds = 0;
  float height = 0;
  JumpObjType kind{};
  int amount = 0;
};

// Rewards that are shown and fly.
class RewardPort : public Port<RewardPort> {
 public:
  // Grants the items inside the call, shows them under the title (a term), and calls back when they are collected.
  virtual void MoveItemInScreen(const std::vector<ItemAmountPair>& /*item*/, Callback<> action,
                                std::string_view /*title*/, bool /*CanShowWatchAd*/) {
    action();
  }

  // Grants the items inside the call; they fly from the object into the side panel.
  virtual void MoveItemsIn(const std::vector<ItemAmountPair>& /*items*/, GameObject& /*origin*/) {}
  // Takes the price inside the call; it flies from the side panel to the object, and then the action runs.
  virtual void MoveItemOut(const ItemAmountPair& /*price*/, GameObject& /*target*/, Callback<> action) { action(); }
  // Answers whether there is such a bubble.
  virtual bool ShowInfoBubble(std::string_view /*text*/, GameObject& /*anchor*/) { return false; }
  // None: the screen keeps its own picture.
  virtual std::shared_ptr<const Sprite> GetRewardSprite(RewardableItemEnum /*item*/) const { return nullptr; }

  // Calls back when the last one has landed.
  virtual void JumpTogether(const std::vector<RewardJump>& /*jumps*/, Callback<> onComplete, float /*delay*/) {
    onComplete();
  }
};
