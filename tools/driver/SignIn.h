#pragma once

#include <string>

class Game;

// The driver's way to an account. `person` is a row of the sign-in card; with a server, each number is an account
// there.
namespace SignIn {

void FillInCard(Game& game, const std::string& name, const std::string& password);
// From the start screen or the main scene; returns when the card has been answered.
void Begin(Game& game, int person = 0);
// The same, and on through the restart until the main scene is free. What a guest has played
// goes into the account; the next player on this device begins a game of his own.
void As(Game& game, int person = 0);
// After a sign-in, a sync or a deletion has asked for one: until the start screen is back.
void AwaitRestart(Game& game);

}  // namespace SignIn
