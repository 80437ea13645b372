#pragma once

#include <vector>

#include "engine/objects/Component.h"
#include "engine/time/Routine.h"

class Group;
class Rect;
class Text;

// A column of buttons at the edge of the main screen. Five are in sight: first those with something to claim, then
// those that end first. The rest wait behind a "+4", which slides them out for a while. They go on running there, and
// what flies to them arrives at the "+4".
class ButtonRail final : public Component {
 public:
  static void Describe(Description<ButtonRail>& type);

  // Whether the object is part of a button that waits behind the "+4".
  bool Hides(const GameObject& object) const;
  GameObject& MoreButton() const { return *more; }
  void ToggleRest();

  void OnLateUpdate() override;

 private:
  struct Entry {
    bool operator==(const Entry&) const = default;

    Ref<GameObject> button;
    bool hasMark = false;
  };

  void CollectShown(std::vector<Entry>& found) const;
  void Arrange();
  void Put(GameObject& button, Vec2 place, bool isInSight) const;
  void ShowBehind(size_t count) const;
  Routine FoldLater();

  // The buttons are their children. They share the rail's origin: the middle of the first place.
  std::vector<Ref<GameObject>> holders;
  // To the next column; its sign is the side.
  float across = 0;
  Ref<Rect> backing;
  Ref<GameObject> more;
  Ref<Text> moreCount;
  Ref<GameObject> moreMark;

  // In the order of the holders, and of the places.
  std::vector<Entry> shown;
  std::vector<Entry> ranked;
  std::vector<Entry> scratch;
  // The buttons that had a place before, and so glide to their new one.
  std::vector<Ref<GameObject>> placed;
  bool isUnfolded = false;
  Running folding;
};
