#pragma once

#include <memory>
#include <optional>
#include <vector>
#include "game/ports/Port.h"

class PopupManager;
struct Sprite;

// Teams, friends, inbox and news.
class CommunityPort : public Port<CommunityPort, PortIs::Awaited> {
 public:
  // Opens the profile editor; the offline one for a player who is not signed in.
  virtual void EditProfileOn(PopupManager& /*popups*/) {}
  virtual void InviteFriendsThroughNativeShare() {}
  // Opens the leaderboard, or says that there is no network.
  virtual void LeaderBoardCommonClick() {}

  // The pictures of a profile, by their stored numbers; none for an unknown one.
  virtual std::shared_ptr<const Sprite> AvatarSprite(int /*number*/) const { return nullptr; }
  virtual std::shared_ptr<const Sprite> FrameSprite(int /*number*/) const { return nullptr; }
  virtual std::shared_ptr<const Sprite> GenderSprite(int /*number*/) const { return nullptr; }
  virtual std::shared_ptr<const Sprite> ZodiacSprite(int /*number*/) const { return nullptr; }

  // By the players' records; nothing until all of them are loaded.
  virtual std::optional<int> OwnReachLevel() const { return std::nullopt; }
  virtual std::vector<int> ReachLevelsOfAllPlayers() const { return {}; }
};
