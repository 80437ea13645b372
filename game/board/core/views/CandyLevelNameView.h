#pragma once

#include <string>

#include "engine/objects/Component.h"

class Text;

// The level's number beside the board.
class CandyLevelNameView final : public Component {
 public:
  static void Describe(Description<CandyLevelNameView>& type);

  void Set(const std::string& text);
  // The extra level has a name in place of a number.
  void ShowTipLevel();

 private:
  Ref<GameObject> levelWord;
  Ref<Text> levelNumberText;
};
