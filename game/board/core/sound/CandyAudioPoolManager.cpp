/*
 * Turns a sound of the board into clips: PlaySound looks it up in a fixed table, and CreateAudio
 * starts each clip it finds on a separate object from the pool. The static Play is the entry that
 * needs no check for a manager. Whether a clip is then heard is up to Match3SoundComponent, which
 * drops one that has just been played.
 */
#include "game/board/core/sound/CandyAudioPoolManager.h"

#include "engine/audio/AudioSource.h"
#include "engine/objects/Template.h"
#include "game/board/core/sound/Match3SoundComponent.h"
#include "game/core/pool/GarbageBoy.h"

REGISTER(CandyAudioPoolManager);

namespace {

using enum Match3BoardSoundEnums;

// If a sound has two rows, both clips play. A sound without a row is silent.
constexpr std::pair<Match3BoardSoundEnums, std::string_view> kClips[] = {
    {SimpleBoxClick, "block/wood-tap"},
    {SimpleBoxDestroy1, "block/wood-end"},
    {SimpleBoxDestroy2, "block/wood-hit"},
    {PinkJellyDestroy, "block/jelly-end"},
    {PinkJelly1, "block/jelly-hit"},
    {PinkJelly2, "block/jelly-hit"},
    {PinkJelly, "block/jelly-tap"},
    {IceDestroy1, "block/floor-ice-end"},
    {IceDestroy2, "block/floor-ice-hit"},
    {RopeClick, "block/rope-tap"},
    {RopeDestroy, "block/rope-end"},
    {HoneyBee1Audio, "block/bee-end"},
    {HoneyBee2Audio, "block/bee-hit"},
    {WaterMelonClick, "block/melon-tap"},
    {WaterMelonDestroy1, "block/melon-end"},
    {WaterMelonDestroy2, "block/melon-hit"},
    {YellowJellyCupsDestroy, "block/jelly-end"},
    {IceLayerClick, "block/ice-tap"},
    {IceLayerDestroy, "block/ice-end"},
    {RopeItemDestroyAudio, "block/wall-rope-end"},
    {SunFlower, "block/sunflower"},
    {WhiteCreamDestroy1, "block/cream-end"},
    {YellowCreamDestroy2, "block/paper-hit"},
    {BlueCupFallAudio, "block/cup-land"},
    {BlueCupDestroyAudio, "block/cup-out"},
    {RibbonDestroyAudio, "block/ribbon-end"},
    {RibbonClickAudio, "block/ribbon-tap"},
    {PenguinDestroyAudio, "block/penguin-out"},
    {PenguinFallAudio, "board/land-heavy"},
    {PenguinFallAudio, "block/penguin-land"},
    {LeafAndTeddyDestroyAudio, "block/teddy-out"},
    {LeafAndTeddyFallAudio, "board/land"},
    {LeafAndTeddyFallAudio, "block/teddy-land"},
    {PenguinTapAudio, "block/penguin-tap"},
    {PacmanDecrease, "block/whale-bite"},
    {PacmanDestroy, "block/whale-end"},
    {CutterDecrease, "block/saw-hit"},
    {CutterDestroy, "block/saw-end"},
    {PillerBalloonDecrease, "block/pillar-hit"},
    {PillerBalloonDestroy, "block/pillar-end"},
    {PillerBalloonBreak, "block/balloon-end"},
    {PillerBalloonRopeBreak, "block/rope-end"},
};

}  // namespace

void CandyAudioPoolManager::Describe(Description<CandyAudioPoolManager>& type) {
  type.Field("soundTemplate", &CandyAudioPoolManager::soundTemplate);
}

void CandyAudioPoolManager::Play(Match3BoardSoundEnums boardSound) {
  if (Instance) Instance->PlaySound(boardSound);
}

void CandyAudioPoolManager::PlaySound(Match3BoardSoundEnums boardSound) {
  // The scan goes on after a hit, because a sound can have two rows: PenguinFallAudio starts
  // "board/land-heavy" and then "block/penguin-land". PinkJelly1 and PinkJelly2 share one clip, so
  // if they come almost together, the second stays silent although an object is spawned for it.
  for (const auto& [sound, clip] : kClips) {
    if (sound == boardSound) CreateAudio(clip);
  }
}

void CandyAudioPoolManager::CreateAudio(std::string_view clip) {
  GameObject* const object = GarbageBoy::SpawnThis(soundTemplate, {}, 0, &Object());
  // If the pool gives no object, the sound is left out.
  if (!object) return;
  // The clip must be set first, because Match3SoundComponent::PlaySound returns at once when its
  // source has none.
  object->Get<AudioSource>()->SetClip(clip);
  object->Get<Match3SoundComponent>()->PlaySound();
}
