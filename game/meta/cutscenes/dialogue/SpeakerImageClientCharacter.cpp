/*
 * Puts the guest's name on one side of the dialogue, and takes it away again. Showing the name
 * also turns off the pins of the name banners in use, and hiding it turns them on again, so the
 * two calls belong together.
 */
#include "game/meta/cutscenes/dialogue/SpeakerImageClientCharacter.h"

#include "engine/objects/GameObject.h"
#include "engine/ui/Text.h"
#include "game/meta/cutscenes/dialogue/NameBanner.h"
#include "game/meta/cutscenes/engine/MakeoverStage.h"
#include "game/meta/mansion/characters/CharacterNameCollection.h"

REGISTER(SpeakerImageClientCharacter);

void SpeakerImageClientCharacter::Describe(Description<SpeakerImageClientCharacter>& type) {
  using Panel = SpeakerImageClientCharacter;
  type.Field("RightSideObject", &Panel::RightSideObject)
      .Field("RightSideClientName", &Panel::RightSideClientName)
      .Field("LeftSideObject", &Panel::LeftSideObject)
      .Field("LeftSideClientName", &Panel::LeftSideClientName)
      .Field("AllNameBanners", &Panel::AllNameBanners);
}

void SpeakerImageClientCharacter::ShowClientCharacter(bool isRightSide) {
  // The two sides always get opposite values, so a call for the other side moves the name without
  // a call of HideClientCharacter in between.
  RightSideObject->SetActive(isRightSide);
  LeftSideObject->SetActive(!isRightSide);
  (isRightSide ? RightSideClientName : LeftSideClientName)
      ->SetTerm(CharacterNameCollection::Instance->GetMultiLanguagedCharacterName(MakeoverStage::AreaOfGuest()));
  for (const Ref<NameBanner>& banner : AllNameBanners) {
    // Banners that are inactive in the tree at this moment keep their pin as it is.
    if (banner->Object().IsActiveInTree()) banner->TurnOffPin();
  }
}

void SpeakerImageClientCharacter::HideClientCharacter() {
  RightSideObject->SetActive(false);
  LeftSideObject->SetActive(false);
  for (const Ref<NameBanner>& banner : AllNameBanners) {
    if (banner->Object().IsActiveInTree()) banner->TurnOnPin();
  }
}
