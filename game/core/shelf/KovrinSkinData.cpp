/*
 * Converts the unlocked skins between int lists and saved texts. `unlockInfo` isn't described, so
 * it reaches the saved data only through serialize.
 */
#include "game/core/shelf/KovrinSkinData.h"

#include "game/core/records/JsonItems.h"

void KovrinSkinData::Describe(Description<KovrinSkinData>& type) {
  type.Field("ssi", &KovrinSkinData::selectionInfo).Field("suli", &KovrinSkinData::unlockInfoWithString);
}

void KovrinSkinData::serialize() { JsonItems::Write(unlockInfo, unlockInfoWithString); }
bool KovrinSkinData::parse() { return JsonItems::Read(unlockInfoWithString, unlockInfo); }
