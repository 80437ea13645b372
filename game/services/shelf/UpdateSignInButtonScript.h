#pragma once

#include "engine/objects/Component.h"

class SignInButtonsManager;

// Makes a block of sign-in buttons offer only one provider: the one with which the player was signed in when this
// component started. The buttons change when the block is refreshed next.
class UpdateSignInButtonScript final : public Component {
 public:
  static void Describe(Description<UpdateSignInButtonScript>& type);

  void UpdateManagerToLastLoginType();
  void Set_ManagerToGoogle();
  void Set_ManagerToFaceBook();

  void OnStart() override;

  Ref<SignInButtonsManager> singInButtonManager;

 private:
  bool isLastLoggedInWithGamil = false;
  bool isLastLoggedInWithFacebook = false;
};
