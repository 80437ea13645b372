/*
 * Chooses which note to show and remembers which effects have been explained. OnBoardChanged looks
 * for a free tile with an unknown effect, ExplainRefusal answers a refused tap, and both hand over
 * to ShowNote, which starts the ShowFor routine. When its time is up, the routine marks the effect
 * as known and looks at the board again, so several new effects are explained one after another.
 */
#include "game/minigames/tilematch/tutorial/TileNotes.h"

#include <algorithm>

#include "engine/objects/GameObject.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/minigames/kit/save/SaveController.h"
#include "game/minigames/tilematch/board/TileBehavior.h"
#include "game/minigames/tilematch/board/TileEffect.h"
#include "game/minigames/tilematch/flow/LevelController.h"

namespace tilematch {

namespace {

constexpr float kReadingSeconds = 5;

// Returns the stored mark that the player has already read the note about this effect.
bool& IsKnown(TileEffectType effect) {
  // Returns a reference into the save object, so assigning to it changes the stored value. The
  // caller must then ask for a save.
  return SaveController::GetSaveObject<SimpleBoolSave>("NOTE:" + EnumName(effect))->Value;
}

}  // namespace

REGISTER(TileNotes);

void TileNotes::Note::Describe(Description<Note>& type) {
  type.Field("effect", &Note::effect).Field("picture", &Note::picture).Field("text", &Note::text);
}

void TileNotes::Describe(Description<TileNotes>& type) {
  type.Field("card", &TileNotes::card)
      .Field("picture", &TileNotes::picture)
      .Field("text", &TileNotes::text)
      .Field("notes", &TileNotes::notes);
}

void TileNotes::OnBoardChanged(const std::vector<TileBehavior*>& free) {
  // An automatic note waits for the one on show, whereas ExplainRefusal replaces it.
  if (LevelController::IsCustomLevel() || instance->showing.IsRunning()) return;
  const auto fresh = std::ranges::find_if(
      free, [](const TileBehavior* tile) { return tile->Effect() && !IsKnown(tile->Effect()->EffectType()); });
  if (fresh != free.end()) instance->ShowNote((*fresh)->Effect()->EffectType());
}

void TileNotes::ExplainRefusal(const TileBehavior& tile) {
  if (LevelController::IsCustomLevel()) return;
  // A clickable tile with an effect was refused because of that effect. In other cases the note
  // for None is used.
  instance->ShowNote(tile.IsClickable() && tile.Effect() ? tile.Effect()->EffectType() : TileEffectType::None);
}

void TileNotes::ShowNote(TileEffectType effect) {
  const auto note = std::ranges::find(notes, effect, &Note::effect);
  if (note == notes.end() || !Object().IsActiveInTree()) return;
  picture->SetSprite(note->picture);
  text->SetText(note->text);
  // A note that is cut short here never reaches the line that marks it as known, so it can appear
  // by itself again later.
  showing.Stop();
  showing = Run(ShowFor(effect));
}

Routine TileNotes::ShowFor(TileEffectType effect) {
  card->SetActive(false);
  // Off and on again, so that the card is activated anew even if the last note was still showing.
  card->SetActive(true);
  co_await Seconds(kReadingSeconds);
  IsKnown(effect) = true;
  SaveController::MarkAsSaveIsRequired();
  card->SetActive(false);
  // Must be cleared before OnBoardChanged, which returns at once while a routine is running.
  showing = {};
  OnBoardChanged(LevelController::GetClickableTiles());
}

void TileNotes::OnDisabled() {
  showing.Stop();
  if (card) card->SetActive(false);
}

}  // namespace tilematch
