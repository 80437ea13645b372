#pragma once

#include "engine/objects/Component.h"
#include "game/services/accounts/records/LBUserDetail.h"

// This class and the next one do nothing. NewProfilePicScript shows the players' photos.
class FacebookProfilePicture final : public Component {};

class GoogleLoginProfilePicture final : public Component {
 public:
  void OnLoadGoogleProfilePicture(const std::string& /*userID*/) {}
};

// Lists of players, one for each episode. The first episode has the number 1. Nothing fills the lists at present.
class DisplayUserDataCollector final : public Component {
 public:
  // The first collector that was created.
  static inline Ref<DisplayUserDataCollector> instance;

  void AddUserInList(int truckID, const UserPtr& lBUserDetail);
  // Returns null for an episode without players.
  const std::vector<UserPtr>* GetTruckUserByIndex(int truckID) const;
  void FetchData() {}

  void OnCreated() override;
  void OnStart() override;

  std::vector<std::vector<UserPtr>> truckWiseUsers;

 private:
  bool HasEpisode(int truckID) const { return truckID >= 1 && truckID <= int(truckWiseUsers.size()); }
};
