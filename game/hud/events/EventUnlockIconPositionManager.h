#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/objects/Component.h"

// The timer on a live event's button at the side of the main screen.
class SideEventButton : public Component {
 public:
  virtual bool IsEventActiveAndUnlocked() const = 0;
};

// Keeps the buttons of the events that run at the top of their column.
class EventUnlockIconPositionManager final : public Component {
 public:
  static inline Ref<EventUnlockIconPositionManager> instance;

  static void Describe(Description<EventUnlockIconPositionManager>& type);

  // Moves the events that run to the top; the others go to the end in their first order, the frozen quest's last.
  void SortEventBasedOnUnlock();

  void OnCreated() override { instance = this; }

  Ref<GameObject> column;
  // That button's own to set: it has a timer besides, which does not know when the quest runs.
  Ref<SideEventButton> frozenQuestEventTimerHolder;

 private:
  void ListButtons();

  std::vector<Ref<SideEventButton>> buttons;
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
