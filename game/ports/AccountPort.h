#pragma once

#include <optional>
#include <string>
#include "engine/objects/Callback.h"
#include "engine/objects/Event.h"
#include "game/ports/Port.h"

class GamePopup;

class GameObject;

// What stands in for the record of a player who is not signed in.
struct OfflineUser {
  std::string ID;
  std::string DisplayName;
  int AvtarPic = 0;
  int AvtarFrame = 0;
  int IsSelectFBPhoto = 0;
  std::string Gender;
  std::string Country;
  int ReachLevel = 0;
  int ZodiacSigns = 0;
  std::string Slogan;
  int IsVIP = 0;
  std::optional<std::string> vipOfferPlayerDataKeyNew;
  std::optional<std::string> TeamID;
};

// Sign-in, the player's record, the cloud save and remote values.
class AccountPort : public Port<AccountPort, PortIs::Awaited> {
 public:
  // Once in a process, at its start.
  virtual void CreateSignIn() {}
  // Tells a MiniLoginPopup that has just been opened which sign-in button to show.
  virtual void InitializeLoginButtonActiveState(GamePopup& /*popup*/) {}
  virtual bool IsLoggedIn() const { return false; }

  // Name, picture or frame of the player have changed.
  static inline Event<> OnProfileChanged;
  // Has a block of sign-in buttons show those that apply.
  virtual void InitSignInButtons(GameObject& /*block*/) {}
  // Reads the cloud save and writes it back, behind the loader. The callback hears whether both have worked.
  virtual void SyncDatabase(Callback<bool> done) { done(false); }

  // The record of the signed-in player.
  virtual bool IsCurrentUserLoaded() const { return false; }
  virtual void CreateOrUpdateCurrentUser() {}
  virtual void SetCurrentUserPhotoChoice(int /*isSelectFBPhoto*/) {}
  // Draw avatar, frame or photo into a profile picture.
  virtual void ShowCurrentUserPicture(GameObject& /*view*/) {}
  virtual void ShowUserPicture(GameObject& /*view*/, const OfflineUser& /*user*/) {}

  virtual bool CanWriteToServer() const { return false; }
  virtual void WriteAllLocalDataToServer() {}
  // The stored texts.
  virtual void WriteOtherStringDataToServer(Callback<bool> done) { done(false); }
  virtual void WriteGlobalDataToServer(Callback<bool> done) { done(false); }
  virtual void WriteAllLocalDataToServer(Callback<bool> done) { done(false); }
};
