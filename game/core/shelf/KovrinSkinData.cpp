#include "game/core/shelf/KovrinSkinData.h"

#include "game/core/records/Twins.h"

void KovrinSkinData::Describe(Description<KovrinSkinData>& type) {
  type.Field("ssi", &KovrinSkinData::selectionInfo).Field("suli", &KovrinSkinData::unlockInfoWithString);
}

void KovrinSkinData::serialize() { Twins::Write(unlockInfo, unlockInfoWithString); }
bool KovrinSkinData::parse() { return Twins::Read(unlockInfoWithString, unlockInfo); }
