#pragma once

#include "engine/objects/Component.h"

class Text;

struct ContactInfo {
  std::string Name;
  std::string Gender;
  std::string id;
};

// An example of the smallest cell that a list can have. The game's own lists don't use it.
class Demo_LBUserDetailsCell final : public Component {
 public:
  static void Describe(Description<Demo_LBUserDetailsCell>& type);

  void ConfigureCell(const ContactInfo& contact, int cellIndex);

  int _cellIndex = 0;

 private:
  Ref<Text> nameLabel;
  Ref<Text> genderLabel;
  Ref<Text> idLabel;
};
