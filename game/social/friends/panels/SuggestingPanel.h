#pragma once

#include "engine/objects/Component.h"

class FriendsRequest_LbUserDetails;
class Text;

// The base of lists of friends that also suggest strangers near the player's level.
class SuggestingPanel : public Component {
 public:
  static void Describe(Description<SuggestingPanel>& type);

  void OnEnabled() override;

 protected:
  // Suggests new players, one for each row that the template has.
  void ShowSuggestions();

 private:
  // Hides suggested players who have become friends or have sent a request. The other rows stay in place.
  void LeaveOutAcquaintances();
  void ShowCount(int shown);

  Ref<GameObject> suggestedFriendsMainParent;
  std::vector<Ref<FriendsRequest_LbUserDetails>> suggestedFriendsList;
  Ref<Text> suggestedFriendsShowText;
};
