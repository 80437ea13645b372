#pragma once

#include "engine/objects/Component.h"

class Button;
class PopupManager;
class ThemeChanger;

// The friends' screen. Its blocks: connecting to the social network, the friends from there, the playmates.
class InviteFBPanel final : public Component {
 public:
  // The one that was shown last.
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
  // The one button for it: friends of the network are invited there, others by the popup that pays for it.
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
  // The tabs.
  Ref<GameObject> kinds;
};
