/*
 * Helpers for rewards and positions. The conversions between boosters and their unlimited versions
 * search one shared table, each from the side it is given, and each has a fallback for items that
 * aren't in it.
 */
#include "game/shell/helpers/CustomExtensionMethods.h"

#include "engine/draw/Camera.h"
#include "engine/ui/Rect.h"
#include "game/core/items/RewardableItemEnum.h"

namespace {

struct Twins {
  RewardableItemEnum normal;
  RewardableItemEnum unlimited;
  UnlimitedTypeEnum timer;
};

constexpr Twins kTwins[] = {
    {RewardableItemEnum::MultiColorBooster, RewardableItemEnum::Unlimited_MultiColorBooster,
     UnlimitedTypeEnum::MultiColorBooster},
    {RewardableItemEnum::Propeller, RewardableItemEnum::Unlimited_Propeller, UnlimitedTypeEnum::Propeller},
    {RewardableItemEnum::BombAndRocket, RewardableItemEnum::Unlimited_BombAndRocket, UnlimitedTypeEnum::BombAndRocket}};

// `side` is the column to search: with &Twins::unlimited, Unlimited_Propeller finds its row, but
// Propeller finds nothing. The result points into the constant table, so it stays valid.
const Twins* FindTwins(RewardableItemEnum Twins::* side, RewardableItemEnum item) {
  const auto found = std::ranges::find(kTwins, item, side);
  return found == std::end(kTwins) ? nullptr : found;
}

}  // namespace

namespace CustomExtensionMethods {

std::vector<ItemAmountPair>& MultiplyRewards(std::vector<ItemAmountPair>& rewards, int factor) {
  for (ItemAmountPair& reward : rewards) reward.amount *= factor;
  return rewards;
}

std::vector<ItemAmountPair> list_ItemAmountPair(std::span<const ItemAmountPair> pairs) {
  return {pairs.begin(), pairs.end()};
}

bool IsUnlimited(RewardableItemEnum item) { return RewardDataType::IsInifiniteType(item); }

RewardableItemEnum GetUnlimitedTypeOfThis(RewardableItemEnum item) {
  const Twins* const twins = FindTwins(&Twins::normal, item);
  return twins ? twins->unlimited : item;
}

RewardableItemEnum GetNormalFromUnlimited(RewardableItemEnum item) {
  const Twins* const twins = FindTwins(&Twins::unlimited, item);
  return twins ? twins->normal : item;
}

UnlimitedTypeEnum GetUnlimitedTypeEnum(const ItemAmountPair& pair) {
  const Twins* const twins = FindTwins(&Twins::unlimited, pair.itemType);
  // The fallback can't be told from a real BombAndRocket, so check the item before relying on the
  // result.
  return twins ? twins->timer : UnlimitedTypeEnum::BombAndRocket;
}

Vec3 GetClampPoss(Vec3 position, float minX, float minY, float maxX, float maxY) {
  // The lower limit is applied last, so it wins if the limits cross: with minX 5 and maxX 3, x
  // becomes 5.
  return {std::max(minX, std::min(position.x, maxX)), std::max(minY, std::min(position.y, maxY)), 0};
}

Vec2 WorldToCanvasPosition(const Rect& canvas, const Camera& camera, Vec3 position) {
  // The view position is a fraction of the view: (0.5, 0.5) on a canvas of 1000 by 2000 gives
  // (500, 1000).
  return camera.WorldToView(position) * canvas.Size();
}

}  // namespace CustomExtensionMethods
