/*
 * Adds the fps component and turns on the black bars over an open popup, so that one picture shows
 * both.
 */
#include "engine/inject/Container.h"
#include "engine/objects/GameObject.h"
#include "game/core/shelf/fps.h"
#include "game/startup/screen/SafeAreaManager.h"
#include "tools/driver/Screens.h"

SCREEN("Guards/bars-and-rate", [](Game& game) {
  game.Open("OutOfMemoryPopup");
  GameObject::Create("fps").Add<fps>();
  Container::Process().Get<SafeAreaManager>()->EnableBlackBars();
});
