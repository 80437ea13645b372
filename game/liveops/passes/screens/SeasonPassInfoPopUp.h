#pragma once

#include <span>
#include <string_view>

#include "engine/math/Vec.h"
#include "engine/objects/Component.h"
#include "game/shell/helpers/ItemAmountPair.h"

class RewardInfoPopUp;

// The speech bubble in the passes' panel. Shows a sentence, or the items in a gift box. RewardInfoPopUp on the same
// object draws it.
class SeasonPassInfoPopUp final : public Component {
 public:
  void OnShowPopUpInformation(std::string_view term, const GameObject& target);
  void OnShowPopUpInformation(std::span<const ItemAmountPair> items, const GameObject& target);
  void HidePopUp();
  // Returns how many plus signs are between this many items. There is none after the last item of a row: 4 items in
  // rows of 3 have 2 plus signs.
  int GetPlusSignCount(int items) const;
  // Returns the size of the area in which the bubble appears. The bubble opens towards the middle of that area.
  Vec2 GetTotalWidthAndHeight() const;

 private:
  RewardInfoPopUp& Bubble() const;
};
