/*
 * Declares a tab whose own rows of friends come on top of the suggestions inherited from
 * SuggestingPanel. It doesn't override OnEnabled, so the base class still removes suggested
 * players when the data on friends changes.
 */
#pragma once

#include "engine/objects/Template.h"
#include "game/services/accounts/signin/FBUserData.h"
#include "game/social/friends/panels/SuggestingPanel.h"

class FriendsPlayerDetails;

// The player and the player's friends from the social network, ranked by level.
class FBFriendsTabController final : public SuggestingPanel {
 public:
  static inline Ref<FBFriendsTabController> Instance;

  static void Describe(Description<FBFriendsTabController>& type);

  void InitializeTab();

  // Replaces the reference each time, so Instance is the tab created last.
  // GamePlayMatesPopupController keeps the first one instead.
  void OnCreated() override { Instance = this; }

 private:
  void ResetView();
  void SetListData();
  void SetFriendsViewList();
  void SetSuggestedFriendsView() { ShowSuggestions(); }
  FriendsPlayerDetails& GetUnusedFriendsPlayerDetailClone();

  Ref<GameObject> NoRecordFoundText;
  Ref<GameObject> LoginRequiredObject;
  Ref<GameObject> friendsListObject;
  Ref<GameObject> listParent;
  TemplatePtr friendsPlayerDetailsTemplate;
  Ref<Text> friendsShowText;
  std::vector<FBFriendData> _fbFriendList;
  std::vector<Ref<FriendsPlayerDetails>> generatedFriendsPlayerDetails;
  int fbFriendsDataShowLimit = 100;
};
