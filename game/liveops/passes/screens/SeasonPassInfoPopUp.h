#pragma once

#include <span>
#include <string_view>

#include "engine/objects/Component.h"
#include "game/shell/helpers/ItemAmountPair.h"

class RewardInfoPopUp;

// The panel's speech bubble: a sentence, or what a gift box holds. It stands beside the RewardInfoPopUp that draws it.
class SeasonPassInfoPopUp final : public Component {
 public:
  void OnShowPopUpInformation(std::string_view term, const GameObject& target);
  void OnShowPopUpInformation(std::span<const ItemAmountPair> items, const GameObject& target);
  void HidePopUp();

 private:
  RewardInfoPopUp& Bubble() const;
};
