/*
 * Helpers that link the shell's data to the wallet and the engine: they pay items in, translate
 * booster types into rewards, scroll and fill parts of a screen, and turn textures into sprites.
 * They hold no state between calls. SnapTo and FillEffectImage return before their motion is over,
 * so the objects they move are used long after the call.
 */
#include "game/shell/helpers/GameExtensions.h"

#include "engine/motion/Tween.h"
#include "engine/run/Device.h"
#include "engine/time/Clock.h"
#include "engine/ui/Image.h"
#include "engine/ui/Rect.h"
#include "engine/ui/Scroll.h"
#include "game/core/items/BoosterKinds.h"
#include "game/core/items/RewardableItemEnum.h"
#include "game/core/wallet/DataStoreManager.h"
#include "game/shell/helpers/CustomExtensionMethods.h"

namespace {

constexpr float kConvertedPixelsPerUnit = 0.01f;

}  // namespace

void GameExtensions::AddInInventory(const ItemAmountPair& pair) {
  DataStoreManager::SetAmount(pair.itemType, pair.amount);
}

void GameExtensions::AddInInventory(std::span<const ItemAmountPair> pairs) {
  for (const ItemAmountPair& pair : pairs) AddInInventory(pair);
}

void GameExtensions::BeginTimedAnew(std::span<const ItemAmountPair> paid) {
  for (const ItemAmountPair& reward : paid) {
    if (!CustomExtensionMethods::IsUnlimited(reward)) continue;
    // With 30 minutes paid and 18 left, 12 are gone and go to AddInInventory. If 30 or more are
    // left, the result is zero or negative and the item is skipped.
    const int minutesGone = reward.amount - DataStoreManager::GetAmount(reward.itemType);
    if (minutesGone > 0) AddInInventory({reward.itemType, minutesGone});
  }
}

RewardableItemEnum GameExtensions::ConvertToRewardableItem(Match3BoosterType booster) {
  const BoosterKind* const kind = BoosterKinds::Of(booster);
  // A booster without an entry in BoosterKinds gives None, so callers must be ready for that.
  return kind ? kind->reward : RewardableItemEnum::None;
}

Tween GameExtensions::SnapTo(Scroll& scrollRect, float Value, float Speed) {
  Rect* const content = scrollRect.Content();
  if (!content) return {};
  return Tween::Value(content, content->AnchoredPosition().x, Value, Speed,
                      [content](float x) { content->SetAnchoredPosition({x, 0}); });
}

void GameExtensions::FillEffectImage(Image& image, float target, float time, Component& host, Callback<> action) {
  host.Run(I_FillEffect(&image, target, time, std::move(action)));
}

Routine GameExtensions::I_FillEffect(Ref<Image> image, float target, float targetTime, Callback<> action) {
  const float start = image ? image->Fill() : target;
  // The image is tested again after every frame, because it can be destroyed while the routine
  // waits. A `targetTime` of zero skips the loop, and the fill jumps at once.
  for (float elapsed = 0; image && elapsed < targetTime;) {
    image->SetFill(Lerp(start, target, Clamp01(elapsed)));
    elapsed += Clock::Delta();
    co_await NextFrame();
  }
  // From 0 to 1 with a `targetTime` of 0.5, the loop ends near 0.5 and this line makes the jump.
  if (image) image->SetFill(target);
  // Runs even if the image is gone, so a caller that waits for it isn't stuck.
  action();
}

bool GameHelpers::IsInternetConnected() { return Device::Current().IsOnline(); }

SpritePtr GameHelpers::ConvertTextureToSprite(std::shared_ptr<Texture> texture) {
  if (!texture) return nullptr;
  // A copy, so that the new pivot and scale don't change the sprite that Of returns.
  const auto sprite = std::make_shared<Sprite>(*Sprite::Of(std::move(texture)));
  sprite->pivot = {};
  sprite->pixelsPerUnit = kConvertedPixelsPerUnit;
  return sprite;
}
