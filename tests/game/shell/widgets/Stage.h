#pragma once

#include "engine/objects/Template.h"
#include "tests/driver/Play.h"

// Runs `body` in a scene with an empty canvas.
inline void OnStage(const std::function<void(Game&)>& body) {
  Play({.open = "PopupStage"}, [&](Game& game) {
    game.Step(10);
    body(game);
  });
}

// Creates an object on the canvas from the JSON text of a template.
inline GameObject& Put(std::string_view json) {
  return Template::Parse("widget", json)->Spawn(Scenes::Find("MainCanvas"));
}
