/*
 * Checks a list of keys and hands the good ones to a callback in order of time.
 */
#include "engine/time/Keyframes.h"

void ReadKeyframes(const Json::Node& list, Reading& reading, Ease usual,
                   const std::function<void(float, const Json::Node&, Ease)>& each) {
  if (!reading.Expect(list.IsList() && list.Size() > 0, list, "a list of keys, each [time, value]")) return;
  float earliest = 0;
  for (const Json::Node& key : list) {
    const bool isKey = key.IsList() && (key.Size() == 2 || key.Size() == 3) && key[0].IsNumber();
    if (!reading.Expect(isKey, key, "[time, value] or [time, value, \"ease\"]")) continue;
    // Equal times pass, so a value can jump at one moment. A refused key leaves `earliest` as it
    // was.
    if (!reading.Expect(key[0].Float() >= earliest, key, "times from 0 on, in rising order")) continue;
    earliest = key[0].Float();
    Ease ease = usual;
    ReadValue(ease, key[2], reading);
    each(earliest, key[1], ease);
  }
}
