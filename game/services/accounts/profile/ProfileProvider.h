/*
 * Declares the ProfilePort that works on the players' public records, so that callers need to know
 * the port alone.
 */
#pragma once

#include "engine/objects/Tracked.h"
#include "engine/time/Routine.h"
#include "game/ports/ProfilePort.h"

// Lets lower layers, such as the screens in game/shell, show players from their public records.
class ProfileProvider final : public Tracked, public ProfilePort {
 public:
  // Registers the object as the port's provider as soon as it is created.
  ProfileProvider() { Provide(this); }

  bool IsCurrentUserLoaded() const override;
  void CreateOrUpdateCurrentUser() override;
  void SetCurrentUserPhotoChoice(bool isSelectFBPhoto) override;
  void ShowCurrentUserPicture(GameObject& view) override;
  void ShowUserPicture(GameObject& view, const OfflineUser& user) override;
  std::shared_ptr<const Sprite> ProfileSprite(ProfilePicture kind, int number) const override;
  std::vector<int> ReachLevelsOfAllPlayers() const override;
  std::optional<int> OwnReachLevel() const override;

 private:
  // The running load of the player's record. CreateOrUpdateCurrentUser checks it before it starts
  // another.
  Running loading;
};
