/*
 * Writes and animates one counter of the side panel. The wallet already holds the new amount when
 * these methods run, so the old one is found by subtracting the grant, except for lives.
 * ShowAmountBeforeGrant puts the old amount on the label, and AddBoosterValuesWithAnimation later
 * counts from it to the new one. Nothing is remembered between the two calls, as each works out
 * the old amount again.
 */
#include "game/hud/rewards/sidepanel/SidePanelItemContainer.h"

#include <algorithm>
#include <cmath>

#include "engine/draw/Particles.h"
#include "engine/motion/Tween.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Rect.h"
#include "engine/ui/Terms.h"
#include "engine/ui/Text.h"
#include "game/core/helpers/KovrinTextExtensions.h"
#include "game/core/items/RewardableItemEnum.h"
#include "game/core/wallet/DataStoreManager.h"
#include "game/hud/tweens/CountTween.h"
#include "game/level/lives/LifeManager.h"
#include "game/shell/helpers/CustomExtensionMethods.h"

using CustomExtensionMethods::GetNormalFromUnlimited;
using CustomExtensionMethods::IsUnlimited;
using KovrinExtensionsMethods::ToFormat;

namespace {

constexpr float kBumpScale = 1.3f;
constexpr float kBumpUp = 0.12f;
constexpr float kBumpDown = 0.15f;
constexpr float kCountSeconds = 0.4f;
constexpr int kLongCount = 10;
constexpr float kShortCollectDelay = 0.3f;
constexpr float kLongCollectDelay = 0.7f;
constexpr float kCollectSeconds = 0.1f;

bool IsLife(RewardableItemEnum kind) { return kind == RewardableItemEnum::Life; }

int Current(RewardableItemEnum kind) {
  return IsLife(kind) ? DataStoreManager::GetAmount(ScoreTypeEnum::Life) : DataStoreManager::GetAmount(kind);
}

std::string Written(RewardableItemEnum kind, int amount) {
  return IsUnlimited(kind) ? Terms::Get("{0} M", {amount}) : ToFormat(amount);
}

// Returns the amount before the grant. The side panel doesn't grant lives, so the wallet still has their old amount. Of
// an unlimited booster, less than `granted` may have been added, because the time has a maximum. The result is
// therefore at least 0.
int Before(RewardableItemEnum kind, int granted) {
  // With 12 in the wallet after a grant of 5, this returns 7. A negative `granted` gives a higher
  // amount than the wallet's.
  return IsLife(kind) ? Current(kind) : std::max(0, Current(kind) - granted);
}

void PlayCollectAnimation(Text& label, int difference) {
  // The sign doesn't matter: a change of 9 or -9 waits 0.3 seconds, one of 10 or -10 waits 0.7.
  const float delay = std::abs(difference) < kLongCount ? kShortCollectDelay : kLongCollectDelay;
  Tween::After(label, delay, [&label] {
    label.Object().SetLocalScale(1);
    Tween::MoveLocalZ(label, 0, kCollectSeconds).SetUnscaled();
  });
}

}  // namespace

void SidePanelItemContainer::Describe(Description<SidePanelItemContainer>& type) {
  using Self = SidePanelItemContainer;
  type.Field("itemType", &Self::itemType)
      .Field("panelItem", &Self::panelItem)
      .Field("particle", &Self::particle)
      .Field("amount", &Self::amount);
}

void SidePanelItemContainer::ShowAmountBeforeGrant(std::span<const ItemAmountPair> pairs) const {
  const auto pair = std::ranges::find(pairs, itemType, &ItemAmountPair::itemType);
  if (pair != pairs.end()) return amount->SetText(Written(itemType, Before(itemType, pair->amount)));
  // An unlimited entry without a grant must not write here. It shares its label with the normal
  // booster, whose earlier entry has just written the right amount.
  if (!IsUnlimited(itemType)) amount->SetText(ToFormat(Current(itemType)));
}

void SidePanelItemContainer::ShowAmountBeforeGrant(const ItemAmountPair& pair, bool isDoubled) const {
  if (itemType == pair.itemType) {
    // A doubled reward was added to the wallet twice. With 10 in the wallet and a pair of 3, the
    // old amount is 10 - 6 = 4.
    const int granted = isDoubled && !IsUnlimited(itemType) ? 2 * pair.amount : pair.amount;
    return amount->SetText(Written(itemType, Before(itemType, granted)));
  }
  // An unlimited entry that isn't granted shows its normal booster's amount, because it writes to
  // the shared label last. If that normal booster is the granted one, the grant must be subtracted
  // here too, or the label would give away the new amount.
  const RewardableItemEnum shown = GetNormalFromUnlimited(itemType);
  amount->SetText(ToFormat(Before(shown, shown == pair.itemType ? pair.amount : 0)));
}

void SidePanelItemContainer::AddBoosterValuesWithAnimation(const ItemAmountPair& pair, bool withCollectEffect) const {
  Tween::Sequence(panelItem)
      .Append(Tween::Scale(panelItem, kBumpScale, kBumpUp))
      .Append(Tween::Scale(panelItem, 1, kBumpDown))
      .SetUnscaled();

  const int from = Before(itemType, pair.amount);
  // The wallet doesn't have the new lives yet, so the target is computed. With a maximum of 5,
  // going from 4 with 2 granted ends at 5.
  const int to =
      IsLife(itemType) ? std::clamp(from + pair.amount, 0, LifeManager::Instance->MaxLives()) : Current(itemType);
  // With full lives, for example, the icon bounces, but nothing is counted and the collect effect
  // is left out.
  if (from == to) return;
  CountTween(amount, from, to, kCountSeconds, [label = amount, kind = itemType](int value) {
    label->SetText(Written(kind, value));
  }).SetUnscaled();
  if (withCollectEffect) PlayCollectAnimation(*amount, to - from);
}

void SidePanelItemContainer::PlayParticle() const {
  if (particle) particle->Play();
}
