#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "game/ports/Port.h"

class GameObject;
struct Sprite;

// What stands in for the record of a player who is not signed in.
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

// The players' records and pictures.
class ProfilePort : public Port<ProfilePort> {
 public:
  // The record of the signed-in player.
  virtual bool IsCurrentUserLoaded() const { return false; }
  virtual void CreateOrUpdateCurrentUser() {}
  virtual void SetCurrentUserPhotoChoice(bool /*isSelectFBPhoto*/) {}

  // Draw avatar, frame or photo into a "community/avatar".
  virtual void ShowCurrentUserPicture(GameObject& /*view*/) {}
  virtual void ShowUserPicture(GameObject& /*view*/, const OfflineUser& /*user*/) {}
  // By its stored number.
  virtual std::shared_ptr<const Sprite> ProfileSprite(ProfilePicture /*kind*/, int /*number*/) const { return nullptr; }

  // Nothing until all players are loaded.
  virtual std::optional<int> OwnReachLevel() const { return std::nullopt; }
  virtual std::vector<int> ReachLevelsOfAllPlayers() const { return {}; }
};
