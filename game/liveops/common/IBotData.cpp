/*
 * Recognises the player among a contest's members, and makes records of members for display. The
 * mark is GuestID: TakePlayersLook writes it into the member, and IsPlayer compares with it.
 * ToUser relies on that to choose between the loaded account's record and a new one.
 */
#include "game/liveops/common/IBotData.h"

#include "engine/ui/Terms.h"
#include "game/core/globals/GlobalVariable.h"
#include "game/core/helpers/GameUtilities.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/SPrefs.h"
#include "game/services/accounts/players/CurrentUser.h"
#include "game/shell/screens/StoredProfile.h"

namespace {

// This is also a text key. The member keeps the word as it stands, and ToUser translates it for
// display.
constexpr char kNamelessPlayer[] = "You";

}  // namespace

bool IBotData::IsPlayer() const { return UserID == GlobalVariable::GuestID; }

void IBotData::TakePlayersLook() {
  UserID = GlobalVariable::GuestID;
  DisplayName = SPrefs::GetString(DBKeys::Login_UserName);
  if (DisplayName.empty()) DisplayName = kNamelessPlayer;
  Avtar = StoredProfile::Avatar();
  Frame = StoredProfile::Frame();
}

UserPtr IBotData::ToUser() const {
  // Until the account is loaded and its ID is stored, the player gets a record made from this
  // member too, just as a bot does.
  if (IsPlayer() && GameUtilities::IsLoggedIn() && CurrentUser::IsCurrentUserLoaded() &&
      !SPrefs::GetString(DBKeys::Login_UserID).empty()) {
    return CurrentUser::User();
  }
  const auto user = std::make_shared<LBUserDetail>();
  user->ID = UserID;
  user->DisplayName = IsPlayer() && DisplayName == kNamelessPlayer ? Terms::Get(kNamelessPlayer) : DisplayName;
  user->AvtarPic = Avtar;
  user->AvtarFrame = Frame;
  // A member has no country of its own, so each record made here gets the current one.
  user->Country = GameUtilities::GetCurrentCountry();
  return user;
}
