/*
 * Chooses between the button for signing in and the sign-out button of the provider in use. The
 * choice is made two seconds after enabling, and also whenever MiniLoginPopup::UpdateToAllPlaces
 * asks for it.
 */
#include "game/services/accounts/screens/MainSceneLoginButtons.h"

#include "engine/objects/GameObject.h"
#include "engine/time/Routine.h"
#include "game/services/accounts/signin/MyLoginManager.h"

REGISTER(MainSceneLoginButtons);

void MainSceneLoginButtons::Describe(Description<MainSceneLoginButtons>& type) {
  using Self = MainSceneLoginButtons;
  type.Field("SaveProgressButton", &Self::SaveProgressButton)
      .Field("LogOutButtonGoogle", &Self::LogOutButtonGoogle)
      .Field("LogOutButtonFacebook", &Self::LogOutButtonFacebook)
      .Field("LogOutButtonApple", &Self::LogOutButtonApple);
}

void MainSceneLoginButtons::OnEnabled() { Run(RefreshSoon()); }

Routine MainSceneLoginButtons::RefreshSoon() {
  constexpr float kRefreshDelay = 2;
  // Until this wait is over, the buttons keep the state they had on enabling. Unscaled time lets
  // it end even if the game is paused.
  co_await UnscaledSeconds(kRefreshDelay);
  InitializeLoginButtonActiveState();
}

void MainSceneLoginButtons::InitializeLoginButtonActiveState() {
  // This button must be set, unlike the three below.
  SaveProgressButton->SetActive(MyLoginManager::HasToSignIn());
  if (LogOutButtonGoogle) LogOutButtonGoogle->SetActive(MyLoginManager::IsLoggedInWithGoolge());
  if (LogOutButtonFacebook) LogOutButtonFacebook->SetActive(MyLoginManager::IsLoggedInWithFacebook());
  if (LogOutButtonApple) LogOutButtonApple->SetActive(MyLoginManager::IsLoggedInWithApple());
}
