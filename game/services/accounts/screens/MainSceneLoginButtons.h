#pragma once

#include "engine/objects/Component.h"

// Shows the main screen's button for signing in, or its sign-out buttons. Each sign-out button may be null.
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
