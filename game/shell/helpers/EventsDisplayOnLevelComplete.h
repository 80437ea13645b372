#pragma once

#include <vector>

#include "engine/draw/Sprite.h"
#include "engine/objects/Component.h"

class Group;
class Image;
class ScrollMaintainer;
class Text;

// Shows the event items that the player has won in a level, side by side.
class EventsDisplayOnLevelComplete final : public Component {
 public:
  struct Slot {
    static void Describe(Description<Slot>& type);

    Ref<GameObject> holder;
    Ref<Image> itemImage;
    Ref<Text> amountText;
  };

  static void Describe(Description<EventsDisplayOnLevelComplete>& type);

  // Fills one slot for each record, and hides the other slots. The records are types of the live events that have an
  // `eventIcon` and an `amount`.
  template <class Record>
  void SetAllCollectedReward(const std::vector<Record>& data) {
    std::vector<Won> won;
    for (const Record& record : data) won.push_back({record.eventIcon, record.amount});
    Show(won);
  }
  void TurnOnOffByFade(bool State);

 private:
  struct Won {
    SpritePtr icon;
    int amount;
  };

  void Show(const std::vector<Won>& won);

  Ref<::Group> Group;
  std::vector<Slot> itemInsideBoard;
  Ref<ScrollMaintainer> scrollMaintainer;
};
