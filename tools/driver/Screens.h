#pragma once

#include <functional>
#include <string>
#include <vector>

#include "tools/driver/Game.h"

// The states of the game that `./test --pictures` draws and that tests inspect. Every popup is such a state, under its
// own name.
namespace Screens {

struct State {
  std::string name;
  // Brings a game that has not begun yet to this state.
  std::function<void(Game&)> reach;
};

bool Add(std::string name, std::function<void(Game&)> reach);
// Returns all states in the order of their names. Needs no running App.
std::vector<State> All();

// Brings the game to the state, and waits until nothing moves except endless loops.
void Show(Game& game, const State& state);
// Returns what is wrong with the screen in this state, one line for each problem: blemishes, texts that are still
// English in another language, and amounts without a thousands separator.
std::vector<std::string> Inspect(const State& state);

}  // namespace Screens

// Adds a state. Use it in tests/screens/:
//   SCREEN("LivesPopup/full", [](Game& game) { .. });
// Every popup has a state that only opens it. A state with the popup's name replaces that one.
#define SCREEN(name, ...) \
  [[maybe_unused]] static const bool REGISTER_VARIABLE(__COUNTER__) = Screens::Add(name, __VA_ARGS__)
