/*
 * Flies a copy of a reward icon to its counter on the HUD. CreateRewardTween spawns the copy, puts
 * it over the original and fills it. RewardsAreaItemTween::Init then looks up the destination,
 * runs the flight and destroys the copy at the end.
 */
#include "game/hud/shelf/RewardsAreaItemTween.h"

#include "engine/motion/Animator.h"
#include "engine/motion/Tween.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Scenes.h"
#include "engine/objects/Strings.h"
#include "game/core/items/ExchangeDataBase.h"
#include "game/core/items/ScoreTypeEnum.h"
#include "game/core/items/UnlimitedTypeEnum.h"
#include "game/hud/shelf/RewardsAreaItem.h"

REGISTER(RewardsAreaItemTween);

namespace {

// The flight ends at `target`. The Animator of `counter` receives `trigger` when the icon lands.
struct Destination {
  const char* target;
  const char* counter;
  const char* trigger;
};

Destination DestinationOf(const ExchangeDataBase& reward) {
  if (reward.Type == ExchangeTypeEnum::Score) {
    if (reward.SubType == int(ScoreTypeEnum::Coin)) return {"CoinRewardTarget", "CoinScoreBar", "Play"};
    // Any currency other than coins ends up here. RewardsArea::CanPlayTween lets just coins and
    // stars through.
    return {"StarRewardTarget", "StarScoreBar", "Play"};
  }
  if (reward.Type == ExchangeTypeEnum::Unlimited && reward.SubType == int(UnlimitedTypeEnum::Life)) {
    return {"LifeRewardTarget", "LifeScoreBar", "Play"};
  }
  // Boosters and unlimited items other than lives fly to the play button, which has its own
  // trigger name.
  return {"BoosterRewardTarget", "PlayButton", "BoosterAdd"};
}

}  // namespace

void RewardsAreaItemTween::Describe(Description<RewardsAreaItemTween>& type) {
  using Self = RewardsAreaItemTween;
  type.Field("animator", &Self::animator)
      .Field("xEaseType", &Self::xEaseType)
      .Field("yEaseType", &Self::yEaseType)
      .Field("startInterval", &Self::startInterval)
      .Field("easeTime", &Self::easeTime)
      .Field("endInterval", &Self::endInterval);
}

void RewardsAreaItemTween::Init(const ExchangeDataBase& reward, int /*reasonId*/) {
  const Destination destination = DestinationOf(reward);
  const GameObject* const target = Scenes::Find(destination.target);
  const GameObject* const counter = Scenes::Find(destination.counter);
  const Ref<Animator> hudAnimator = counter ? counter->Get<Animator>() : nullptr;
  // If the scene has no such target, the icon stays where it is, but the sequence still runs and
  // removes it.
  const Vec3 end = (target ? *target : Object()).Position();

  animator->Play("Tween");
  // Waits, moves, fires the trigger, waits again and destroys the copy. Join runs the X move
  // alongside the Y move, and different eases for the two bend the path.
  Tween::Sequence(this)
      .Interval(startInterval)
      .Append(Tween::MoveY(Object(), end.y, easeTime).SetEase(yEaseType))
      .Join(Tween::MoveX(Object(), end.x, easeTime).SetEase(xEaseType))
      .Call([hudAnimator, destination] {
        if (hudAnimator) hudAnimator->Trigger(destination.trigger);
      })
      .Interval(endInterval)
      .OnComplete([this] { Object().Destroy(); });
}

void UITweenHelper::CreateRewardTween(const RewardsAreaItem& item, int reasonId) {
  // The size name is part of the path, so a medium icon loads UIRewardTweenMedium. Renaming a
  // RewardsAreaItemType value therefore means renaming its prefab.
  GameObject* const copy =
      GameObject::Spawn(Concat("Prefabs/Tween/UIRewardTween", EnumName(item.type)), Scenes::Find("MainCanvas"));
  if (!copy) return;
  copy->SetLocalScale(1);
  // Must come before the tween's Init, which falls back on this position when it finds no target.
  copy->SetPosition(item.Object().Position());
  copy->Get<RewardsAreaItem>()->Init(item.GetRewardData());
  copy->Get<RewardsAreaItemTween>()->Init(item.GetRewardData(), reasonId);
}
