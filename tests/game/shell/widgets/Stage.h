#pragma once

#include "engine/objects/Template.h"
#include "tests/driver/Play.h"

// Plays in a scene that has a canvas and nothing on it.
inline void OnStage(const std::function<void(Game&)>& body) {
  Play({.open = "PopupStage"}, [&](Game& game) {
    game.Step(10);
    body(game);
  });
}

// Puts a template's text on the stage.
inline GameObject& Put(std::string_view json) {
  return Template::Parse("widget", json)->Spawn(Scenes::Find("MainCanvas"));
}
