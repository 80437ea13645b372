#pragma once

#include <cmath>
#include <span>
#include <vector>

#include "engine/math/Vec.h"
#include "game/core/items/UnlimitedTypeEnum.h"
#include "game/shell/helpers/ItemAmountPair.h"

class Camera;
class Rect;

namespace CustomExtensionMethods {

inline bool IsApproximately(float a, float b, float tolerance) { return std::abs(a - b) < tolerance; }

// Changes the amounts in `rewards` itself, and returns the same list.
std::vector<ItemAmountPair>& MultiplyRewards(std::vector<ItemAmountPair>& rewards, int factor);
std::vector<ItemAmountPair> list_ItemAmountPair(std::span<const ItemAmountPair> pairs);

// True for unlimited boosters and unlimited lives.
bool IsUnlimited(RewardableItemEnum item);
inline bool IsUnlimited(const ItemAmountPair& pair) { return IsUnlimited(pair.itemType); }
// These two convert between a booster and its unlimited version, for example Propeller and Unlimited_Propeller. They
// know the three boosters that players take into a level, and return any other item unchanged.
RewardableItemEnum GetUnlimitedTypeOfThis(RewardableItemEnum item);
RewardableItemEnum GetNormalFromUnlimited(RewardableItemEnum item);
inline RewardableItemEnum GetUnlimitedTypeOfThis(const ItemAmountPair& pair) {
  return GetUnlimitedTypeOfThis(pair.itemType);
}
inline RewardableItemEnum GetNormalFromUnlimited(const ItemAmountPair& pair) {
  return GetNormalFromUnlimited(pair.itemType);
}
// Only for unlimited boosters. Returns BombAndRocket for every other item, even for unlimited lives.
UnlimitedTypeEnum GetUnlimitedTypeEnum(const ItemAmountPair& pair);

// Returns `position` limited to these x and y values, with z = 0.
Vec3 GetClampPoss(Vec3 position, float minX, float minY, float maxX, float maxY);
// Returns the position on the canvas, measured from its lower left corner.
Vec2 WorldToCanvasPosition(const Rect& canvas, const Camera& camera, Vec3 position);

}  // namespace CustomExtensionMethods
