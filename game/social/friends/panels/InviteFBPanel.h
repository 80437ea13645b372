#pragma once

#include "engine/objects/Component.h"

class Button;
class PopupManager;
class ThemeChanger;

// The friends' tab of the community window and of the rankings. It shows one of three blocks: the button that connects
// to the social network, the friends from there, or the playmates.
class InviteFBPanel final : public Component {
 public:
  // The panel that was shown last.
  static inline Ref<InviteFBPanel> instance;

  static void Describe(Description<InviteFBPanel>& type);

  void Open();
  void FBTabClick();
  void PlayMatesTabClick();
  void OpenTab(int index);
  void GiftBoxHintClick();
  void AddMatesClick();
  void InviteFacebookFriendsClick();
  void InviteFriendsClick();
  // Called by the button "Invite friends". On the social network's tab it invites friends from there. On the playmates'
  // tab it opens InvitePopupController, which pays coins for an invitation.
  void OfferInvitationClick();
  void TestInviteOpenFriendsPanel();
  void FBLoginClick();
  void SignInClick();

  void OnEnabled() override;

  int currentTab = -1;

 private:
  void MarkTab(bool isSocial);

  Ref<PopupManager> _PopupManager;
  std::vector<Ref<ThemeChanger>> fbFriendsBtnTheme;
  std::vector<Ref<ThemeChanger>> PlayMatesBtnTheme;
  std::vector<Ref<GameObject>> inviteBlocks;
  Ref<Button> ConnectfbBtn;
  // The buttons of the two tabs, for friends from the social network and for playmates. Players see them only if they
  // are connected to the social network.
  Ref<GameObject> kinds;
};
