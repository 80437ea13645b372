#pragma once

#include <vector>

#include "game/shell/widgets/Drawer.h"

class Rect;
class Text;

// A column of event buttons at the edge of the main screen. Three of them are visible. The others wait behind a button
// such as "+4", which shows how many there are. What flies to a hidden button lands at the "+4".
class ButtonRail final : public Drawer {
 public:
  static void Describe(Description<ButtonRail>& type);

  bool Hides(const GameObject& object) const override;

  void OnLateUpdate() override;

 protected:
  void Show(bool /*open*/) override { Arrange(); }

 private:
  struct Entry {
    bool operator==(const Entry&) const = default;

    Ref<GameObject> button;
    bool hasMark = false;
  };

  void CollectShown(std::vector<Entry>& found) const;
  // Returns how many buttons are visible while the rail is closed.
  size_t Places() const;
  void Arrange();
  void MarkFirst();
  void PlaceMore(Vec2 folded);
  void Put(GameObject& button, Vec2 place, bool isInSight) const;

  // The rail's buttons are the children of these objects, in this order. All holders have their origin in the middle of
  // the rail's first place.
  std::vector<Ref<GameObject>> holders;
  // The distance to the next column of the open rail. Negative if the columns go to the left.
  float across = 0;
  Ref<Rect> backing;
  Ref<Text> moreCount;
  Ref<GameObject> moreMark;

  std::vector<Entry> shown;
  std::vector<Entry> scratch;
  // The buttons that were placed before. They glide to a new place, and all others appear there at once.
  std::vector<Ref<GameObject>> placed;
};
