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

// Adds items to the player's balances or takes them away, and shows how they fly across the screen.
class RewardPort : public Port<RewardPort> {
 public:
  // Pays the items at once, and shows them below the title, which is a text key. Calls `action` when the player has
  // collected them.
  virtual void MoveItemInScreen(const std::vector<ItemAmountPair>& /*item*/, Callback<> action,
                                std::string_view /*title*/, bool /*CanShowWatchAd*/) {
    action();
  }

  // Pays the items at once. They then fly from `origin` to the balances.
  virtual void MoveItemsIn(const std::vector<ItemAmountPair>& /*items*/, GameObject& /*origin*/) {}
  // Takes the price at once. It then flies from the balances to `target`, and `action` is called when it arrives.
  virtual void MoveItemOut(const ItemAmountPair& /*price*/, GameObject& /*target*/, Callback<> action) { action(); }
  // Shows a text in a bubble beside `anchor`. Returns false if this scene has no bubble.
  virtual bool ShowInfoBubble(std::string_view /*text*/, GameObject& /*anchor*/) { return false; }
  // Returns the item's icon. If it is null, the caller keeps its own picture.
  virtual std::shared_ptr<const Sprite> GetRewardSprite(RewardableItemEnum /*item*/) const { return nullptr; }

  // Calls `onComplete` when the last icon has landed.
  virtual void JumpTogether(const std::vector<RewardJump>& /*jumps*/, Callback<> onComplete, float /*delay*/) {
    onComplete();
  }
};
