#pragma once

#include "engine/draw/Sprite.h"
#include "engine/objects/Component.h"

// The pictures of players and teams, by the numbers that their records hold. Reached through APIHandler.
class TeamModuleScriptable final : public Component {
 public:
  static void Describe(Description<TeamModuleScriptable>& type);

  // These three count round their lists, so any number gives a picture.
  SpritePtr GetAvatarSprite(int id) const;
  SpritePtr GetFrameSprite(int id) const;
  SpritePtr GetTeamIcon(int id) const;
  // The first one for an unknown number.
  SpritePtr GetGenderSprite(int id) const;
  SpritePtr GetZodiacSprite(int id) const;

  SpritePtr FBProfile;
  SpritePtr GoogleProfile;
  // The first stands for the player's own photo.
  std::vector<SpritePtr> AvtarSpritePicList;
  std::vector<SpritePtr> AvtarFrameList;
  std::vector<SpritePtr> TeamIconList;
  std::vector<SpritePtr> ZodiacSignList;
  std::vector<SpritePtr> GenderList;
  SpritePtr GoldenFrame;
};
