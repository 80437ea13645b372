#pragma once

#include <string>

#include "engine/objects/Component.h"

class Text;

// The level's number beside the board.
class CandyLevelNameView final : public Component {
 public:
  static void Describe(Description<CandyLevelNameView>& type);

  void Set(const std::string& text);

 private:
  Ref<Text> levelNumberText;
};
