#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "game/ports/Port.h"

class GameObject;
struct Sprite;

// The data of a player who is not signed in, and therefore has no public record. The user panel shows it.
struct OfflineUser {
  std::string ID;
  std::string DisplayName;
  int AvtarPic = 0;
  int AvtarFrame = 0;
  bool IsSelectFBPhoto = false;
  std::string Gender;
  std::string Country;
  int ReachLevel = 0;
  int ZodiacSigns = 0;
  std::string Slogan;
  bool IsVIP = false;
  std::optional<std::string> vipOfferPlayerDataKeyNew;
  std::optional<std::string> TeamID;
};

enum class ProfilePicture { Avatar, Frame, Gender, Zodiac };

// The players' public records and pictures.
class ProfilePort : public Port<ProfilePort> {
 public:
  // These three are about the public record of the signed-in player.
  virtual bool IsCurrentUserLoaded() const { return false; }
  virtual void CreateOrUpdateCurrentUser() {}
  virtual void SetCurrentUserPhotoChoice(bool /*isSelectFBPhoto*/) {}

  // These two show a player's avatar or photo in its frame. `view` must be made from the template "community/avatar".
  virtual void ShowCurrentUserPicture(GameObject& /*view*/) {}
  virtual void ShowUserPicture(GameObject& /*view*/, const OfflineUser& /*user*/) {}
  // Returns the picture that has this number in the players' records.
  virtual std::shared_ptr<const Sprite> ProfileSprite(ProfilePicture /*kind*/, int /*number*/) const { return nullptr; }

  // These two return the levels that players have reached. Until all players are loaded, the first returns nullopt and
  // the second nothing.
  virtual std::optional<int> OwnReachLevel() const { return std::nullopt; }
  virtual std::vector<int> ReachLevelsOfAllPlayers() const { return {}; }
};
