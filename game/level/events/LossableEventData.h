#pragma once

#include <memory>

#include "game/board/core/kinds/DropItemType.h"
#include "game/core/items/AllEvents.h"

struct Sprite;
template <class T>
class Description;

// What one level has earned for one event.
struct LossableEventData {
  static void Describe(Description<LossableEventData>& type);

  AllEvents eventName = AllEvents::none;
  // None if the event counts something else than pieces.
  DropItemType dropItemType = DropItemType::None;
  int amount = 0;
  std::shared_ptr<const Sprite> eventIcon;
};
