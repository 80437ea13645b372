#pragma once

#include <string>
#include <vector>

#include "engine/objects/Component.h"

class Rect;

// Adapts the height of a scrolled area to the length of the text about a character.
class AboutCharacterCustomScrollVal final : public Component {
 public:
  struct CharAndData {
    static void Describe(Description<CharAndData>& type);

    std::string CharacterName;
    float ScrollValue = 0;
  };

  static void Describe(Description<AboutCharacterCustomScrollVal>& type);

  // Sets the target's lower margin to the character's `ScrollValue`, or to `DefaultValue` if the list has no such
  // character.
  void SetScrollValueForAboutInfo(std::string_view characterName);

 private:
  Ref<Rect> TargetRectTransform;
  std::vector<CharAndData> AllCharacterScrollInfo;
  float DefaultValue = -500;
};
