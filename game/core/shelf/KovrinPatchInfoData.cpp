/*
 * Gives the fields of the patch record the short keys that stand for them in saved data.
 */
#include "game/core/shelf/KovrinPatchInfoData.h"

#include "engine/objects/Description.h"

void KovrinPatchInfoData::Describe(Description<KovrinPatchInfoData>& type) {
  type.Field("av", &KovrinPatchInfoData::AppVersion)
      .Field("dv", &KovrinPatchInfoData::DataVersion)
      .Field("pt", &KovrinPatchInfoData::PatchTime);
}
