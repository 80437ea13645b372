/*
 * Puts an option on the guest or into the room as soon as the player taps it, then passes the pick
 * to the panel's `LoadOptions`. Which data pointer is set decides the path. A guest option may
 * first wait until the guest is back in view, so its pick can run later than the tap. A room
 * option is applied within the tap. Both leave their data in the panel, where the code behind OK
 * reads it, and the blinking of tried-on slots has to be stopped before another look is applied.
 */
#include "game/meta/makeover/choices/ChoiceSkinOption.h"

#include "engine/objects/Template.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/core/services/DebugClass.h"
#include "game/meta/makeover/characters/SpineTextureChange.h"
#include "game/meta/makeover/characters/SpinesViewHandler.h"
#include "game/meta/makeover/choices/MakeOverChoiceScrollGenerator.h"
#include "game/meta/makeover/episodes/CharacterSelectedSkinDataModel.h"
#include "game/meta/makeover/episodes/MainTaskParticles.h"
#include "game/meta/makeover/episodes/MakeOverRoomManager.h"
#include "game/meta/makeover/episodes/MakeoverEpisodeController.h"
#include "game/meta/mansion/maptasks/MyMapTask.h"
#include "game/meta/mansion/maptasks/MyMapTaskController.h"

REGISTER(ChoiceSkinOption);

namespace {

constexpr float kBlinkDelay = 3;
constexpr float kBlinkAlpha = 0.3f;
constexpr float kBlinkDownSeconds = 1;
constexpr float kBlinkUpSeconds = 0.5f;
constexpr float kWayBackSeconds = 0.5f;
// Positions are floats, so a guest this close to the target counts as having arrived.
constexpr float kSamePlace = 1e-5f;

MakeOverChoiceScrollGenerator& Panel() { return *MakeOverChoiceScrollGenerator::Instance; }

}  // namespace

void ChoiceSkinOption::Describe(Description<ChoiceSkinOption>& type) {
  type.Field("ChoiceImage", &ChoiceSkinOption::ChoiceImage)
      .Field("SelectionImage", &ChoiceSkinOption::SelectionImage)
      .Field("ChoiceText", &ChoiceSkinOption::ChoiceText)
      .Field("SelectedSprite", &ChoiceSkinOption::SelectedSprite)
      .Field("UnSelectedSprite", &ChoiceSkinOption::UnSelectedSprite)
      .Field("SelectedMark", &ChoiceSkinOption::SelectedMark)
      .Field("particleParent", &ChoiceSkinOption::particleParent)
      .Field("particle", &ChoiceSkinOption::particle)
      .Call("OnButtonClick", &ChoiceSkinOption::OnButtonClick)
      .Call("PlayClickParticle", &ChoiceSkinOption::PlayClickParticle);
}

bool ChoiceSkinOption::HasName(const ChoiceNameAndSprite& face) { return !Strings::Trim(face.ChoiceName).empty(); }

// Keeps the pointer and not a copy, so the data must outlive its use here. The room pointer isn't
// cleared. If both are set, the guest's data wins in `SetSelected` and `OnButtonClick`, so call
// `ClearDataAndReset` before an option changes from guest to room. Null leaves the option as it
// was.
void ChoiceSkinOption::SetChoiceTextAndImage(const CharacterChoices* choice) {
  if (!choice) return DebugClass::DebugErrorMessage("ChoiceData Is Null");
  choiceData = choice;
  ShowFace(choice->ChoiceNameAndSprite);
}

void ChoiceSkinOption::SetChoiceTextAndImage(const MapObjectTaskChoice* choice) {
  if (!choice) return DebugClass::DebugErrorMessage("MapObjectTaskChoice Is Null");
  ChoiceData2 = choice;
  ShowFace(choice->ChoiceNameAndSprite);
}

void ChoiceSkinOption::SetChoiceTextAndImage(SpritePtr picture) { ChoiceImage->SetSprite(std::move(picture)); }

void ChoiceSkinOption::ShowFace(const ChoiceNameAndSprite& face) {
  ChoiceText->Object().SetActive(HasName(face));
  ChoiceText->SetText(face.ChoiceName);
  SetChoiceTextAndImage(face.ChoiceSprite);
}

// Makes the option ready for other data. `SpineID` and the selection mark keep their old values.
void ChoiceSkinOption::ClearDataAndReset() {
  FinishBlickPart();
  choiceData = nullptr;
  ChoiceData2 = nullptr;
  ChoiceText->SetText("");
  SetChoiceTextAndImage(SpritePtr());
  OptionID = ParentID = 0;
}

// The two sprites must differ. If they were the same, an unselected option would count as
// selected, and `OnButtonClick` would ignore it.
bool ChoiceSkinOption::IsSelected() const { return SelectionImage->GetSprite() == SelectedSprite; }

void ChoiceSkinOption::ShowMark(bool isSelected) {
  SelectionImage->SetSprite(isSelected ? SelectedSprite : UnSelectedSprite);
  if (SelectedMark) SelectedMark->SetActive(isSelected);
}

// Applies the option besides marking it. Sparkles appear only if the panel has already made this
// its `currentChoiceSkinOption`.
void ChoiceSkinOption::SetSelected() {
  ShowMark(true);
  PlayChoiceParticle();
  choiceData ? PlaySpineSlotChange() : PlayMapTaskObject();
}

// Doesn't undo the look. Slots, textures and colours stay on the guest until something else
// changes them.
void ChoiceSkinOption::SetNotSelect() {
  FinishBlickPart();
  ShowMark(false);
}

// The delay must end too. If an option were applied again after 2 seconds and the old delay still
// ran, the new blinks would start after 1 second instead of 3.
void ChoiceSkinOption::FinishBlickPart() {
  mainsquance.Kill();
  for (const Tween& blink : std::exchange(myTweeners, {})) blink.Kill();
}

void ChoiceSkinOption::PlayChoiceParticle() const {
  const MakeOverChoiceScrollGenerator& panel = Panel();
  const MainTask& task = *panel.CurrentSelectedMaintask;
  if (!panel.IsCutsceneTaskPlaying() || panel.currentChoiceSkinOption.Get() != this) return;
  if (!task.CanPlayChoiceParticle || !task.ChoiceParticle) return;

  // Stays null for a guest option without a name or without a guest on stage, and then nothing is
  // spawned.
  GameObject* parent = nullptr;
  if (panel.IsMapObjectScroll) {
    parent = &panel.EpisodeController->makeoverRoomManager()->Object();
  } else if (choiceData && HasName(choiceData->ChoiceNameAndSprite) && Character()) {
    parent = Character()->rootbone;
  }
  auto* const sparkles = parent ? task.ChoiceParticle->Spawn<MainTaskParticles>(parent) : nullptr;
  if (sparkles) sparkles->PlayAfterComplete({this, [] { DebugClass::DebugNormalMessage("SetSelected Done"); }});
}

void ChoiceSkinOption::PlaySpineSlotChange() {
  // Set before the guest is looked up, so the panel knows the pick even if there is no guest to
  // show it on.
  Panel().SelectedChoiceData = choiceData;
  SpineTextureChange* const character = Character();
  if (!character) return;
  // Has to come before the slots change. A blink that still ran would overwrite the new alpha, and
  // a second one would be added for the same slot.
  FinishBlickPart();
  for (const SpineSlotAction& action : choiceData->SpineSlotActions) {
    character->ToggleAttachment(action.SlotName, action.State);
  }
  character->PlayChoiceSpineAnimation(choiceData->ChoiceTimeAnimationName);
  // These run after the slot actions, so they win if both name the same slot. Texture and colour
  // also change on slots that aren't enabled here.
  for (const SpineSlotDetails& slot : choiceData->SpineSlotDetails) {
    if (slot.canEnableObject) character->ToggleAttachment(slot.SlotName, 1);
    if (slot.canEnableObject && slot.canFadeObject) myTweeners.push_back(MakeBlink(*character, slot.SlotName));
    if (slot.SlotSprite) character->ChangeTexture(slot.SlotName, slot.SlotSprite);
    if (slot.IsColorChange) character->ChangeColor(slot.SlotName, slot.SlotColor);
  }
  if (myTweeners.empty()) return;
  // The blinks were created paused. Starting them together keeps all slots in step, after 3
  // seconds at full alpha.
  mainsquance = Tween::After(this, kBlinkDelay, [this] {
                  for (const Tween& blink : myTweeners) blink.SetPaused(false);
                }).SetScaled();
}

// One round takes 1.5 seconds: alpha falls from 1 to 0.3 in the first second and is back at 1 half
// a second later, so the loop repeats without a jump. It runs until `FinishBlickPart` kills it.
Tween ChoiceSkinOption::MakeBlink(SpineTextureChange& character, const std::string& slot) {
  const auto show = [&character, slot](float alpha) { character.ToggleAttachment(slot, alpha); };
  return Tween::Sequence(character)
      .Append(Tween::Value(character, 1.0f, kBlinkAlpha, kBlinkDownSeconds, show).SetEase(Ease::InOutSine))
      .Append(Tween::Value(character, kBlinkAlpha, 1.0f, kBlinkUpSeconds, show).SetEase(Ease::InOutSine))
      .SetLoops(Tween::kEndless)
      .SetPaused();
}

void ChoiceSkinOption::PlayMapTaskObject() const {
  // Null is stored as well. It replaces an earlier pick, and OK then gives up instead of playing
  // the wrong thing.
  Panel().SelectedMapChoiceData = ChoiceData2;
  if (!ChoiceData2 || !MyMapTaskController::instance) return;
  const int taskId = Panel().CurrentSelectedMaintask->MainTaskID;
  // While a cutscene asks for this choice, the option isn't stored before the player presses OK. Otherwise the player's
  // other device could take it for the chosen one.
  const bool isKept = !Panel().IsCutsceneTaskPlaying();
  // Several places in the room can belong to one task, and each of them shows the option.
  for (MyMapTask* const task : MyMapTaskController::instance->GetTaskOfCurrentArea()) {
    if (!task || task->GetTaskID() != taskId) continue;
    task->TryState(ChoiceData2->ElementID, isKept);
  }
  DebugClass::DebugNormalMessage("PlayMapTaskObjects", ChoiceData2->ElementID, " MainTask ", taskId);
}

void ChoiceSkinOption::OnButtonClick() {
  if (IsSelected()) return;
  if (choiceData) return CheckForCharacterPos([this] { PickForCharacter(); });
  if (!ChoiceData2) return DebugClass::DebugErrorMessage("Null ChoiceData");
  // Must precede `KeepPickedFurniture`, which sends on what `TryState` has stored.
  PlayMapTaskObject();
  Panel().LoadOptions(OptionID, 0, 0, true, true, 0);
  Panel().KeepPickedFurniture();
}

// Runs the action at once if there is no view, no guest, or the guest is already in place.
// Otherwise the guest moves for half a second first.
void ChoiceSkinOption::CheckForCharacterPos(Tween::Action action) {
  // If another option is still waiting for the guest to arrive, apply it now. It may be in another column: a haircut,
  // for which the player has just picked a colour.
  Panel().delayedPick.Complete();
  const SpinePlayData* const view = Panel().CurrentSelectedMaintask->GetSpinePlayerData();
  const SpineTextureChange* const character = Character();
  if (!view || !character) return action();
  if ((character->Object().LocalPosition() - view->SpinePosition).Length() < kSamePlace) return action();
  Panel().EpisodeController->spinesViewHandler->SetAnimatedCurrentSpineView(*view, kWayBackSeconds);
  // The option is applied when the guest has arrived. Mark it now, so that the player sees that the tap was noticed.
  Panel().Mark(*this);
  // The panel holds the wait, not the option. That way a tap on any other option, or on OK, can
  // complete it early.
  Panel().delayedPick = Tween::After(this, kWayBackSeconds, std::move(action)).SetScaled();
}

void ChoiceSkinOption::PickForCharacter() {
  MakeOverChoiceScrollGenerator& panel = Panel();
  // Up to half a second may have passed since the tap, and the panel may have closed meanwhile.
  if (!panel.IsOpen() || !panel.CurrentDataModel) return;
  PlaySpineSlotChange();
  const CharacterSelectedSkinDataModel picked = *panel.CurrentDataModel;
  // With `OptionID` 7, the ids passed are 7, 0, 0 for column 0, then `C1`, 7, 0 for column 1, and
  // `C1`, `C2.Item1`, 7 for later ones. If the flag in `Item2` is false, nothing is loaded, though
  // the guest already shows the option.
  if (ParentID == 0) {
    panel.LoadOptions(OptionID, 0, 0, true, true, ParentID);
  } else if (ParentID == 1) {
    if (picked.C2.Item2) panel.LoadOptions(picked.C1, OptionID, 0, false, true, ParentID);
  } else if (picked.C3.Item2) {
    panel.LoadOptions(picked.C1, picked.C2.Item1, OptionID, false, false, ParentID);
  }
}

void ChoiceSkinOption::PlayClickParticle() {
  // `LastClicked` is shared by all options, so repeated taps on one option spawn a single effect.
  // Tapping A, A, B, A gives three.
  if (std::exchange(LastClicked, Object().Id()) != Object().Id() && particle) particle->Spawn(particleParent);
}

// Can return null, so callers have to check.
SpineTextureChange* ChoiceSkinOption::Character() const {
  return Panel().EpisodeController->spinesViewHandler->GetTargetSpine(SpineID);
}
