#pragma once

#include <functional>
#include <string>
#include <vector>

#include "tools/driver/Game.h"

// The states of the game that the picture sheets show and the tests inspect. Every popup is one under its own name.
namespace Screens {

struct State {
  std::string name;
  // Works a game that has not begun yet.
  std::function<void(Game&)> reach;
};

bool Add(std::string name, std::function<void(Game&)> reach);
// In name order. Needs no App.
std::vector<State> All();

// Reaches the state and waits until nothing but loops moves.
void Show(Game& game, const State& state);
// What is wrong with it as it stands, a line each: its blemishes, and what is still English in another language.
std::vector<std::string> Inspect(const State& state);

}  // namespace Screens

// In tests/screens/:  SCREEN("LivesPopup/full", [](Game& game) { .. });
// A state that has the name of a popup takes the place of simply opening it.
#define SCREEN(name, ...) \
  [[maybe_unused]] static const bool REGISTER_VARIABLE(__COUNTER__) = Screens::Add(name, __VA_ARGS__)
