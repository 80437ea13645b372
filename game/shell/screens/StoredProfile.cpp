#include "game/shell/screens/StoredProfile.h"

#include "engine/draw/Sprite.h"
#include "engine/objects/Strings.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/SPrefs.h"
#include "game/ports/AccountPort.h"
#include "game/ports/ProfilePort.h"

namespace {

constexpr char kFaceKey[] = "FaceBeforePhoto";
constexpr int kFirstFace = 1;

}  // namespace

std::string StoredProfile::Name() {
  const std::string name = SPrefs::GetString(DBKeys::Login_UserName);
  return name.empty() ? SPrefs::GetString(DBKeys::GamePlayerName) : name;
}

void StoredProfile::ShowName(Text& label, std::string_view name) {
  if (Strings::Trim(name).empty()) return label.SetTerm("Player");
  label.SetPlain(name);
}

int StoredProfile::Avatar() {
  const int avatar = SPrefs::GetInt(DBKeys::AvtarKey, kFirstFace);
  return avatar == 0 && !AccountPort::Get().IsLoggedIn() ? SPrefs::GetInt(kFaceKey, kFirstFace) : avatar;
}

void StoredProfile::KeepFace() {
  if (const int avatar = SPrefs::GetInt(DBKeys::AvtarKey); avatar > 0) SPrefs::SetInt(kFaceKey, avatar);
}

int StoredProfile::Frame() { return SPrefs::GetInt(DBKeys::FrameKey); }

void StoredProfile::ShowAvatar(Image& face, Image& frame) {
  face.SetSprite(ProfilePort::Get().ProfileSprite(ProfilePicture::Avatar, Avatar()));
  frame.SetSprite(ProfilePort::Get().ProfileSprite(ProfilePicture::Frame, Frame()));
}
