#include "game/social/profile/SelectBlock.h"

#include "engine/objects/Description.h"
#include "engine/objects/Strings.h"
#include "engine/ui/Image.h"
#include "engine/ui/Terms.h"
#include "game/services/accounts/players/CurrentUser.h"
#include "game/services/accounts/profile/NewProfilePicScript.h"
#include "game/services/accounts/screens/MiniLoginPopup.h"
#include "game/shell/popups/PopupManager.h"
#include "game/shell/popups/ToastMessageController.h"
#include "game/social/profile/ProfileEditor.h"

REGISTER(SelectBlock);

void SelectBlock::Describe(Description<SelectBlock>& type) {
  type.Inject(&SelectBlock::_popupManager)
      .Field("select", &SelectBlock::select)
      .Field("RightTick", &SelectBlock::RightTick)
      .Field("profile_locked", &SelectBlock::profile_locked)
      .Field("Frame_locked", &SelectBlock::Frame_locked)
      .Field("Profile_img", &SelectBlock::Profile_img)
      .Field("Frame_img", &SelectBlock::Frame_img)
      .Field("silhouette", &SelectBlock::silhouette)
      .Field("newProfile", &SelectBlock::newProfile)
      .Field("ProfileIcon", &SelectBlock::ProfileIcon)
      .Field("ConnectWithGoogleText", &SelectBlock::ConnectWithGoogleText)
      .Call("OnClick", &SelectBlock::OnClick);
}

void SelectBlock::SetData(WhichBlock kind, int number, SpritePtr icon, bool locked, bool selected, int unlockedLevel) {
  index = number;
  UnlockedLevel = unlockedLevel;
  blockdata = {kind, icon, locked, selected};
  const bool isFrame = kind == WhichBlock::FrameBlock;
  Object().SetName(Concat(isFrame ? "frame" : "avatar", index));
  Profile_img->Object().SetActive(!isFrame);
  Frame_img->Object().SetActive(isFrame);
  silhouette->SetActive(isFrame);
  (isFrame ? Frame_img : Profile_img)->SetSprite(icon);
  (isFrame ? Frame_locked : profile_locked)->SetSprite(icon);
  ConnectWithGoogleText->SetActive(kind == WhichBlock::ConnectWithGoogle);
  SetLocked(locked);
  if (locked) SetLockSize(kind);
  selected ? Select() : DeSelect();
  Set_F_Or_G_Profile();
}

void SelectBlock::SetLocked(bool locked) {
  blockdata.islocked = locked;
  (blockdata.thisBlock == WhichBlock::FrameBlock ? Frame_locked : profile_locked)->Object().SetActive(locked);
  if (locked) ShowMarks(false);
}

void SelectBlock::SetLockSize(WhichBlock kind) {
  Frame_locked->Object().SetActive(kind == WhichBlock::FrameBlock);
  profile_locked->Object().SetActive(kind != WhichBlock::FrameBlock);
}

void SelectBlock::Select() {
  blockdata.isselected = true;
  ShowMarks(blockdata.thisBlock != WhichBlock::ConnectWithGoogle);
  SetLocked(false);
}

void SelectBlock::DeSelect() {
  blockdata.isselected = false;
  ShowMarks(false);
}

void SelectBlock::ShowMarks(bool shown) {
  select->SetActive(shown);
  if (RightTick) RightTick->SetActive(shown);
}

void SelectBlock::Set_F_Or_G_Profile() {
  const bool isPhoto = blockdata.thisBlock == WhichBlock::Google;
  ProfileIcon->SetActive(isPhoto);
  newProfile->Object().SetActive(isPhoto);
  if (isPhoto && CurrentUser::IsCurrentUserLoaded())
    newProfile->LoadImageUsingTask(CurrentUser::User()->GoogleProfileUrl);
}

void SelectBlock::OnClick() {
  if (blockdata.islocked)
    return ToastMessageController::Show(Terms::Get("It will Unlocked at level", {UnlockedLevel}), false);
  if (blockdata.thisBlock == WhichBlock::ConnectWithGoogle) return void(_popupManager->Show<MiniLoginPopup>());
  ProfileEditor* const editor = Object().GetAbove<ProfileEditor>();
  if (blockdata.thisBlock == WhichBlock::FrameBlock) return editor->SelectFrameClick(index);
  editor->SelectProfileClick(index, blockdata.thisBlock);
}
