/*
 * Animates coins along curved paths and runs a callback when they land. MoveItem flies a coin
 * between two given points, while SpawnAndMoveStar lets one pop up at coinSpawnPosBase, step back
 * and then fly. Both borrow a coin through GetMovingItem and finish in Land, which calls back,
 * plays the hit effect and hides the coin for its next use. The remaining methods look up places
 * and click animations by kind, or hand out coins, splashes and trails.
 */
#include "game/hud/shelf/ItemMover.h"

#include <algorithm>

#include "engine/draw/Particles.h"
#include "engine/draw/Sorting.h"
#include "engine/draw/Spline.h"
#include "engine/files/Assets.h"
#include "engine/motion/Tween.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Template.h"
#include "engine/time/Random.h"
#include "game/core/items/RewardableItemEnum.h"
#include "game/hud/tweens/ClickAnimation.h"

REGISTER(ItemMover);

namespace {

constexpr Vec2 kCoinBend{-2, 1.5f};
constexpr Vec2 kStarBend{1.4f, -1.4f};
constexpr Vec2 kBackStep{-1, -1};
constexpr float kBeforeGrowing = 0.001f;
constexpr float kStarEndScale = 0.6f;
constexpr float kMinSideStep = 0.5f;
constexpr float kMaxDrop = 0.5f;

// The curve runs through three points, the middle one being halfway between `start` and `target`,
// shifted by `bend`. From (0, 0) to (4, 2) with kCoinBend, it is (2, 1) + (-2, 1.5) = (0, 2.5).
// `from` is separate so that a path can begin elsewhere without moving the middle point.
Spline Bent(Vec3 from, Vec3 start, Vec3 target, Vec2 bend) {
  return Spline::CatmullRom({from, Lerp(start, target, 0.5f).XY() + bend, target.XY()});
}

void PlayAt(Particles& effect, Vec3 position) {
  effect.Object().SetPosition(position);
  effect.Play();
}

}  // namespace

void MoveTypeAndTransform::Describe(Description<MoveTypeAndTransform>& type) {
  using Self = MoveTypeAndTransform;
  type.Field("moveType", &Self::moveType).Field("transformToMove", &Self::transformToMove);
}

void MoveTypeAndClickAnimation::Describe(Description<MoveTypeAndClickAnimation>& type) {
  using Self = MoveTypeAndClickAnimation;
  type.Field("moveType", &Self::moveType).Field("itemClickAnim", &Self::itemClickAnim);
}

void ItemMover::Describe(Description<ItemMover>& type) {
  using Self = ItemMover;
  type.Field("ItemAndPosition", &Self::ItemAndPosition)
      .Field("ItemAndClickAnimation", &Self::ItemAndClickAnimation)
      .Field("hitParticle", &Self::hitParticle)
      .Field("coins", &Self::coins)
      .Field("TrailParticale", &Self::TrailParticale)
      .Field("coinSpawnPosBase", &Self::coinSpawnPosBase)
      .Field("splashParticale", &Self::splashParticale)
      .Field("durationStarTOReach", &Self::durationStarTOReach)
      .Field("inbackDuration", &Self::inbackDuration)
      .Field("durationStarToScale", &Self::durationStarToScale)
      .Field("spawnScale", &Self::spawnScale)
      .Field("dealyAfterMoving", &Self::dealyAfterMoving);
}

// The first mover keeps the role: a later one doesn't replace it while `instance` still refers to
// an object.
void ItemMover::OnCreated() {
  if (!instance) instance = this;
}

Vec3 ItemMover::GetRandomPos(Vec3 position) {
  const float side = Random::Value() > 0.5f ? -1 : 1;
  // The step to the side is at least 0.5 and at most 1.5, so the point is never straight below
  // `position`.
  position.x += side * (kMinSideStep + Random::Value());
  position.y -= kMaxDrop * Random::Value();
  return position;
}

std::vector<int> ItemMover::DigitArr(int n) {
  std::vector<int> digits;
  // The body runs at least once, so 0 gives {0} instead of an empty list. For 305, the digits come
  // as 5, 0, 3, and inserting each at the front gives {3, 0, 5}.
  do {
    digits.insert(digits.begin(), n % 10);
    n /= 10;
  } while (n != 0);
  return digits;
}

// The position is left alone, since each flight sets it before it shows the item.
void ItemMover::ResetItem(GameObject& item) {
  item.SetActive(false);
  item.SetLocalScale(1);
  item.SetAngles({});
}

void ItemMover::MoveItem(ItemToMove kind, Vec3 start, Vec3 target, Callback<> onEnd, float duration, float startScale,
                         float endScale, Ease ease) {
  const Ref<GameObject> item = GetMovingItem(kind);
  if (!item) return onEnd();
  item->SetPosition(start);
  item->SetLocalScale(startScale);
  item->SetActive(true);
  const Tween flight =
      Tween::Sequence(this).Append(Tween::Along(item, Bent(start, start, target, kCoinBend), duration));
  // Join lets the scaling run alongside the flight, over the same duration.
  if (startScale != endScale) flight.Join(Tween::Scale(item, endScale, duration));
  flight.SetEase(ease).OnComplete([this, item, onEnd] { Land(item, onEnd); });
}

void ItemMover::SpawnAndMoveStar(Vec3 target, Callback<> onEnd) {
  const Ref<GameObject> coin = GetMovingItem(ItemToMove::Coin);
  if (!coin) return onEnd();
  const auto showSparks = [sparks = Ref<Particles>(coin->GetFirstBelow<Particles>(true))](bool on) {
    if (sparks) sparks->Object().SetActive(on);
  };
  const Vec3 start = coinSpawnPosBase->Position();
  // The step back goes down and to the left, away from the start, and the curve then begins at
  // this point.
  const Vec3 back = start.XY() + kBackStep;
  coin->SetPosition(start);
  // The coin is active from here on but has no size until the first scaling step.
  coin->SetLocalScale(0);
  coin->SetActive(true);

  // Counted from the start of the sequence, not from the step before. With the default durations,
  // the flight lasts from 0.501 to 0.901 seconds, while the turn and the shrinking last from 0.65
  // to 1.05.
  const float spinAt = dealyAfterMoving + durationStarToScale;
  Tween::Sequence(this)
      .Interval(kBeforeGrowing)
      .Append(Tween::Scale(coin, spawnScale, durationStarToScale).SetEase(Ease::OutBounce))
      .Append(Tween::Move(coin, back, inbackDuration).SetEase(Ease::InSine))
      .Call([showSparks] { showSparks(true); })
      .Append(Tween::Along(coin, Bent(back, start, target, kStarBend), durationStarTOReach))
      .Insert(spinAt, Tween::TurnBy(coin, 360, durationStarTOReach).SetEase(Ease::Linear))
      .Insert(spinAt, Tween::Scale(coin, kStarEndScale, durationStarToScale).SetEase(Ease::Linear))
      .OnComplete([this, coin, onEnd, showSparks] {
        // The coin is used again, so its sparks must be off before its next flight, in which they
        // only appear after the step back.
        showSparks(false);
        Land(coin, onEnd);
      });
}

void ItemMover::Land(Ref<GameObject> item, const Callback<>& onEnd) {
  // The callback comes before the check, so that it runs even if the item was destroyed in flight.
  // While it runs, the coin is still visible at the target.
  onEnd();
  if (!item) return;
  if (hitParticle) PlayAt(*hitParticle, item->Position());
  ResetItem(*item);
}

GameObject* ItemMover::GetMovingItem(ItemToMove kind) const {
  // This is the first coin on every call, whereas GetRewardItem takes turns.
  return kind == ItemToMove::Coin && !coins.empty() ? coins.front().Get() : nullptr;
}

GameObject* ItemMover::GetRewardItem(RewardableItemEnum reward) {
  if (reward != RewardableItemEnum::Coin || coins.empty()) return nullptr;
  // `exchange` returns the old index and stores the next one: with three coins, the calls use 0,
  // 1, 2 and then 0 again. The check for an empty list above also keeps the remainder from
  // dividing by zero.
  return coins[std::exchange(coinIndex, (coinIndex + 1) % coins.size())];
}

std::optional<Vec3> ItemMover::GetItemMovePosition(ItemToMove kind) const {
  // If a kind is listed twice, the first entry counts. Its transformToMove must be set, because it
  // is used without a check.
  const auto found = std::ranges::find(ItemAndPosition, kind, &MoveTypeAndTransform::moveType);
  if (found == ItemAndPosition.end()) return std::nullopt;
  return found->transformToMove->Position();
}

ClickAnimation* ItemMover::GetItemClickAnimation(ItemToMove kind) const {
  const auto found = std::ranges::find(ItemAndClickAnimation, kind, &MoveTypeAndClickAnimation::moveType);
  return found == ItemAndClickAnimation.end() ? nullptr : found->itemClickAnim.Get();
}

void ItemMover::PlayHitParticle(Vec3 position) {
  if (splashParticale.empty()) return;
  // Taking the effects in turn lets a splash play out while the next one starts elsewhere, as long
  // as there are several.
  PlayAt(*splashParticale[std::exchange(next, (next + 1) % splashParticale.size())], position);
}

void ItemMover::AddTrailPartilce(GameObject& parent, int sortingOrder) const {
  GameObject& trail = TrailParticale->Spawn(&parent);
  // The order goes to the direct children of the trail, not to the trail object itself. It is set
  // before the trail is activated.
  for (GameObject* const part : trail.Children()) Sorting::Of(*part).SetOrder(sortingOrder);
  trail.SetActive(true);
}
