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

// In place; gives the same list.
std::vector<ItemAmountPair>& MultiplyRewards(std::vector<ItemAmountPair>& rewards, int factor);
std::vector<ItemAmountPair> list_ItemAmountPair(std::span<const ItemAmountPair> pairs);

// Unlimited lives count too.
bool IsUnlimited(RewardableItemEnum item);
inline bool IsUnlimited(const ItemAmountPair& pair) { return IsUnlimited(pair.itemType); }
// Between the three boosters that start a level and their timed twins; any other kind stays as it is.
RewardableItemEnum GetUnlimitedTypeOfThis(RewardableItemEnum item);
RewardableItemEnum GetNormalFromUnlimited(RewardableItemEnum item);
inline RewardableItemEnum GetUnlimitedTypeOfThis(const ItemAmountPair& pair) {
  return GetUnlimitedTypeOfThis(pair.itemType);
}
inline RewardableItemEnum GetNormalFromUnlimited(const ItemAmountPair& pair) {
  return GetNormalFromUnlimited(pair.itemType);
}
// For timed boosters only: every other kind, unlimited lives too, gives BombAndRocket.
UnlimitedTypeEnum GetUnlimitedTypeEnum(const ItemAmountPair& pair);

// With z at 0.
Vec3 GetClampPoss(Vec3 position, float minX, float minY, float maxX, float maxY);
// From the canvas's lower left corner.
Vec2 WorldToCanvasPosition(const Rect& canvas, const Camera& camera, Vec3 position);

}  // namespace CustomExtensionMethods
