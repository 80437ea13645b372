#pragma once

#include "game/services/accounts/records/LBUserDetail.h"
#include "game/services/accounts/records/TeamDetail.h"
#include "game/social/community/PopupView.h"
#include "game/social/community/TeamTabClass.h"

class NewProfilePicScript;

// Shows a player with their team. Opens from the lists of friends and friend requests.
class AboutUserPopup final : public PopupView {
 public:
  struct FieldAboutUserData {
    static void Describe(Description<FieldAboutUserData>& type);
    Ref<Text> ID;
    Ref<Text> DisplayName;
    Ref<Text> Country;
    Ref<Text> ReachLevel;
    Ref<Text> TeamID;
    Ref<Text> Help;
    Ref<Image> AvtarPic;
    Ref<Image> AvtarFrame;
    Ref<NewProfilePicScript> photo;
    Ref<Text> RequestHeart;
  };
  struct AboutTeamTab : TeamTabClass {
    static void Describe(Description<AboutTeamTab>& type);
    Ref<Text> descriptiontextbox;
    bool IsShow = true;
    Ref<GameObject> Parent;
    Ref<Button> ViewBtn;
  };

  static inline Ref<AboutUserPopup> THIS;

  static void Describe(Description<AboutUserPopup>& type);

  void SetData(const UserPtr& user);
  void ShowTeamDetail();

  void OnCreated() override { THIS = this; }
  void OnPopupOpen() override { Show(); }

  UserPtr userDetail;

 private:
  void ShowTeam();

  FieldAboutUserData userData;
  AboutTeamTab teamTab;
  TeamPtr getTeamdetail;
};
