/*
 * Goes to MyDB on each call and keeps no copy here, so the getter and the setter share one stored
 * count.
 */
#include "game/core/globals/GlobalVariable.h"

#include "game/core/store/MyDB.h"

int GlobalVariable::InterStialAdCount() { return MyDB::GetIntData(DBKeys::InterStialAdCount); }
void GlobalVariable::SetInterStialAdCount(int count) { MyDB::SETDATA(DBKeys::InterStialAdCount, count); }

int GlobalVariable::BotScoreIncreaseBaseTimer() {
  // Integer division drops a half: 20 and 35 give 27.
  return (MyDB::GetIntData("MinPlayTimeKey") + MyDB::GetIntData("MaxPlayTimeKey")) / 2;
}
