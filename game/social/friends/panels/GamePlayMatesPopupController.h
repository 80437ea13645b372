#pragma once

#include "engine/draw/Sprite.h"
#include "engine/objects/Template.h"
#include "engine/time/Routine.h"
#include "game/social/friends/panels/SuggestingPanel.h"

class PlayMateFriendUI;
class PopupManager;

// The panel for playmates, which are the friends made in the game. It shows friend requests to answer, the friends, and
// suggestions.
class GamePlayMatesPopupController final : public SuggestingPanel {
 public:
  // The panel that was created first. The community window and the rankings have one each.
  static inline Ref<GamePlayMatesPopupController> Instance;

  static void Describe(Description<GamePlayMatesPopupController>& type);

  void OnShowPopUp();
  void OnHidePopUp();
  void OnButtonClick_ClosePopUp() { OnHidePopUp(); }
  void OnButtonClick_AddMates();

  void OnCreated() override;
  void OnEnabled() override;

  std::vector<SpritePtr> rankSpriteList;

 private:
  void Refresh();
  Routine InitView();
  void ResetView();
  void InitPlayMates();
  void SetSuggestedFriendsView();
  void SetFriendRequestsView();
  PlayMateFriendUI& GetUnusedFriendsPlayerDetailClone();

  Ref<PopupManager> popupManager;
  Ref<GameObject> popUpTarget;
  Ref<GameObject> scrollTarget;
  Ref<GameObject> noPlaymatesMessage;
  // Asks players who aren't signed in to do so. Their list of friends would never load.
  Ref<GameObject> signInMessage;
  Ref<GameObject> friendRequestsMainParent;
  std::vector<Ref<FriendsRequest_LbUserDetails>> friendRequestsList;
  Ref<Text> friendRequestsShowText;
  Ref<GameObject> Loader;
  Ref<GameObject> playmatesListParent;
  int playmatesFriendsDataShowLimit = 0;
  TemplatePtr playMateFriendUITemplate;
  Ref<Text> playmatesShowText;
  std::vector<Ref<PlayMateFriendUI>> generatedplayMateFriendUIs;
  bool isFriendsSuggested = false;
  Running filling;
};
