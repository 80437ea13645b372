#pragma once

#include <string>

#include "engine/objects/Component.h"

class Text;

// The level's number beside the board.
class CandyLevelNameView final : public Component {
 public:
  static void Describe(Description<CandyLevelNameView>& type);

  void Set(const std::string& text);
  // Shows the name of the extra level ("Tea Time") instead of a number.
  void ShowTipLevel();

 private:
  Ref<GameObject> levelWord;
  Ref<Text> levelNumberText;
};
