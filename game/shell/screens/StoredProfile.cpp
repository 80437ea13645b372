/*
 * Reads the player's name and picture numbers from the local store afresh on each call, so nothing
 * is cached here. The two picture numbers become sprites through the profile port.
 */
#include "game/shell/screens/StoredProfile.h"

#include <algorithm>

#include "engine/draw/Sprite.h"
#include "engine/draw/text/SanitizePlayerText.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/SPrefs.h"
#include "game/ports/AccountPort.h"
#include "game/ports/ProfilePort.h"

namespace {

constexpr int kFirstFace = 1;

}  // namespace

std::string StoredProfile::Name() {
  const std::string name = SPrefs::GetString(DBKeys::Login_UserName);
  return name.empty() ? SPrefs::GetString(DBKeys::GamePlayerName) : name;
}

void StoredProfile::ShowName(Text& label, std::string_view name) {
  if (!ServesAsName(name)) return label.SetTerm("Player");
  label.SetPlain(name);
}

int StoredProfile::Avatar() { return SPrefs::GetInt(DBKeys::AvtarKey, kFirstFace); }

int StoredProfile::Frame() {
  // A stored purchase alone is not enough: the player must also be logged in, or else the chosen
  // frame shows.
  const bool isGolden = AccountPort::Get().IsLoggedIn() && !SPrefs::GetString(DBKeys::SeasonPassPurchaseIDs).empty();
  return isGolden ? kGoldenFrame : ChosenFrame();
}

int StoredProfile::ChosenFrame() { return ListedFrame(SPrefs::GetInt(DBKeys::FrameKey)); }

int StoredProfile::ListedFrame(int stored) {
  // For example, 7 stays 7, and 102 becomes 102 - 99 - 1 = 2. For 99 the result is -1, which is
  // raised to 0.
  return stored < kGoldenFrame ? stored : std::max(stored - kGoldenFrame - 1, 0);
}

void StoredProfile::ShowAvatar(Image& face, Image& frame) {
  face.SetSprite(ProfilePort::Get().ProfileSprite(ProfilePicture::Avatar, Avatar()));
  frame.SetSprite(ProfilePort::Get().ProfileSprite(ProfilePicture::Frame, Frame()));
}
