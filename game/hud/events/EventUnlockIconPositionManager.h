#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/objects/Component.h"

// Base of the timers on the event buttons at the side of the main screen. It tells whether the button's event runs.
class SideEventTimer : public Component {
 public:
  virtual bool IsEventActiveAndUnlocked() const = 0;
};

// Sorts a column of event buttons: those whose event runs come first.
class EventUnlockIconPositionManager final : public Component {
 public:
  static inline Ref<EventUnlockIconPositionManager> instance;

  static void Describe(Description<EventUnlockIconPositionManager>& type);

  // Moves a button to the end of the column if its event isn't running. Those buttons keep their order, but the lava
  // quest's button ("frozen quest" in names) comes last.
  void SortEventBasedOnUnlock();

  void OnCreated() override { instance = this; }

  Ref<GameObject> column;
  // The lava quest's button has two timers. This is the one that knows whether the quest runs, and it sets this field
  // itself.
  Ref<SideEventTimer> frozenQuestEventTimerHolder;

 private:
  void ListButtons();

  std::vector<Ref<SideEventTimer>> buttons;
};

struct MansionCommunityNewsData {
  static void Describe(Description<MansionCommunityNewsData>& type);

  int Id = 0;
  int NewspaperId = 0;
  std::string Url;
  int64_t ExpireDate = 0;
  std::string Title;
  std::string Text;
  std::string SpriteName;
};
