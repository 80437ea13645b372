#pragma once

#include <span>

#include "engine/math/Vec.h"
#include "engine/objects/Ref.h"
#include "game/shell/helpers/ItemAmountPair.h"

class Particles;
class Rect;
class Text;

// One counter of the side panel. A booster and its unlimited form, which lasts for some minutes, share the same icon
// and label, but each has an entry. In the panel's list, the unlimited one must come later, because the last entry
// decides what the label shows.
struct SidePanelItemContainer {
  static void Describe(Description<SidePanelItemContainer>& type);

  // These two show the amount that the player had before a grant. Call them after granting.
  void ShowAmountBeforeGrant(std::span<const ItemAmountPair> pairs) const;
  void ShowAmountBeforeGrant(const ItemAmountPair& pair, bool isDoubled) const;
  // Makes the icon bounce, and counts from the old amount to the new one.
  void AddBoosterValuesWithAnimation(const ItemAmountPair& pair, bool withCollectEffect) const;
  void PlayParticle() const;

  RewardableItemEnum itemType{};
  Ref<Rect> panelItem;
  Ref<Particles> particle;
  Ref<Text> amount;
};
