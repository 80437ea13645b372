#pragma once

#include "engine/objects/Component.h"

// A button that opens the profile editor. Players who are not signed in only see a message.
class ProfileBtnClickScript final : public Component {
 public:
  static constexpr char toastMessage[] = "Login To Edit Your Profile !";

  static void Describe(Description<ProfileBtnClickScript>& type);

  void OnClick();
};
