#include "game/social/profile/ProfileEditor.h"

#include <algorithm>

#include "engine/draw/text/SanitizePlayerText.h"
#include "engine/motion/Tween.h"
#include "engine/objects/Description.h"
#include "engine/objects/Strings.h"
#include "engine/ui/Dropdown.h"
#include "engine/ui/Image.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Rect.h"
#include "engine/ui/Scroll.h"
#include "engine/ui/Text.h"
#include "game/core/helpers/GameUtilities.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/SPrefs.h"
#include "game/level/progress/LevelCatalogue.h"
#include "game/services/accounts/players/PlayerTexts.h"
#include "game/services/accounts/teams/APIHandler.h"
#include "game/services/accounts/teams/TeamModuleScriptable.h"
#include "game/shell/localisation/ThemeChanger.h"
#include "game/shell/screens/StoredProfile.h"
#include "game/social/profile/ProfileEnums.h"
#include "game/social/profile/SelectBlock.h"

namespace {

constexpr int kLevelsForAPicture = 10;

const TeamModuleScriptable& ProfilePictures() { return *APIHandler::THIS->teamModuleScriptable; }

// Whether the game has the level that unlocks this avatar or frame.
bool CanBeEarned(int picture) { return picture == 0 || LevelCatalogue::Has(picture * kLevelsForAPicture); }

void MarkChosenTile(const std::vector<Ref<SelectBlock>>& tiles, int index) {
  for (const Ref<SelectBlock>& tile : tiles) tile->index == index ? tile->Select() : tile->DeSelect();
}

}  // namespace

void ProfileEditor::Describe(Description<ProfileEditor>& type) {
  using Self = ProfileEditor;
  type.Field("selectblocktemplate", &Self::selectblocktemplate)
      .Field("ProfileBlock", &Self::ProfileBlock)
      .Field("FrameBlock", &Self::FrameBlock)
      .Field("ProfileScrollview", &Self::ProfileScrollview)
      .Field("FrameScrollview", &Self::FrameScrollview)
      .Field("profileImg", &Self::profileImg)
      .Field("FrameImg", &Self::FrameImg)
      .Field("nameOnBanner", &Self::nameOnBanner)
      .Field("genderDropdown", &Self::genderDropdown)
      .Field("zodiacDropdown", &Self::zodiacDropdown)
      .Field("EditName", &Self::EditName)
      .Field("EditSlogan", &Self::EditSlogan)
      .Field("AvtarBtn", &Self::AvtarBtn)
      .Field("FrameBtn", &Self::FrameBtn)
      .Call("AvtarBtnClick", &Self::AvtarBtnClick)
      .Call("FrameBtnClick", &Self::FrameBtnClick)
      .Call("OnGenderDropdownValueChanged", &Self::OnGenderDropdownValueChanged)
      .Call("OnZodiacDropdownValueChanged", &Self::OnZodiacDropdownValueChanged)
      .Call("BeginName", &Self::BeginName)
      .Call("ShowName", &Self::ShowName);
}

int ProfileEditor::GetMinMaxIndex(int min, int Max) const {
  const int earned = SPrefs::GetInt(DBKeys::Level) / kLevelsForAPicture;
  const int least = std::max(min, lastFreePicture);
  return least > earned ? least : std::min(earned, Max);
}

SelectBlock& ProfileEditor::AddTile(Tiles& tiles, const Scroll& page) {
  tiles.push_back(selectblocktemplate->Spawn<SelectBlock>(&page.Content()->Object()));
  return *tiles.back();
}

SelectBlock& ProfileEditor::AccountTile(WhichBlock kind, SpritePtr icon) {
  if (accountTile) return *accountTile;
  accountTile = &AddTile(ProfileList, *ProfileScrollview);
  accountTile->SetData(kind, 0, std::move(icon), false, false, 0);
  accountTile->Object().SetSibling(0);
  return *accountTile;
}

void ProfileEditor::GenerateProfileAndFramesNew() {
  FillTiles(ProfileList, WhichBlock::ProfileBlock, ProfilePictures().AvtarSpritePicList, StoredProfile::Avatar());
  FillTiles(FrameList, WhichBlock::FrameBlock, ProfilePictures().AvtarFrameList, StoredProfile::ChosenFrame());
}

void ProfileEditor::FillTiles(Tiles& tiles, WhichBlock kind, const std::vector<SpritePtr>& pictures, int chosen) {
  const bool frames = kind == WhichBlock::FrameBlock;
  const int count = int(pictures.size());
  const int lastUnlocked = GetMinMaxIndex(chosen < count ? chosen : 0, count);
  // Avatar 0 is the account's photo. AccountTile adds its tile.
  for (int i = frames ? 0 : 1; i < count; ++i) {
    const auto made = std::ranges::find(tiles, i, [](const Ref<SelectBlock>& tile) { return tile->index; });
    SelectBlock& tile = made != tiles.end() ? **made : AddTile(tiles, frames ? *FrameScrollview : *ProfileScrollview);
    tile.SetData(kind, i, pictures[i], i > lastUnlocked, i == chosen, 1 + kLevelsForAPicture * i);
    tile.Object().SetActive(i == chosen || CanBeEarned(i));
  }
}

void ProfileEditor::UpdateProfile(const std::string& name) {
  EditName->SetQuietly(name);
  ShowName(name);
  EditSlogan->SetQuietly(SPrefs::GetString(DBKeys::SloganKey));
  SelectFrameClick(StoredProfile::ChosenFrame());
  const int avatar = StoredProfile::Avatar();
  SelectProfileClick(avatar, avatar == 0 ? WhichBlock::Google : WhichBlock::ProfileBlock);
  genderDropdown->SetQuietly(GameUtilities::GetGenderIndex());
  zodiacDropdown->SetQuietly(SPrefs::GetInt(DBKeys::ZodiacSigns));
  OnGenderDropdownValueChanged();
  OnZodiacDropdownValueChanged();
  shown = Chosen();
}

ProfileEditor::Choices ProfileEditor::Chosen() const {
  return {.name = std::string(Strings::Trim(EditName->GetText())),
          .slogan = std::string(Strings::Trim(EditSlogan->GetText())),
          .avatar = Selected_ProfileIndex,
          .frame = Selected_FrameIndex,
          .gender = genderIndex,
          .zodiacSign = zodiacSignIndex};
}

void ProfileEditor::OnGenderDropdownValueChanged() { genderIndex = Gender(genderDropdown->Value()); }

void ProfileEditor::OnZodiacDropdownValueChanged() { zodiacSignIndex = zodiacDropdown->Value(); }

void ProfileEditor::BeginName() {
  if (PlayerTexts::IsInvented(EditName->GetText())) EditName->SelectAll();
}

void ProfileEditor::ShowName(const std::string& name) { StoredProfile::ShowName(*nameOnBanner, name); }

void ProfileEditor::SelectProfileClick(int index, WhichBlock /*thisBlock*/) {
  Selected_ProfileIndex = index;
  profileImg->SetSprite(ProfilePictures().GetAvatarSprite(index));
  MarkChosenTile(ProfileList, index);
}

void ProfileEditor::SelectFrameClick(int index) {
  Selected_FrameIndex = index;
  FrameImg->SetSprite(ProfilePictures().GetFrameSprite(index));
  MarkChosenTile(FrameList, index);
}

void ProfileEditor::SetView(bool isAvtar) {
  AvtarBtn->SetTheme(isAvtar ? 0 : 1);
  FrameBtn->SetTheme(isAvtar ? 1 : 0);
  ProfileBlock->SetActive(isAvtar);
  FrameBlock->SetActive(!isAvtar);
}

void ProfileEditor::SetScroll(float seconds) {
  for (Scroll* const page : {ProfileScrollview.Get(), FrameScrollview.Get()})
    Tween::ScrollY(page, 1, seconds).SetEase(Ease::Linear).SetUnscaled();
}

void ProfileEditor::StoreChoices() const {
  const Choices now = Chosen();
  // If the name is empty or consists of invisible characters, the player keeps the old one.
  if (now.name != shown.name && ServesAsName(now.name)) SPrefs::SetString(DBKeys::Login_UserName, now.name);
  if (now.slogan != shown.slogan) SPrefs::SetString(DBKeys::SloganKey, now.slogan);
  if (now.avatar != shown.avatar) SPrefs::SetInt(DBKeys::AvtarKey, now.avatar);
  if (now.frame != shown.frame) SPrefs::SetInt(DBKeys::FrameKey, now.frame);
  if (now.gender != shown.gender) SPrefs::SetString(DBKeys::Gender, EnumName(now.gender));
  if (now.zodiacSign != shown.zodiacSign) SPrefs::SetInt(DBKeys::ZodiacSigns, now.zodiacSign);
}
