#include "game/shell/screens/StoredProfile.h"

#include "engine/draw/Sprite.h"
#include "engine/objects/Strings.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/SPrefs.h"
#include "game/ports/ProfilePort.h"

std::string StoredProfile::Name() {
  const std::string name = SPrefs::GetString(DBKeys::Login_UserName);
  return name.empty() ? SPrefs::GetString(DBKeys::GamePlayerName) : name;
}

void StoredProfile::ShowName(Text& label, std::string_view name) {
  if (Strings::Trim(name).empty()) return label.SetTerm("Player");
  label.SetPlain(name);
}

int StoredProfile::Avatar() { return SPrefs::GetInt(DBKeys::AvtarKey, 1); }

int StoredProfile::Frame() { return SPrefs::GetInt(DBKeys::FrameKey); }

void StoredProfile::ShowAvatar(Image& face, Image& frame) {
  face.SetSprite(ProfilePort::Get().ProfileSprite(ProfilePicture::Avatar, Avatar()));
  frame.SetSprite(ProfilePort::Get().ProfileSprite(ProfilePicture::Frame, Frame()));
}
