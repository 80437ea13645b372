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

bool StoredProfile::HasGoldenFrame() {
  return AccountPort::Get().IsLoggedIn() && !SPrefs::GetString(DBKeys::SeasonPassPurchaseIDs).empty();
}

int StoredProfile::Frame() {
  const int frame = SPrefs::GetInt(DBKeys::FrameKey);
  return frame < kGoldenFrame && HasGoldenFrame() ? kGoldenFrame : frame;
}

void StoredProfile::ShowAvatar(Image& face, Image& frame) {
  face.SetSprite(ProfilePort::Get().ProfileSprite(ProfilePicture::Avatar, Avatar()));
  frame.SetSprite(ProfilePort::Get().ProfileSprite(ProfilePicture::Frame, Frame()));
}
