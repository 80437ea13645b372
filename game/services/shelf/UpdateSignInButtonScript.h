#pragma once

#include "engine/objects/Component.h"

class SignInButtonsManager;

// Narrows a block's offer to the provider that the player had when this started, from the block's next refresh on.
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
