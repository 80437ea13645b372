/*
 * Shows an album with a face for each character and a page for the chosen one. OnEnabled removes
 * the old faces, adds new ones through AddFace and opens a page with Show, which also answers the
 * taps on faces. The faces are kept in the order of GetCharacters, so one index serves both lists
 * and must keep doing so. HasArrived decides throughout between the full look and the shadow.
 */
#include "game/meta/mansion/characters/CharacterPages.h"

#include <algorithm>

#include "engine/files/Assets.h"
#include "engine/motion/Tween.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Rect.h"
#include "engine/ui/Scroll.h"
#include "engine/ui/Text.h"
#include "game/meta/cutscenes/engine/MakeoverStage.h"
#include "game/meta/mansion/characters/MansionCharacterAbout.h"
#include "game/meta/mansion/characters/MansionCharacterAboutManager.h"
#include "game/meta/mansion/episodes/CharactersInfoHolder.h"
#include "game/meta/mansion/episodes/MansionEpisodeAbout.h"

REGISTER(CharacterPages);

namespace {

// Tints characters who haven't arrived yet. Light enough that a dark face doesn't become a black box.
constexpr Color kShadow = Color::Rgb(0x9C8CB4);

// Area and name must both match a card, since the area alone doesn't prove that this character is
// its guest. If the cards can't be loaded, nobody counts as a guest.
bool IsGuest(const MansionCharacterAbout& character) {
  const auto cards = Assets::Load<CharactersInfoHolder>(CharactersInfoHolder::kPath);
  return cards && std::ranges::any_of(cards->AllEpisodesDetails, [&](const auto& card) {
           return card.EpisodeIndex == character.UnlockedArea && card.CharacterName == character.Name;
         });
}

// True if the first scene of the character's episode has begun. The area's number alone doesn't tell: it already rises
// with the chest at the end of the episode before.
bool HasArrived(const MansionCharacterAbout& character) {
  const int area = character.UnlockedArea;
  // Characters of areas up to 1 are there from the start. One of area 4 arrives when episode 4 has
  // a task unlocked or is completed.
  return area <= 1 || MansionEpisodeAbout::IsEpisodeCompleted(area) ||
         MansionEpisodeAbout::IsEpisodeTaskUnlockedInData(area);
}

}  // namespace

void CharacterPages::Describe(Description<CharacterPages>& type) {
  using Self = CharacterPages;
  type.Inject(&Self::characters)
      .Field("faceTemplate", &Self::faceTemplate)
      .Field("faces", &Self::faces)
      .Field("picture", &Self::picture)
      .Field("guestAsChosen", &Self::guestAsChosen)
      .Field("page", &Self::page)
      .Field("shadowPage", &Self::shadowPage)
      .Field("episode", &Self::episode)
      .Field("name", &Self::name)
      .Field("role", &Self::role)
      .Field("age", &Self::age)
      .Field("zodiac", &Self::zodiac)
      .Field("likes", &Self::likes)
      .Field("dislikes", &Self::dislikes)
      .Field("motto", &Self::motto)
      .Field("story", &Self::story);
}

// Builds the album again each time, because another guest may have arrived. Opens the page of the character who arrived
// last.
void CharacterPages::OnEnabled() {
  // Emptying the list before the loop makes the new faces count from 0 again, as their indices
  // must match the characters.
  for (const Ref<GameObject>& face : std::exchange(shownFaces, {})) {
    if (face) face->Destroy();
  }
  int newest = 0;
  for (const MansionCharacterAbout& character : characters->GetCharacters()) {
    // The size before AddFace is the index that this face will get. Later characters overwrite it:
    // if those at 0, 1 and 3 have arrived, the result is 3. If none has, it stays 0.
    if (HasArrived(character)) newest = int(shownFaces.size());
    AddFace(character);
  }
  // Without characters there is no index that Show could use.
  if (shownFaces.empty()) return;
  Show(newest);
  // Scroll a moment later, when the grid has placed the faces.
  Tween::After(this, 0, [this, newest] { faces->GetAbove<Scroll>()->Show(*shownFaces[newest]->Get<Rect>()); });
}

void CharacterPages::AddFace(const MansionCharacterAbout& character) {
  GameObject& face = faceTemplate->Spawn(faces);
  face.SetName("face-" + character.TemplateName);
  ShowPicture(face.Find("picture")->Get<Image>(), *face.Find("live/eyes"), character);
  // Read before the face is added, so it is the face's own index. The button keeps a copy of it.
  const int index = int(shownFaces.size());
  face.Get<Button>()->OnClick.Add(this, [this, index] { Show(index); });
  shownFaces.push_back(&face);
}

void CharacterPages::ShowPicture(Image* image, GameObject& eyes, const MansionCharacterAbout& character) const {
  characters->SetBioSprite(image, character.TemplateName, {});
  const bool hasArrived = HasArrived(character);
  // Grey and tint are set in both cases, because the large picture is used again for each
  // character and would otherwise keep the shadow of the one before.
  image->SetGrey(hasArrived ? 0 : 1);
  image->SetColor(hasArrived ? Color::White() : kShadow);
  // Characters who aren't guests, and guests who haven't arrived, pass 0 instead of an area.
  MakeoverStage::ShowGuestAsChosen(eyes, hasArrived && IsGuest(character) ? character.UnlockedArea : 0);
}

void CharacterPages::Show(int index) {
  // Goes through all faces, so that the mark of the face chosen before is removed too.
  for (int i = 0; i < int(shownFaces.size()); ++i) shownFaces[i]->Find("chosen")->SetActive(i == index);
  const MansionCharacterAbout& character = characters->GetCharacters()[index];
  const bool hasArrived = HasArrived(character);
  ShowPicture(picture, *guestAsChosen, character);
  page->SetActive(hasArrived);
  shadowPage->SetActive(!hasArrived);
  // The shadow page tells only the episode. The other texts may still be those of an earlier
  // character, but their page is switched off by now.
  if (!hasArrived) return episode->SetTerm("character.shadow", character.UnlockedArea);
  name->SetTerm(character.Name);
  role->SetTerm(character.Role);
  // The age is a number and is shown as it is, while the other fields are set as terms.
  age->SetPlain(Concat(character.Age));
  zodiac->SetTerm(character.Zodiac);
  likes->SetTerm(character.Likes);
  dislikes->SetTerm(character.Dislikes);
  motto->SetTerm(character.Motto);
  story->SetTerm(character.Description);
}
