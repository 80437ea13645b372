#pragma once

#include <memory>
#include <span>

#include "engine/time/Random.h"
#include "engine/time/Routine.h"
#include "game/shell/helpers/ItemAmountPair.h"

class Component;
class Image;
class Scroll;
class Texture;
class Tween;
enum class Match3BoosterType;
struct Sprite;

namespace GameExtensions {

// These two add items to the wallet. It ignores items that it doesn't hold, such as lives.
void AddInInventory(const ItemAmountPair& pair);
void AddInInventory(std::span<const ItemAmountPair> pairs);
// Unlimited lives and boosters run from the moment when they are paid. Call this at the moment when the player learns
// of them or collects them. If less time is left than was paid, adds the difference.
void BeginTimedAnew(std::span<const ItemAmountPair> paid);
RewardableItemEnum ConvertToRewardableItem(Match3BoosterType booster);

template <class List>
void Shuffle(List& list) {
  Random::Shuffle(list);
}

// Scrolls the content to the x position `Value` within `Speed` seconds, and sets its y position to 0.
Tween SnapTo(Scroll& scrollRect, float Value, float Speed);
// Changes how much of the image is filled. This takes one second, whatever `time` is. After `time` seconds the fill
// jumps to `target` if necessary, and `action` is called.
void FillEffectImage(Image& image, float target, float time, Component& host, Callback<> action = {});
Routine I_FillEffect(Ref<Image> image, float target, float targetTime, Callback<> action = {});

}  // namespace GameExtensions

namespace GameHelpers {

// Whether the device has a network. Doesn't check whether the internet can be reached.
bool IsInternetConnected();
// Returns a sprite of the whole texture, with the pivot in its lower left corner.
std::shared_ptr<const Sprite> ConvertTextureToSprite(std::shared_ptr<Texture> texture);

}  // namespace GameHelpers
