#pragma once

#include "engine/objects/Component.h"
#include "game/core/items/AllEvents.h"

// Registers a button of the main screen with the components above it. They then show its mark, find its timer by the
// event's name, and let a level's earnings fly to it.
class ListedButton final : public Component {
 public:
  static void Describe(Description<ListedButton>& type);

  void OnCreated() override;

 private:
  AllEvents event = AllEvents::none;
  Ref<GameObject> mark;
};
