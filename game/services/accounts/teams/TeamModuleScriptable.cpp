#include "game/services/accounts/teams/TeamModuleScriptable.h"

#include "engine/objects/Description.h"

REGISTER(TeamModuleScriptable);

namespace {

SpritePtr CountedRound(const std::vector<SpritePtr>& list, int id) {
  const int count = int(list.size());
  return count == 0 ? nullptr : list[(id % count + count) % count];
}

SpritePtr AtOrFirst(const std::vector<SpritePtr>& list, int id) {
  return CountedRound(list, id >= 0 && id < int(list.size()) ? id : 0);
}

}  // namespace

void TeamModuleScriptable::Describe(Description<TeamModuleScriptable>& type) {
  type.Field("FBProfile", &TeamModuleScriptable::FBProfile)
      .Field("GoogleProfile", &TeamModuleScriptable::GoogleProfile)
      .Field("AvtarSpritePicList", &TeamModuleScriptable::AvtarSpritePicList)
      .Field("AvtarFrameList", &TeamModuleScriptable::AvtarFrameList)
      .Field("TeamIconList", &TeamModuleScriptable::TeamIconList)
      .Field("ZodiacSignList", &TeamModuleScriptable::ZodiacSignList)
      .Field("GenderList", &TeamModuleScriptable::GenderList)
      .Field("GoldenFrame", &TeamModuleScriptable::GoldenFrame);
}

SpritePtr TeamModuleScriptable::GetAvatarSprite(int id) const { return CountedRound(AvtarSpritePicList, id); }

SpritePtr TeamModuleScriptable::GetFrameSprite(int id) const { return CountedRound(AvtarFrameList, id); }

SpritePtr TeamModuleScriptable::GetTeamIcon(int id) const { return CountedRound(TeamIconList, id); }

SpritePtr TeamModuleScriptable::GetGenderSprite(int id) const { return AtOrFirst(GenderList, id); }

SpritePtr TeamModuleScriptable::GetZodiacSprite(int id) const { return AtOrFirst(ZodiacSignList, id); }
