#pragma once

#include "engine/objects/Component.h"

class FriendsRequest_LbUserDetails;
class Text;

// A list of friends with a section of strangers near the player's level.
class SuggestingPanel : public Component {
 public:
  static void Describe(Description<SuggestingPanel>& type);

  void OnEnabled() override;

 protected:
  // As many as there are rows.
  void ShowSuggestions();

 private:
  // Takes out the players that this one knows; the others stay in their places.
  void LeaveOutAcquaintances();
  void ShowCount(int shown);

  Ref<GameObject> suggestedFriendsMainParent;
  std::vector<Ref<FriendsRequest_LbUserDetails>> suggestedFriendsList;
  Ref<Text> suggestedFriendsShowText;
};
