#include "game/shell/screens/StoredProfile.h"

#include "engine/draw/Sprite.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/SPrefs.h"
#include "game/ports/CommunityPort.h"

std::string StoredProfile::Name() {
  const std::string name = SPrefs::GetString(DBKeys::Login_UserName);
  return name.empty() ? SPrefs::GetString(DBKeys::GamePlayerName) : name;
}

void StoredProfile::ShowName(Text& label) {
  const std::string name = Name();
  if (name.empty()) return label.SetTerm("Player");
  label.SetPlain(name);
}

void StoredProfile::ShowAvatar(Image& face, Image& frame) {
  const CommunityPort& community = CommunityPort::Get();
  if (const SpritePtr picture = community.AvatarSprite(SPrefs::GetInt(DBKeys::AvtarKey))) face.SetSprite(picture);
  if (const SpritePtr picture = community.FrameSprite(SPrefs::GetInt(DBKeys::FrameKey))) frame.SetSprite(picture);
}
