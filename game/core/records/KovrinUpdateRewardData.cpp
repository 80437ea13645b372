/*
 * Describes the version text as the single field "vlr".
 */
#include "game/core/records/KovrinUpdateRewardData.h"

#include "engine/objects/Description.h"

void KovrinUpdateRewardData::Describe(Description<KovrinUpdateRewardData>& type) {
  type.Field("vlr", &KovrinUpdateRewardData::VersionOfLastReward);
}
