/*
 * Forwards to the RewardInfoPopUp on the same object, and adds only the text lookup and the count
 * of plus signs.
 */
#include "game/liveops/passes/screens/SeasonPassInfoPopUp.h"

#include "engine/objects/Description.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Rect.h"
#include "engine/ui/Terms.h"
#include "game/hud/rewards/bubble/RewardInfoPopUp.h"

REGISTER(SeasonPassInfoPopUp);

void SeasonPassInfoPopUp::OnShowPopUpInformation(std::string_view term, const GameObject& target) {
  Bubble().OnShowPopUpInformation(Terms::Get(term), &target, InfoPopUpLayoutType::HORIZONTAL);
}

void SeasonPassInfoPopUp::OnShowPopUpInformation(std::span<const ItemAmountPair> items, const GameObject& target) {
  Bubble().OnShowPopUpInformation(items, &target, InfoPopUpLayoutType::HORIZONTAL);
}

void SeasonPassInfoPopUp::HidePopUp() { Bubble().HidePopUp(); }

int SeasonPassInfoPopUp::GetPlusSignCount(int items) const {
  const int row = Bubble().ItemsInRow();
  // A full row has one sign fewer than items, and so has the rest. In rows of 3, 5 items give 1 *
  // 2 + 1 = 3. std::max stops an empty rest from counting as -1: 6 items give 4, not 3.
  return items / row * (row - 1) + std::max(items % row - 1, 0);
}

Vec2 SeasonPassInfoPopUp::GetTotalWidthAndHeight() const { return Bubble().Area().Size(); }

RewardInfoPopUp& SeasonPassInfoPopUp::Bubble() const { return *Object().Get<RewardInfoPopUp>(); }
