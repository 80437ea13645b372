#pragma once

#include <vector>

#include "game/shell/widgets/Drawer.h"

class Rect;
class Text;

// A column of emblems at the edge of the main screen, in the order of its holders' children. Three are in sight. The
// rest wait behind a "+4", go on running there, and what flies to them arrives at the "+4".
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
  // How many stand there while it is folded.
  size_t Places() const;
  void Arrange();
  void MarkFirst();
  void PlaceMore(Vec2 folded);
  void Put(GameObject& button, Vec2 place, bool isInSight) const;

  // The buttons are their children. They share the rail's origin: the middle of the first place.
  std::vector<Ref<GameObject>> holders;
  // To the next column; its sign is the side.
  float across = 0;
  Ref<Rect> backing;
  Ref<Text> moreCount;
  Ref<GameObject> moreMark;

  std::vector<Entry> shown;
  std::vector<Entry> scratch;
  // The buttons that had a place before, and so glide to their new one.
  std::vector<Ref<GameObject>> placed;
};
