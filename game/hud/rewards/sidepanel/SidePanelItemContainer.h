#pragma once

#include <span>

#include "engine/math/Vec.h"
#include "engine/objects/Ref.h"
#include "game/shell/helpers/ItemAmountPair.h"

class Particles;
class Rect;
class Text;

// One counter of the side panel. A timed booster shares the widgets of its plain twin, and is listed after it.
struct SidePanelItemContainer {
  static void Describe(Description<SidePanelItemContainer>& type);

  // ShowBefore shows what the player had before a grant that is in the wallet already.
  void ShowBefore(std::span<const ItemAmountPair> pairs) const;
  void ShowBefore(const ItemAmountPair& pair, bool isDoubled) const;
  // The icon bumps and the number runs over the pair's amount.
  void AddBoosterValuesWithAnimation(const ItemAmountPair& pair, bool withCollectEffect) const;
  void PlayParticle() const;

  RewardableItemEnum itemType{};
  Ref<Rect> panelItem;
  Ref<Particles> particle;
  Ref<Text> amount;
};
