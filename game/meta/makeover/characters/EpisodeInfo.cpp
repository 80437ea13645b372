#include "game/meta/makeover/characters/EpisodeInfo.h"

#include "engine/json/Format.h"
#include "engine/objects/GameObject.h"
#include "game/meta/makeover/characters/SpineTextureChange.h"

void EpisodeInfo::Describe(Description<EpisodeInfo>& type) { type.Field("SpineId", &EpisodeInfo::SpineId); }

std::string EpisodeInfo::path() const { return Concat(EpisodePrefix, "{0}", SpinePrefix, SpineId); }

std::string EpisodeInfo::SaveKey() const { return Format(path(), 0); }

SpineTextureChange* EpisodeInfo::Character() const { return Object().Get<SpineTextureChange>(); }
