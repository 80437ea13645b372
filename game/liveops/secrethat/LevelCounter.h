#pragma once

#include "engine/objects/Component.h"

class Text;
class ThemeChanger;

// One rung of the secret hat's ladder. It is red while the player is on it and green afterwards. Of the rungs that are
// still ahead, those without a bunny are blue.
class LevelCounter final : public Component {
 public:
  static void Describe(Description<LevelCounter>& type);

  void SetCounter(int n);

 private:
  Ref<Text> LevelCountText;
  Ref<::ThemeChanger> ThemeChanger;
};
