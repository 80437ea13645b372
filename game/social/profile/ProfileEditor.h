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

// What the two profile editors have in common: the tiles, the preview, the two lists and the inputs. Choices stay here
// until they are stored.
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
  // Typing replaces a name that the game has invented.
  void BeginName();
  void ShowName(const std::string& name);

  int Selected_ProfileIndex = 0;
  int Selected_FrameIndex = 0;
  Gender genderIndex = Gender::None;
  int zodiacSignIndex = 0;

 protected:
  explicit ProfileEditor(int lastFreePicture) : lastFreePicture(lastFreePicture) {}

  // The tile that stands before the avatars; made once.
  SelectBlock& AccountTile(WhichBlock kind, SpritePtr icon);
  // Makes the tiles, or locks them anew.
  void GenerateProfileAndFramesNew();
  void UpdateProfile(const std::string& name);
  void SetView(bool isAvtar);
  void SetScroll(float seconds);
  // What was changed here. The rest may be newer by now, from another device.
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

  // The last picture that is unlocked.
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
  // The options of the two lists stand in the order of Gender and of Zodiac.
  Ref<Dropdown> genderDropdown;
  Ref<Dropdown> zodiacDropdown;
  Ref<InputField> EditName;
  Ref<InputField> EditSlogan;
  Ref<ThemeChanger> AvtarBtn;
  Ref<ThemeChanger> FrameBtn;
};
