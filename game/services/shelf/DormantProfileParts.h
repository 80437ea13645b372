#pragma once

#include "engine/objects/Component.h"
#include "game/services/accounts/records/LBUserDetail.h"

// The profile pictures of the networks do nothing; photos are NewProfilePicScript's.
class FacebookProfilePicture final : public Component {};

class GoogleLoginProfilePicture final : public Component {
 public:
  void OnLoadGoogleProfilePicture(const std::string& /*userID*/) {}
};

// The players of each episode, which counts from 1. Nothing fills it by itself.
class DisplayUserDataCollector final : public Component {
 public:
  // The first one made.
  static inline Ref<DisplayUserDataCollector> instance;

  void AddUserInList(int truckID, const UserPtr& lBUserDetail);
  // None for an episode without players.
  const std::vector<UserPtr>* GetTruckUserByIndex(int truckID) const;
  void FetchData() {}

  void OnCreated() override;
  void OnStart() override;

  std::vector<std::vector<UserPtr>> truckWiseUsers;

 private:
  bool HasEpisode(int truckID) const { return truckID >= 1 && truckID <= int(truckWiseUsers.size()); }
};
