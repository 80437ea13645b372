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

// Announces a new friend request on the main screen, and puts a letter about it into the inbox.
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
  // Makes sure that `gameFriendRequests` belongs to the signed-in player. If it doesn't, all present requests count as
  // seen. Returns false if the manager isn't initialised.
  static bool EnsureSeenList();
  void OnFriendsChanged();
  bool AnnounceNewRequest();
  Routine BeginWithManager();
  Routine StandWithHud();
  void SetUI();
  void AddInboxMail() const;
  static void DropAnsweredMail();
  void Answer(Promise<DeedAnswer> (*change)(const std::string& sender), std::string toast);

  // The requests that count as seen, so they are not announced any more. If several arrive at once, only the first is
  // announced, but all count as seen. The list is static, so that a request that comes during a level is announced
  // afterwards.
  static inline std::optional<std::vector<GameFriendRequest>> gameFriendRequests;
  static inline std::string seenBy;
  // The text of the letter about each request, by the sender's id.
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
