#pragma once

#include "engine/objects/Enum.h"

// The files in content/collections/audio/ say which sound belongs to each of these names.

NAMED_ENUM(MusicThemeAudioClipEnum, GameplayMusic, WinnigSound, MapThemeOne, MapThemeTwo, DialogMusic, MainScreenMusic,
           _1StoryMusic, HardGameplayMusic, SecondMapTheme, SecondGameplayMusic);

NAMED_ENUM(EnvironmentAudioClipEnum, Butterfly, Car);

NAMED_ENUM(EnvironmentBackgroundMusic, OutSide_Ambience);

// clang-format off
NAMED_ENUM(UIAudioClipEnum, ButtonClick, OpeningPopUp, ClosingPopUp, DoingTask, NewTaskPopUp, OldTask, NewTaskAppearing, NewItems, NavigationMode,
  TapItems, EnteringItems, SpeechBubble, DialogueNextButton, EpisodeComplete, CoinsFlying, GiftsFlying, NewDay,
  CollectingCoins, CollectingTargets, RetryLevel, LoadingCurtainClose, LoadingCurtainOpen, LevelGoal, ShopOpeningPopUp,
  ShopClosingPopUp, BoosterMoveStart, BoosterHit, DialoguePopupOpen, DialoguePopupClose, OBJECT_ADD_IN_PANELSPK,
  ChoiceSelectProcess, TaskComplete, ChoiceSelection, ObjectEntry, PlaceTaskComplete, ChestBoxOpen, WaterAmbience,
  WindAmbience, FireAmbience, CharacterReveal);
// clang-format on

// clang-format off
NAMED_ENUM(GameplayAudioClipEnum, HammerBooster, MagicWandBooster, CrossBooster, BombBooster, DoublePropeller, BombAndRocket, MultiColorBooster,
  InGameBomb, InGameMultiColorBooster, InGameRocket, InGameSideBlast, Icebreak, TomatoBreak, Merge, Shuffle, Match1,
  Match2, Match3, Match4, Match5, Match6, Match7, Match8, PropellerFly, PropellerBlast, MagicWandShoot, MagicWandBlast,
  CoinAdd, LevelCompleteSpk, LevelFailedSpk, OutOfMoveSpk, StarAdd, WellDoneSpk, levelcompleteCharacterClap, CandySwipe,
  CandyCollectSidePanel, BoosterSpawn, PropellerAttack, ComboMergeCommonSound, PiggiBankDropCome,
  Pingame_LevelCompletGirlLaugh, Pingame_Level_GirlCry, Pingame_PullPin, flowerBoxBlast, flowerBlast, flowerBoxShake,
  HenWhiteFur, HenPinkFur, HenRemove, DogStep_1, DogStep_2, DogStep_3, DogStep_4, DogRemove, Amazing_AudioClip,
  Classy_AudioClip, Fabulous_AudioClip, Iconic_AudioClip, Stunning_AudioClip, Stylish_AudioClip);
// clang-format on

// Defined in AudioTags.h.
enum class AudioTags;
