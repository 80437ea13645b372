#pragma once

#include <vector>

#include "engine/draw/Sprite.h"
#include "game/shell/widgets/Drawer.h"

class Image;

// The "Daily" button on the main screen, and the window that it opens, with everything that is there every day. The
// button shows the picture of the first thing that can be claimed there, and is hidden while the window is empty.
class DailyDrawer final : public Drawer {
 public:
  static void Describe(Description<DailyDrawer>& type);

  void OnCreated() override;
  void OnLateUpdate() override;

 private:
  std::vector<GameObject*> Buttons() const;

  Ref<GameObject> grid;
  Ref<Image> emblem;
  // The "!" on the "Daily" button. It is visible while something waits in the closed window.
  Ref<GameObject> mark;
  SpritePtr usualEmblem;
};
