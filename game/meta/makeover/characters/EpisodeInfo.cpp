/*
 * Ties a component to one guest: finds the episode's controller and derives the guest and the
 * storage key from it.
 */
#include "game/meta/makeover/characters/EpisodeInfo.h"

#include "engine/json/Format.h"
#include "engine/objects/GameObject.h"
#include "game/meta/makeover/characters/SpinesViewHandler.h"
#include "game/meta/makeover/episodes/MakeoverEpisodeController.h"

void EpisodeInfo::Describe(Description<EpisodeInfo>& type) {
  type.Field("SpineId", &EpisodeInfo::SpineId)
      .Field("controller", &EpisodeInfo::controller)
      .AfterChange(&EpisodeInfo::FindController);
}

void EpisodeInfo::FindController() {
  // A controller set in the template takes precedence over the search.
  if (!controller) controller = Object().GetAbove<MakeoverEpisodeController>();
}

std::string EpisodeInfo::path() const { return Concat(EpisodePrefix, "{0}", SpinePrefix, SpineId); }

// Episode 3 and `SpineId` 2 give "Episode_3_Spine_2", plus whatever an override of `path` adds.
// Without a controller the number is 0.
std::string EpisodeInfo::SaveKey() const { return Format(path(), controller ? controller->EpisodeID : 0); }

SpineTextureChange* EpisodeInfo::Character() const {
  return controller ? controller->spinesViewHandler->GetTargetSpine(SpineId) : nullptr;
}
