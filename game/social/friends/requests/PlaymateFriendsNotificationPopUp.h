#pragma once

#include <map>
#include <optional>

#include "engine/cloud/Deed.h"
#include "engine/objects/Component.h"
#include "engine/time/Promise.h"
#include "game/deeds/GameFriendsRecords.h"

class PopupManager;
class ProfilePictureController;
class Text;
class ThemeChanger;

// Tells on the main screen of a request that has just come, and leaves a note of it in the inbox.
class PlaymateFriendsNotificationPopUp final : public Component {
 public:
  static inline Ref<PlaymateFriendsNotificationPopUp> Instance;

  static void Describe(Description<PlaymateFriendsNotificationPopUp>& type);
  static bool HasPendingRequest();

  void OnShowPopUp(const GameFriendRequest& request);
  void OnHidePopUp();
  void OnButtonClick_Accept();
  void OnButtonClick_Reject();
  void OnButtonClick_TapOnUserProfile();
  void OnButtonClick_OnRequestPopupOpen();

  void OnCreated() override { Instance = this; }
  void OnEnabled() override;
  void OnStart() override;

 private:
  // Whether the player who is signed in has a list of seen requests; his first one is what the manager holds now.
  static bool EnsureSeenList();
  void OnFriendsChanged();
  bool AnnounceNewRequest();
  Routine BeginWithManager();
  Routine StandWithHud();
  void SetUI();
  void AddInboxMail() const;
  static void DropAnsweredMail();
  void Answer(Promise<DeedAnswer> (*change)(const std::string& sender), std::string toast);

  // The requests that have been seen. They outlive the scene, so that what comes during a level is told afterwards.
  static inline std::optional<std::vector<GameFriendRequest>> gameFriendRequests;
  static inline std::string seenBy;
  // The inbox's notes by the requests' senders.
  static inline std::map<std::string, std::string> mail;

  Ref<PopupManager> popupManager;
  Ref<GameObject> popUpTargetUIObject;
  Ref<ThemeChanger> genderSet;
  Ref<Text> userNameText;
  Ref<ProfilePictureController> profilePictureController;
  std::optional<GameFriendRequest> popUpGameFriendRequest;
  Running standing;
  bool isAnswered = false;
  bool hasUnknownSender = false;
};
