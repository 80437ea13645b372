#pragma once

#include <optional>
#include <string_view>

#include "engine/math/Box.h"

class GameObject;
class SpinesViewHandler;

// What cutscenes and dialogues need of the make-over that is on the screen. All of it is harmless without one.
namespace MakeoverStage {

// Whose story is told: that of the running cutscene, else of the episode that is shown.
int Episode();
// Whose guest speaks: that of the running cutscene, else of the active area. An episode's last scene that was cut off
// plays when the next area is active already.
int AreaOfGuest();
// None while no episode is shown.
SpinesViewHandler* View();
bool IsGuestShown();
// The guest at rest, and no choices.
void Reset();
// Until the next Reset, which brings him in again; between two scenes he would only flash up.
void SendGuestOut();

// A copy of the guest among widgets, dressed as he is now. However tall he is, his eyes are at the holder's origin.
GameObject* CopyGuest(GameObject& holder, bool looksLeft);
// Shows the parent of `eyes`, a mansion/guest-as-chosen, unless that episode's guest is not known in the player's look:
// with such a copy if he is on the stage, else with his GuestPicture.
void ShowGuestAsChosen(GameObject& eyes, int episode);
// The copy, or without one the guest himself, has a mood's face while he speaks, with a gesture, or listens.
void LetGuestSpeak(GameObject* copy, std::string_view mood);
void LetGuestListen(GameObject* copy, std::string_view mood);
// After a dialogue his face is his own again.
void LetGuestRest();
// Of the guest on his stage only what is above this part of the screen is seen. Without one he is whole.
void KeepGuestBehind(std::optional<Box> part);

}  // namespace MakeoverStage
