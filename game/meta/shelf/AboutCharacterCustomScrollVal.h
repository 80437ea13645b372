#pragma once

#include <string>
#include <vector>

#include "engine/objects/Component.h"

class Rect;

// Gives each character's record the length that its text needs. Fields: TargetRectTransform, AllCharacterScrollInfo,
// DefaultValue. Operation: SetScrollValueForAboutInfo.
class AboutCharacterCustomScrollVal final : public Component {
 public:
  struct CharAndData {
    static void Describe(Description<CharAndData>& type);

    std::string CharacterName;
    float ScrollValue = 0;
  };

  static void Describe(Description<AboutCharacterCustomScrollVal>& type);

  // Sets the target's lower margin.
  void SetScrollValueForAboutInfo(std::string_view characterName);

 private:
  Ref<Rect> TargetRectTransform;
  std::vector<CharAndData> AllCharacterScrollInfo;
  float DefaultValue = -500;
};
