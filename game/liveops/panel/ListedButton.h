#pragma once

#include "engine/objects/Component.h"
#include "game/core/items/AllEvents.h"

// Enters a button of the main screen in the lists above it: its mark, its timer if it has one, and itself as the
// place to which a level's earnings fly.
class ListedButton final : public Component {
 public:
  static void Describe(Description<ListedButton>& type);

  void OnCreated() override;

 private:
  AllEvents event = AllEvents::none;
  Ref<GameObject> mark;
};
