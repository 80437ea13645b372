#pragma once

#include <vector>

#include "engine/draw/Sprite.h"
#include "game/shell/widgets/Drawer.h"

class Image;

// The "Daily" button and its window, with all that is there every day. The button wears the emblem of what can be
// claimed in it, and is there as soon as the window has something to show.
class DailyDrawer final : public Drawer {
 public:
  static void Describe(Description<DailyDrawer>& type);

  void OnCreated() override;
  void OnLateUpdate() override;

 private:
  std::vector<GameObject*> Buttons() const;

  Ref<GameObject> grid;
  Ref<Image> emblem;
  // The drawer's events switch the mark on, as does any mark in the window; it is seen while that is closed.
  Ref<GameObject> mark;
  SpritePtr usualEmblem;
};
