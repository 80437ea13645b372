/*
 * Copies the won items into a fixed row of slots, hides the slots left over and then updates the
 * scroll area. SetAllCollectedReward first reduces the records of any event to an icon and an
 * amount, so Show needs no knowledge of the event.
 */
#include "game/shell/helpers/EventsDisplayOnLevelComplete.h"

#include "engine/motion/Tween.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Strings.h"
#include "engine/ui/Group.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/shell/widgets/ScrollMaintainer.h"

REGISTER(EventsDisplayOnLevelComplete);

void EventsDisplayOnLevelComplete::Slot::Describe(Description<Slot>& type) {
  type.Field("holder", &EventsDisplayOnLevelComplete::Slot::holder)
      .Field("itemImage", &EventsDisplayOnLevelComplete::Slot::itemImage)
      .Field("amountText", &EventsDisplayOnLevelComplete::Slot::amountText);
}

void EventsDisplayOnLevelComplete::Describe(Description<EventsDisplayOnLevelComplete>& type) {
  type.Field("Group", &EventsDisplayOnLevelComplete::Group)
      .Field("itemInsideBoard", &EventsDisplayOnLevelComplete::itemInsideBoard)
      .Field("scrollMaintainer", &EventsDisplayOnLevelComplete::scrollMaintainer)
      .Call("TurnOnOffByFade", &EventsDisplayOnLevelComplete::TurnOnOffByFade);
}

void EventsDisplayOnLevelComplete::TurnOnOffByFade(bool State) { Tween::Fade(Group, State ? 1 : 0, 1); }

void EventsDisplayOnLevelComplete::Show(const std::vector<Won>& won) {
  // The slots set the limit, not the wins: with 3 slots, 1 win hides two slots, and 5 wins fill
  // just the first three.
  for (size_t i = 0; i < itemInsideBoard.size(); ++i) {
    const Slot& slot = itemInsideBoard[i];
    slot.holder->SetActive(i < won.size());
    // Past the end of `won` there is nothing to read. A hidden slot keeps its old icon and text.
    if (i >= won.size()) continue;
    slot.itemImage->SetSprite(won[i].icon);
    slot.amountText->SetText(Concat("+", won[i].amount));
  }
  // Comes last because the loop changes which slots are visible.
  if (scrollMaintainer) scrollMaintainer->UpdateScroll();
}
