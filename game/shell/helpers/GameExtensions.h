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

// Into the wallet, which ignores the kinds that it does not hold.
void AddInInventory(const ItemAmountPair& pair);
void AddInInventory(std::span<const ItemAmountPair> pairs);
RewardableItemEnum ConvertToRewardableItem(Match3BoosterType booster);

template <class List>
void Shuffle(List& list) {
  Random::Shuffle(list);
}

// Moves the content to that x within `Speed` seconds, and holds its y at 0.
Tween SnapTo(Scroll& scrollRect, float Value, float Speed);
// The fill takes one second to reach the target, whatever the time; when the time is over it is there in any case.
void FillEffectImage(Image& image, float target, float time, Component& host, Callback<> action = {});
Routine I_FillEffect(Ref<Image> image, float target, float targetTime, Callback<> action = {});

}  // namespace GameExtensions

namespace GameHelpers {

// The device reports some network; whether the internet answers is not asked.
bool IsInternetConnected();
// The whole texture, with the pivot at its lower left.
std::shared_ptr<const Sprite> ConvertTextureToSprite(std::shared_ptr<Texture> texture);

}  // namespace GameHelpers
