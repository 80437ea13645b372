#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/draw/Sprite.h"
#include "engine/motion/Tween.h"
#include "engine/objects/Component.h"

class Image;
class SpineTextureChange;
class Template;
class Text;
struct CharacterChoices;
struct ChoiceNameAndSprite;
struct MapObjectTaskChoice;

// One option in a column of the choice panel, for the guest or for the room. When it is selected, guest or room show it
// at once.
class ChoiceSkinOption final : public Component {
 public:
  static void Describe(Description<ChoiceSkinOption>& type);
  // An option without a name has no caption, and no animation plays after OK.
  static bool HasName(const ChoiceNameAndSprite& face);

  void SetChoiceTextAndImage(const CharacterChoices* choice);
  void SetChoiceTextAndImage(const MapObjectTaskChoice* choice);
  void SetChoiceTextAndImage(SpritePtr picture);
  void SetOptionID(int id, int /*ScrollID*/) { OptionID = id; }
  void SetSpineID(int id) { SpineID = id; }
  void SetParentID(int column) { ParentID = column; }
  void ClearDataAndReset();

  void ShowMark(bool isSelected);
  void SetSelected();
  void SetNotSelect();
  bool IsSelected() const;
  // Stops the blinking. The slots keep the alpha that they have at this moment.
  void FinishBlickPart();

  void OnButtonClick();
  void PlayClickParticle();

 private:
  static inline int LastClicked = 0;

  void ShowFace(const ChoiceNameAndSprite& face);
  void PlayChoiceParticle() const;
  void PlaySpineSlotChange();
  Tween MakeBlink(SpineTextureChange& character, const std::string& slot);
  void PlayMapTaskObject() const;
  void CheckForCharacterPos(Tween::Action action);
  void PickForCharacter();
  SpineTextureChange* Character() const;

  Ref<Image> ChoiceImage;
  // Shows `SelectedSprite` or `UnSelectedSprite`. This sprite is the only record of whether the option is selected.
  Ref<Image> SelectionImage;
  Ref<Text> ChoiceText;
  SpritePtr SelectedSprite;
  SpritePtr UnSelectedSprite;
  Ref<GameObject> SelectedMark;
  Ref<GameObject> particleParent;
  std::shared_ptr<const Template> particle;

  const CharacterChoices* choiceData = nullptr;
  const MapObjectTaskChoice* ChoiceData2 = nullptr;
  int OptionID = 0;
  int ParentID = 0;
  int SpineID = 0;
  std::vector<Tween> myTweeners;
  Tween mainsquance;
};
