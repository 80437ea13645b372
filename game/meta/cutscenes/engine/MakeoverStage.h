#pragma once

#include <optional>
#include <string_view>

#include "engine/math/Box.h"

class GameObject;
class SpinesViewHandler;

// What cutscenes and dialogues need to know and change about the episode on the screen: its guest and the choice panel.
// If no episode is shown, the functions do nothing.
namespace MakeoverStage {

// Returns the episode of the running cutscene, or else the one on the screen. The texts of a dialogue are looked up
// under this number.
int Episode();
// Returns the area whose guest speaks: that of the running cutscene, or else the active area. The two differ if an
// episode's last cutscene was interrupted, because the next area is active by then.
int AreaOfGuest();
// Returns the component that places the guest. Null while no episode is shown.
SpinesViewHandler* View();
bool IsGuestShown();
// Puts the guest back to the usual place in the room, and closes the choice panel.
void Reset();
// Hides the guest until the next Reset. Call this between two cutscenes. Otherwise the guest would be seen in the room
// for a moment.
void SendGuestOut();

// Adds a copy of the guest to a widget, in the same clothes. The copy's eyes are at the origin of `holder`, however
// tall the guest is. Returns null if no episode is shown.
GameObject* CopyGuest(GameObject& holder, bool looksLeft);
// Shows an episode's guest in a widget that is made from the template mansion/guest-as-chosen. `eyes` is the template's
// object of that name. The widget shows a copy of the guest on the stage, or else the stored GuestPicture. If there is
// neither, it is hidden.
void ShowGuestAsChosen(GameObject& eyes, int episode);
// These two show the guest speaking or listening, with the face of a mood such as "worried". They change the guest on
// the stage, or `copy` if it isn't null.
void LetGuestSpeak(GameObject* copy, std::string_view mood);
void LetGuestListen(GameObject* copy, std::string_view mood);
// Shows the guest's usual face again. Call this after a dialogue.
void LetGuestRest();
// Cuts off the guest on the stage, so that only what is above the box `part` of the screen can be seen. Without a box
// the whole guest is shown.
void KeepGuestBehind(std::optional<Box> part);

}  // namespace MakeoverStage
