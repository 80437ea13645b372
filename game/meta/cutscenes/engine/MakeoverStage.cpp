#include "game/meta/cutscenes/engine/MakeoverStage.h"

#include "engine/draw/Camera.h"
#include "engine/draw/Crop.h"
#include "engine/draw/SkeletonView.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Image.h"
#include "engine/ui/Rect.h"
#include "game/core/helpers/SkeletonAnimationExtensions.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/MyDB.h"
#include "game/meta/cutscenes/engine/CutsceneManager.h"
#include "game/meta/cutscenes/engine/GuestPicture.h"
#include "game/meta/makeover/characters/GuestMood.h"
#include "game/meta/makeover/characters/MakeOverSpineIdleHandler.h"
#include "game/meta/makeover/characters/MakeoverSpineSlotsLoader.h"
#include "game/meta/makeover/characters/MatchingTint.h"
#include "game/meta/makeover/characters/SpineTextureChange.h"
#include "game/meta/makeover/characters/SpinesViewHandler.h"
#include "game/meta/makeover/choices/MakeOverChoiceScrollGenerator.h"
#include "game/meta/makeover/episodes/MakeoverAllEpisodeManager.h"
#include "game/meta/makeover/episodes/MakeoverEpisodeController.h"

namespace MakeoverStage {

namespace {

std::string IdleOfGuest() {
  return Ref<MakeOverSpineIdleHandler>(View()->MainSpineCharacter->Get<MakeOverSpineIdleHandler>())->GetIdleAnimtion();
}

// Returns 0 if no cutscene is running, or if it belongs to no episode.
int EpisodeOfCutscene() {
  const Ref<CutsceneManager> cutscenes = CutsceneManager::Instance;
  const Cutscene* const running = cutscenes ? cutscenes->currentCutscene.get() : nullptr;
  return running ? std::max(running->EpisodeNumber, 0) : 0;
}

}  // namespace

int Episode() {
  if (const int told = EpisodeOfCutscene()) return told;
  const Ref<MakeoverAllEpisodeManager> episodes = MakeoverAllEpisodeManager::Instance;
  return episodes && episodes->CurrentEpisode > 0 ? episodes->CurrentEpisode : MyDB::GetIntData(DBKeys::StoryEpisodeNo);
}

int AreaOfGuest() {
  const int told = EpisodeOfCutscene();
  return told ? told : MyDB::GetIntData(DBKeys::ActiveAreaNo);
}

SpinesViewHandler* View() {
  const Ref<MakeoverEpisodeController> episode = MakeoverEpisodeController::Instance;
  return episode ? episode->spinesViewHandler.Get() : nullptr;
}

bool IsGuestShown() { return View() && View()->MainSpineCharacter->IsActiveInTree(); }

void Reset() {
  const Ref<MakeOverChoiceScrollGenerator> choices = MakeOverChoiceScrollGenerator::Instance;
  if (!choices) return;
  if (choices->EpisodeController && choices->EpisodeController->spinesViewHandler) {
    choices->EpisodeController->spinesViewHandler->SetDefault();
  }
  choices->TurnOffUI();
}

void SendGuestOut() {
  if (View()) View()->SetRoomView(true);
}

GameObject* CopyGuest(GameObject& holder, bool looksLeft) {
  if (!View()) return nullptr;
  const GameObject& guest = *View()->MainSpineCharacter;
  GameObject& copy = GameObject::Create("guest", &holder);
  copy.Add<Rect>();
  copy.SetLocalScale(View()->ChatSpineScale);
  copy.SetLocalPosition({0, -View()->EyeHeight * View()->ChatSpineScale.y, 0});
  SkeletonView& skeleton = copy.Add<SkeletonView>();
  skeleton.SetSkeleton(Ref<SkeletonView>(guest.Get<SkeletonView>())->GetSkeleton());
  skeleton.SetFlipX(looksLeft);
  SpineTextureChange& character = copy.Add<SpineTextureChange>();
  character.skeletonAnimation = &skeleton;

  const Ref<MakeoverSpineSlotsLoader> slots = guest.Get<MakeoverSpineSlotsLoader>();
  MakeoverEpisodeController::Instance->LoadSavedSpineStatesForChatCharacter(&character, slots->SpineId);
  Ref<MakeOverSpineIdleHandler>(guest.Get<MakeOverSpineIdleHandler>())->PlayChatIdleAnimation(&character);
  slots->InitForChatCharacter(&character);
  // If the player has chosen a colour in this cutscene, it isn't stored yet. So copy the colours from the guest.
  for (SkeletonSlot& slot : guest.Get<SkeletonView>()->Slots()) {
    SkeletonAnimationExtensions::ChangeSlotColor(skeleton, slot.Name(), slot.color);
  }
  if (const auto* const beard = guest.Get<MatchingTint>()) beard->Apply(skeleton);
  return &copy;
}

void ShowGuestAsChosen(GameObject& eyes, int episode) {
  const Ref<MakeoverEpisodeController> shown = MakeoverEpisodeController::Instance;
  const bool isOnStage = shown && shown->EpisodeID == episode && shown->IsRestored();
  for (GameObject* const earlier : eyes.Children()) earlier->Destroy();
  if (isOnStage) CopyGuest(eyes, true);
  const SpritePtr kept = isOnStage ? nullptr : GuestPicture::Of(episode);
  if (isOnStage || kept) eyes.Parent()->Find("ground")->Get<Image>()->SetSprite(Concat("card/ground-", episode));
  Image& picture = *eyes.Parent()->Find("kept")->Get<Image>();
  picture.Object().SetActive(kept != nullptr);
  picture.SetSprite(kept);
  eyes.Parent()->SetActive(isOnStage || kept);
}

void LetGuestSpeak(GameObject* copy, std::string_view mood) {
  if (!View()) return;
  GameObject& guest = copy ? *copy : *View()->MainSpineCharacter;
  guest.GetOrAdd<GuestMood>().Show(mood);
  guest.Get<SkeletonView>()->Play(0, mood == "surprised" ? "surprised" : "talk");
  guest.Get<SkeletonView>()->Queue(0, IdleOfGuest(), true);
}

void LetGuestListen(GameObject* copy, std::string_view mood) {
  if (!View()) return;
  GameObject& guest = copy ? *copy : *View()->MainSpineCharacter;
  guest.GetOrAdd<GuestMood>().Show(mood);
  SkeletonView& skeleton = *guest.Get<SkeletonView>();
  const Track* const running = skeleton.Current(0);
  if (!running || running->Name() != IdleOfGuest()) skeleton.Play(0, IdleOfGuest(), true);
}

void LetGuestRest() {
  GuestMood* const mood = View() ? View()->MainSpineCharacter->Get<GuestMood>() : nullptr;
  if (mood) mood->Show("");
}

void KeepGuestBehind(std::optional<Box> part) {
  const Camera* const camera = Camera::Main();
  if (!View() || !camera) return;
  GameObject& stage = *View()->SpinesParent;
  Crop& crop = stage.GetOrAdd<Crop>();
  crop.SetEnabled(part.has_value());
  if (!part) return;
  constexpr float kBeyondTheScreen = 40;
  const Vec2 upperLeft = camera->ScreenToWorld({part->min.x, part->max.y}) - stage.Position().XY();
  const Vec2 upperRight = camera->ScreenToWorld(part->max) - stage.Position().XY();
  crop.SetSize(Vec2(2 * kBeyondTheScreen, 2 * kBeyondTheScreen));
  crop.SetMargins({.left = kBeyondTheScreen + upperLeft.x,
                   .right = kBeyondTheScreen - upperRight.x,
                   .bottom = kBeyondTheScreen + upperRight.y});
}

}  // namespace MakeoverStage
