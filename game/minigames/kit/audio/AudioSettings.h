/*
 * Holds the clips for the game's music and sounds as plain data. Each struct's Describe pairs a
 * field name with a member, and AudioSettings nests the other two.
 */
#pragma once

#include "engine/audio/SoundClip.h"
#include "engine/objects/Description.h"

namespace tilematch {

// If gameMusic is empty, PlayRandomMusic stays silent.
struct Music {
  static void Describe(Description<Music>& type) { type.Field("gameMusic", &Music::gameMusic); }

  SoundClipPtr gameMusic;
};

struct Sounds {
  // A new clip needs an entry here as well as a member, or the description doesn't cover it.
  static void Describe(Description<Sounds>& type) {
    type.Field("tileClick", &Sounds::tileClick)
        .Field("tileClickBlocked", &Sounds::tileClickBlocked)
        .Field("mergeSound", &Sounds::mergeSound)
        .Field("iceCrackSound", &Sounds::iceCrackSound)
        .Field("crateCrackSound", &Sounds::crateCrackSound)
        .Field("rubberSound", &Sounds::rubberSound)
        .Field("levelComplete", &Sounds::levelComplete)
        .Field("levelFailed", &Sounds::levelFailed)
        .Field("buttonSound", &Sounds::buttonSound);
  }

  SoundClipPtr tileClick;
  SoundClipPtr tileClickBlocked;
  SoundClipPtr mergeSound;
  SoundClipPtr iceCrackSound;
  SoundClipPtr crateCrackSound;
  SoundClipPtr rubberSound;
  SoundClipPtr levelComplete;
  SoundClipPtr levelFailed;
  SoundClipPtr buttonSound;
};

// AudioController::Initialise copies this struct, so later changes to the caller's settings don't
// reach the controller.
struct AudioSettings {
  static void Describe(Description<AudioSettings>& type) {
    type.Field("music", &AudioSettings::music).Field("sounds", &AudioSettings::sounds);
  }

  Music music;
  Sounds sounds;
};

}  // namespace tilematch
