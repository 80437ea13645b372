#pragma once

#include "engine/objects/Callback.h"
#include "engine/time/TimeSpan.h"

class GameObject;
class Text;
enum class CloudResult;
struct DeedAnswer;

// The time that players must wait between two requests for lives, or between two invitations to the team. The local
// store has the time of the last one under `key`.
namespace RestTime {

// Converts the answer to a message into a result for the screen. If the player has asked for lives too soon, returns
// Cancelled: the countdown says that, so no toast is needed. Also stores the time of the last request under `key`,
// because it may have been sent from another device.
CloudResult ResultOf(const DeedAnswer& answer, const char* key);

// Returns how long the player must still wait. If the local store has no time for `key`, `recorded` is used. That is
// the time of the last request in the player's record, in ticks.
TimeSpan Left(const char* key, double minutes, int64_t recorded = 0);
// If time is left, shows the countdown `resting` instead of the button. After a second it calls `again`, which must
// call this function with the new time.
void Show(TimeSpan left, GameObject& button, GameObject& resting, Text& time, const Callback<>& again);

}  // namespace RestTime
