/*
 * Makes `cultureName` available by name, and adds no other behaviour.
 */
#include "game/core/shelf/DeviceCultureChanger.h"

REGISTER(DeviceCultureChanger);

void DeviceCultureChanger::Describe(Description<DeviceCultureChanger>& type) {
  type.Field("cultureName", &DeviceCultureChanger::cultureName);
}
