#pragma once

#include "engine/objects/Component.h"

// A button that opens the profile editor of a player who is signed in.
class ProfileBtnClickScript final : public Component {
 public:
  static constexpr char toastMessage[] = "Login To Edit Your Profile !";

  static void Describe(Description<ProfileBtnClickScript>& type);

  void OnClick();
};
