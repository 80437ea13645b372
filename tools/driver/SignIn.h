#pragma once

#include <string>

class Game;

// Signs the player in. `person` is the row on the sign-in card, from 0. If the game uses a server, each number has its
// own account there.
namespace SignIn {

void FillInCard(Game& game, const std::string& name, const std::string& password);
// Opens the sign-in card from the start screen or the main scene, and fills it in. Doesn't wait until the player is
// signed in.
void Begin(Game& game, int person = 0);
// Signs in as Begin does, and waits through the game's restart until the player can use the main scene. Progress that
// was made without an account is added to the account. If another account already uses this device, the player gets a
// separate game.
void As(Game& game, int person = 0);
// Call this after a sign-in, a sync or a deletion of the account, which let the game restart by itself. Waits until it
// does.
void AwaitRestart(Game& game);

}  // namespace SignIn
