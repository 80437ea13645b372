#pragma once

#include "game/social/community/PopupView.h"
#include "game/social/profile/ProfileEditor.h"

// The profile editor for players who are signed in. Its changes are uploaded to the player's public record.
class EditProfilePopup final : public PopupView, public ProfileEditor {
 public:
  static inline Ref<EditProfilePopup> THIS;

  static void Describe(Description<EditProfilePopup>& type);
  EditProfilePopup() : ProfileEditor(kLastFreePicture) {}

  void Show() override;
  void CloseClick() override;
  void SelectProfileClick(int index, WhichBlock thisBlock) override;
  void SaveChangesClick();
  // Shows a message that the profile is saved, and updates the screens that show it.
  void WaitForToast();

  void OnCreated() override { THIS = this; }
  void OnEnabled() override { Show(); }
  void OnDisabled() override;
  void OnFocus(bool focused) override;

 private:
  static constexpr int kLastFreePicture = 2;

  Ref<NewProfilePicScript> newProfile;
  bool isActive = false;
};
