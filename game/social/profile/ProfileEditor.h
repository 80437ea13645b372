#pragma once

#include <vector>

#include "engine/objects/Template.h"
#include "game/social/profile/ProfileEnums.h"
#include "game/social/profile/SelectBlock.h"

class Dropdown;
class InputField;
class Scroll;
class Text;
class ThemeChanger;

// The base class of the two profile editors: the tiles with avatars and frames, the preview, the dropdowns for gender
// and zodiac sign, and the text fields. Only StoreChoices stores what the player has changed.
class ProfileEditor {
 public:
  using WhichBlock = SelectBlock::WhichBlock;

  static void Describe(Description<ProfileEditor>& type);
  virtual ~ProfileEditor() = default;

  void AvtarBtnClick() { SetView(true); }
  void FrameBtnClick() { SetView(false); }
  virtual void SelectProfileClick(int index, WhichBlock thisBlock);
  void SelectFrameClick(int index);
  void OnGenderDropdownValueChanged();
  void OnZodiacDropdownValueChanged();
  // Called when the player begins to edit the name. If the game has invented the name, selects all of it, so that
  // typing replaces it.
  void BeginName();
  void ShowName(const std::string& name);

  int Selected_ProfileIndex = 0;
  int Selected_FrameIndex = 0;
  Gender genderIndex = Gender::None;
  int zodiacSignIndex = 0;

 protected:
  explicit ProfileEditor(int lastFreePicture) : lastFreePicture(lastFreePicture) {}

  // Returns the tile in front of the avatars, with the account's photo or an offer to sign in. Created on the first
  // call.
  SelectBlock& AccountTile(WhichBlock kind, SpritePtr icon);
  // Creates the tiles of all avatars and frames, or updates which of them are locked.
  void GenerateProfileAndFramesNew();
  void UpdateProfile(const std::string& name);
  void SetView(bool isAvtar);
  void SetScroll(float seconds);
  // Stores only the values that the player has changed in this editor. Another device may have changed the others in
  // the meantime.
  void StoreChoices() const;

  Ref<Image> profileImg;

 private:
  using Tiles = std::vector<Ref<SelectBlock>>;

  struct Choices {
    std::string name;
    std::string slogan;
    int avatar = 0;
    int frame = 0;
    Gender gender = Gender::None;
    int zodiacSign = 0;
  };

  Choices Chosen() const;

  // Returns the index of the last picture that is unlocked. Pictures up to `min` always are.
  int GetMinMaxIndex(int min, int Max) const;
  void FillTiles(Tiles& tiles, WhichBlock kind, const std::vector<SpritePtr>& pictures, int chosen);
  SelectBlock& AddTile(Tiles& tiles, const Scroll& page);

  int lastFreePicture;
  Choices shown;
  TemplatePtr selectblocktemplate;
  Tiles ProfileList;
  Tiles FrameList;
  Ref<SelectBlock> accountTile;
  Ref<GameObject> ProfileBlock;
  Ref<GameObject> FrameBlock;
  Ref<Scroll> ProfileScrollview;
  Ref<Scroll> FrameScrollview;
  Ref<Image> FrameImg;
  Ref<Text> nameOnBanner;
  // The options of these two dropdowns are in the order of Gender and of Zodiac.
  Ref<Dropdown> genderDropdown;
  Ref<Dropdown> zodiacDropdown;
  Ref<InputField> EditName;
  Ref<InputField> EditSlogan;
  Ref<ThemeChanger> AvtarBtn;
  Ref<ThemeChanger> FrameBtn;
};
