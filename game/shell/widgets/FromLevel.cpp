/*
 * Compares the stored level with the threshold once, at the start; a player exactly at `level`
 * keeps the object.
 */
#include "game/shell/widgets/FromLevel.h"

#include "engine/objects/GameObject.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/MyDB.h"

REGISTER(FromLevel);

void FromLevel::Describe(Description<FromLevel>& type) { type.Field("level", &FromLevel::level); }

void FromLevel::OnStart() {
  if (MyDB::GetIntData(DBKeys::Level) < level) Object().SetActive(false);
}
