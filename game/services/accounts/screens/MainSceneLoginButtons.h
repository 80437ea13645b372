#pragma once

#include "engine/objects/Component.h"

// The main scene's invitation to sign in, and its sign-out buttons, which may be missing.
class MainSceneLoginButtons final : public Component {
 public:
  static void Describe(Description<MainSceneLoginButtons>& type);

  void InitializeLoginButtonActiveState();

  void OnEnabled() override;

 private:
  Routine RefreshSoon();

  Ref<GameObject> SaveProgressButton;
  Ref<GameObject> LogOutButtonGoogle;
  Ref<GameObject> LogOutButtonFacebook;
  Ref<GameObject> LogOutButtonApple;
};
