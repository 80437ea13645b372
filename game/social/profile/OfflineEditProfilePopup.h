#pragma once

#include "game/shell/popups/GamePopup.h"
#include "game/social/profile/ProfileEditor.h"

// The profile editor for players who are not signed in. The back key saves the changes, the close button discards them.
class OfflineEditProfilePopup final : public GamePopup, public ProfileEditor {
 public:
  static inline Ref<OfflineEditProfilePopup> THIS;

  static void Describe(Description<OfflineEditProfilePopup>& type);
  OfflineEditProfilePopup() : ProfileEditor(kLastFreePicture) {}

  void OpenPopup();
  void SaveChangesClick();
  void CloseClick();
  void WaitForToast();

  void OnCreated() override { THIS = this; }
  void OnEnabled() override { OpenPopup(); }
  void OnEscapePressed() override;

 private:
  static constexpr int kLastFreePicture = 1;
};
