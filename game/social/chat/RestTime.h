#pragma once

#include "engine/objects/Callback.h"
#include "engine/time/TimeSpan.h"

class GameObject;
class Text;
enum class CloudResult;
struct DeedAnswer;

// The wait between two requests. The key-value store holds the moment of the last one under `key`.
namespace RestTime {

// What a post's answer is for the bar that has sent it. He may have asked on another device, or right before the game
// ended: then `key` takes the moment at which he did, and the result is Cancelled, as the countdown tells him the rest.
CloudResult ResultOf(const DeedAnswer& answer, const char* key);

// Where this device knows no moment, the one on his record counts, in ticks.
TimeSpan Left(const char* key, double minutes, int64_t recorded = 0);
// While time is left, it stands in the button's place and `again` is called each second.
void Show(TimeSpan left, GameObject& button, GameObject& resting, Text& time, const Callback<>& again);

}  // namespace RestTime
