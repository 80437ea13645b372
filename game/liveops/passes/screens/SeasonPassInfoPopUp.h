#pragma once

#include <span>
#include <string_view>

#include "engine/math/Vec.h"
#include "engine/objects/Component.h"
#include "game/shell/helpers/ItemAmountPair.h"

class RewardInfoPopUp;

// The panel's speech bubble: a sentence, or what a gift box holds. It stands beside the RewardInfoPopUp that draws it.
class SeasonPassInfoPopUp final : public Component {
 public:
  void OnShowPopUpInformation(std::string_view term, const GameObject& target);
  void OnShowPopUpInformation(std::span<const ItemAmountPair> items, const GameObject& target);
  void HidePopUp();
  // Between so many items; none stands at the end of a row.
  int GetPlusSignCount(int items) const;
  // Of the area whose middle it opens towards.
  Vec2 GetTotalWidthAndHeight() const;

 private:
  RewardInfoPopUp& Bubble() const;
};
