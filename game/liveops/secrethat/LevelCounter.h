#pragma once

#include "engine/objects/Component.h"

class Text;
class ThemeChanger;

// A rung of the secret hat's ladder: red while it is played, green once it is passed, blue where no bunny hides.
class LevelCounter final : public Component {
 public:
  static void Describe(Description<LevelCounter>& type);

  void SetCounter(int n);

 private:
  Ref<Text> LevelCountText;
  Ref<::ThemeChanger> ThemeChanger;
};
