/*
 * Sorts rewards into two groups, lays them out as icons and animates them in and out. Init must
 * come first, because it fills `items`, which both animations walk through. Play shuffles that
 * list and bursts the icons out of the middle. PlayEndAnimation then either plays an icon's own
 * End animation or hides it and lets UITweenHelper fly a copy.
 */
#include "game/hud/shelf/RewardsArea.h"

#include <algorithm>
#include <span>
#include "engine/files/Assets.h"
#include "engine/motion/Animator.h"
#include "engine/motion/Tween.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Scenes.h"
#include "engine/objects/Template.h"
#include "engine/time/Random.h"
#include "engine/time/Routine.h"
#include "game/core/items/ScoreTypeEnum.h"
#include "game/core/services/DebugClass.h"
#include "game/hud/shelf/RewardsAreaItem.h"
#include "game/hud/shelf/RewardsAreaItemTween.h"
#include "game/shell/audio/AudioManager.h"

REGISTER(RewardsArea);

namespace {

// In these three lists, the first number is for sub-type 1. A higher number stands for a more valuable reward.
constexpr int kScorePriorities[] = {80, 100, 95};
constexpr int kBoosterPriorities[] = {35, 30, 40, 25, 20};
constexpr int kUnlimitedPriorities[] = {90, 70, 60, 50};
constexpr size_t kMaxMediumOnTop = 2;
constexpr float kBurstSeconds = 0.15f;

std::span<const int> PrioritiesOf(ExchangeTypeEnum type) {
  switch (type) {
    case ExchangeTypeEnum::Score: return kScorePriorities;
    case ExchangeTypeEnum::Booster: return kBoosterPriorities;
    case ExchangeTypeEnum::Unlimited: return kUnlimitedPriorities;
    // Other types get an empty list, which makes their priority 0 and puts them last in their
    // group.
    default: return {};
  }
}

}  // namespace

void RewardsArea::Describe(Description<RewardsArea>& type) {
  using Self = RewardsArea;
  type.Field("smallItemTemplate", &Self::smallItemTemplate)
      .Field("mediumItemTemplate", &Self::mediumItemTemplate)
      .Field("largeItemTemplate", &Self::largeItemTemplate)
      .Field("oneLayoutRoot", &Self::oneLayoutRoot)
      .Field("twoLayoutSmallTopRoot", &Self::twoLayoutSmallTopRoot)
      .Field("twoLayoutSmallBottomRoot", &Self::twoLayoutSmallBottomRoot)
      .Field("twoLayoutMediumTopRoot", &Self::twoLayoutMediumTopRoot)
      .Field("twoLayoutMediumBottomRoot", &Self::twoLayoutMediumBottomRoot)
      .Field("startAnimationOnEnable", &Self::startAnimationOnEnable)
      .Field("shineSound", &Self::shineSound);
}

// A currency with a sub-type outside its list has priority 0 and so counts as secondary. Unlimited
// items are primary whatever their sub-type.
bool RewardsArea::IsPrimary(const ExchangeDataBase& reward) {
  return reward.Type == ExchangeTypeEnum::Unlimited ||
         (reward.Type == ExchangeTypeEnum::Score && GetPriority(reward) > 0);
}

int RewardsArea::GetPriority(const ExchangeDataBase& reward) {
  const std::span<const int> priorities = PrioritiesOf(reward.Type);
  // Sub-types count from 1 and the list from 0. Score sub-type 2 reads entry 1 and gets 100, while
  // sub-types 0 and 4 are out of range and get 0.
  return reward.SubType >= 1 && reward.SubType <= int(priorities.size()) ? priorities[size_t(reward.SubType - 1)] : 0;
}

// Highest priority first. The sort is stable, so rewards of equal priority keep the order in which
// they were given.
void RewardsArea::SortRewards(Rewards& rewards) { std::ranges::stable_sort(rewards, std::greater(), &GetPriority); }

bool RewardsArea::CanPlayTween(const ExchangeDataBase& reward) {
  // The counters that icons fly to belong to the main screen, so nothing flies during a match.
  if (Scenes::Active().Name() == "Match3Scene") return false;
  if (reward.Type != ExchangeTypeEnum::Score) return reward.Type != ExchangeTypeEnum::None;
  return reward.SubType == int(ScoreTypeEnum::Coin) || reward.SubType == int(ScoreTypeEnum::Star);
}

void RewardsArea::Init(const Rewards& rewards, int reason) {
  DebugClass::DebugNormalMessage("RewardArea Init: ", rewards.size(), ",", reason);
  reasonId = reason;
  // Dropped before the icons are destroyed, so the list doesn't keep references to them when Init
  // is called again.
  items.clear();
  for (const Ref<GameObject>& root : {oneLayoutRoot, twoLayoutSmallTopRoot, twoLayoutSmallBottomRoot,
                                      twoLayoutMediumTopRoot, twoLayoutMediumBottomRoot}) {
    for (GameObject* const icon : root->Children()) icon->Destroy();
  }

  Rewards primary, secondary;
  for (const ExchangeDataBase& reward : rewards) (IsPrimary(reward) ? primary : secondary).push_back(reward);
  SortRewards(primary);
  SortRewards(secondary);

  // With just one group, everything goes in one row: a single reward gets the large icon, several
  // get medium ones. An empty list creates nothing.
  if (primary.empty() || secondary.empty()) {
    CreateItems(rewards.size() == 1 ? *largeItemTemplate : *mediumItemTemplate, primary.empty() ? secondary : primary,
                *oneLayoutRoot);
  } else if (primary.size() <= kMaxMediumOnTop) {
    CreateItems(*mediumItemTemplate, primary, *twoLayoutMediumTopRoot);
    CreateItems(*smallItemTemplate, secondary, *twoLayoutMediumBottomRoot);
  } else {
    CreateItems(*smallItemTemplate, primary, *twoLayoutSmallTopRoot);
    CreateItems(*smallItemTemplate, secondary, *twoLayoutSmallBottomRoot);
  }
}

void RewardsArea::CreateItems(const Template& icon, const Rewards& rewards, GameObject& parent) {
  for (const ExchangeDataBase& reward : rewards) {
    RewardsAreaItem& item = *icon.Spawn<RewardsAreaItem>(&parent);
    item.Init(reward);
    item.root->SetActive(false);
    items.push_back(&item);
  }
}

void RewardsArea::OnEnabled() {
  if (startAnimationOnEnable) PlayStartAnimation();
}

void RewardsArea::PlayStartAnimation() { Run(Play()); }

Routine RewardsArea::Play() {
  // Because of this wait, an Init that follows in the same frame as OnEnabled still supplies the
  // icons.
  co_await NextFrame();
  // Changes the order in which the icons are handled, not their places in the rows.
  // PlayEndAnimation later uses the shuffled order as well.
  Random::Shuffle(items);
  for (const Ref<RewardsAreaItem>& item : items) {
    item->root->SetActive(true);
    item->animator->Play("Start");
    // Each root jumps to the middle of the area and then returns to its local origin, which is its
    // place in the row. The loop doesn't wait, so all icons burst out together.
    item->root->SetPosition(Object().Position());
    Tween::MoveLocal(item->root, {}, kBurstSeconds).SetEase(Ease::Linear);
  }
}

void RewardsArea::PlayEndAnimation() {
  AudioManager::Play(UIAudioClipEnum::GiftsFlying);
  if (shineSound) shineSound->SetActive(false);
  for (const Ref<RewardsAreaItem>& item : items) {
    if (!CanPlayTween(item->GetRewardData())) {
      item->animator->Play("End");
      continue;
    }
    // The flying copy takes over from here, so the original is hidden to avoid showing the reward
    // twice.
    item->root->SetActive(false);
    UITweenHelper::CreateRewardTween(*item, reasonId);
  }
}
