#pragma once

class Game;

// The driver's way to an account. `person` is a row of the sign-in card.
namespace SignIn {

// From the start screen or the main scene; returns when the card has been answered.
void Begin(Game& game, int person = 0);
// The same, and on through the restart until the main scene is free.
void As(Game& game, int person = 0);
// After a sign-in, a sync or a deletion has asked for one: until the start screen is back.
void AwaitRestart(Game& game);

}  // namespace SignIn
