#pragma once

#include <vector>

#include "engine/objects/Component.h"
#include "engine/objects/Template.h"

class Image;
class MansionCharacterAboutManager;
class Text;
struct MansionCharacterAbout;

// The album of the story's characters: all faces on the left, the page of the selected one on the right. Characters who
// haven't arrived yet are shown as shadows. Template: mansion/character-pages.
class CharacterPages final : public Component {
 public:
  static void Describe(Description<CharacterPages>& type);

  void OnEnabled() override;

 private:
  void AddFace(const MansionCharacterAbout& character);
  void Show(int index);
  void ShowPicture(Image* image, GameObject& eyes, const MansionCharacterAbout& character) const;

  Ref<MansionCharacterAboutManager> characters;
  TemplatePtr faceTemplate;
  Ref<GameObject> faces;
  Ref<Image> picture;
  Ref<GameObject> guestAsChosen;
  Ref<GameObject> page;
  Ref<GameObject> shadowPage;
  Ref<Text> episode;
  Ref<Text> name;
  Ref<Text> role;
  Ref<Text> age;
  Ref<Text> zodiac;
  Ref<Text> likes;
  Ref<Text> dislikes;
  Ref<Text> motto;
  Ref<Text> story;
  std::vector<Ref<GameObject>> shownFaces;
};
