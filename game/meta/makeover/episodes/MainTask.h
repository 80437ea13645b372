#pragma once

#include <string>
#include <vector>

#include "engine/audio/SoundClip.h"
#include "engine/draw/Sprite.h"
#include "engine/math/Color.h"
#include "engine/math/Vec.h"
#include "engine/motion/ClipSet.h"
#include "engine/objects/Description.h"
#include "engine/objects/Enum.h"
#include "engine/objects/Template.h"

NAMED_ENUM(MakeoverTaskType, None = 0, Saloon = 1, DressUp = 2, Decoration = 3);

// Which guest stands where, before which backdrop. All is local to the view; rotations are degrees.
struct SpinePlayData {
  static void Describe(Description<SpinePlayData>& type);

  int SpineId = 0;
  int BackgroundID = 0;
  Vec3 SpineScale = Vec3::All(1);
  Vec3 BackgroundScale = Vec3::All(1);
  Vec3 SpinePosition;
  Vec3 BackgroundPosition;
  Vec3 SpineRotation;
  Vec3 BackgroundRotation;
};

struct SpineSlotDetails {
  static void Describe(Description<SpineSlotDetails>& type);

  std::string SlotName;
  // Without one the slot keeps its picture.
  SpritePtr SlotSprite;
  bool canEnableObject = true;
  // The slot blinks while the option is tried on.
  bool canFadeObject = false;
  bool IsColorChange = false;
  Color SlotColor{1, 1, 1, 1};
};

struct SpineSlotAction {
  static void Describe(Description<SpineSlotAction>& type);

  std::string SlotName;
  bool State = false;
};

// A slot of the guest's that goes, and one that comes. Either name may be empty.
struct ChangeInMainSpineData {
  static void Describe(Description<ChangeInMainSpineData>& type);

  std::string SlotNameToRemove;
  std::string SlotNameToAdd;
};

struct ChoiceNameAndSprite {
  static void Describe(Description<ChoiceNameAndSprite>& type);

  // A term.
  std::string ChoiceName;
  SpritePtr ChoiceSprite;
};

// One option for a guest. The options below it are the next column.
struct CharacterChoices {
  static void Describe(Description<CharacterChoices>& type);

  // Played when the option is confirmed, and while it is tried on.
  std::string SpineAnimationName;
  std::string ChoiceTimeAnimationName;
  bool IsChangeSpineBeforeAnimation = false;
  std::vector<::SpineSlotDetails> SpineSlotDetails;
  std::vector<SpineSlotAction> SpineSlotActions;
  ::ChoiceNameAndSprite ChoiceNameAndSprite;
  std::string soundData;
  Color particleColor{1, 1, 1, 1};
  std::vector<CharacterChoices> MyTaskChoices;
};

// A task in which the player chooses for the guest, in up to three columns.
struct ChoicesOfTask {
  enum class SlotType { SpineSlot = 0, MapObjectOption = 1 };

  static void Describe(Description<ChoicesOfTask>& type);

  std::vector<CharacterChoices> SpineChoicesData;
  ::SpinePlayData SpinePlayData;
  bool isStartUpZoomAvalible = false;
  ::SpinePlayData BeforeTaskStartSpinePlayData;
  bool isEndUpZoomAvalible = false;
  ::SpinePlayData TaskEndSpinePlayData;
  bool isBeforeAnimationZoomAvalible = false;
  ::SpinePlayData TaskBeforeAnimationSpinePlayData;
  // Undone when the choice closes.
  std::vector<ChangeInMainSpineData> CharSlotChangeOnStart;
  bool canignoreHappyAnimation = false;
  bool IsInteractabletask = false;
  int InteractableTaskId = 0;
  // The columns, from 0, after which the player works by hand; and for each, the record in place of the one above.
  std::vector<int> interactableTaskPlayChoiceIndex{0};
  std::vector<int> interactableTaskPlayChoiceTaskId;
};

// A task of the guest with nothing to choose.
struct DirectSpinePlay {
  static void Describe(Description<DirectSpinePlay>& type);

  ::SpinePlayData SpinePlayData;
  bool isStartUpZoomAvalible = false;
  ::SpinePlayData BeforeTaskStartSpinePlayData;
  bool isEndUpZoomAvalible = false;
  ::SpinePlayData TaskEndSpinePlayData;
  std::string SpineAnimationName;
  // Whether the lasting changes below apply, and whether the passing one does.
  bool IsChangeMainSpineByThis = false;
  bool IsChangeMainSpineInStart = false;
  bool canignoreHappyAnimation = false;
  int mainSpineId = 0;
  std::vector<ChangeInMainSpineData> MainCharSlotChangeDetails;
  ChangeInMainSpineData CharSlotChangeOnStart;
  std::string soundData;
  bool IsInteractabletask = false;
  int InteractableTaskId = 0;
};

// One state of a thing in the room.
struct TaskObjects {
  static void Describe(Description<TaskObjects>& type);

  // Shown while the clip plays, and at rest too unless there is an IdleItem.
  TemplatePtr AnimatedItem;
  TemplatePtr IdleItem;
  // A single clip.
  ClipSetPtr Clip;
  bool IsFlushable = true;
  // Seconds at the clip's start in which only the tools work. A play without tools leaves them out.
  float LeadIn = 0;
  // A single clip, in place of the other one when the state is on show already: an option that is confirmed.
  ClipSetPtr ConfirmedClip;
};

struct MapObjectTaskChoice {
  static void Describe(Description<MapObjectTaskChoice>& type);

  ::ChoiceNameAndSprite ChoiceNameAndSprite;
  // The state that it shows.
  int ElementID = 0;
};

struct CameraZoomData {
  static void Describe(Description<CameraZoomData>& type);

  Vec3 ZoomPosition;
  float orthosize = 0;
};

// A task that takes a thing in the room through its states. Those before the first choice play without asking.
struct MapObjectTasks {
  struct SoundData {
    static void Describe(Description<SoundData>& type);

    float startDelay = 0;
    SoundClipPtr audioTags;
  };

  static void Describe(Description<MapObjectTasks>& type);

  std::vector<TaskObjects> AllTasks;
  std::vector<MapObjectTaskChoice> AllTaskChoices;
  float DelayTimeToComplete = 1.5f;
  std::vector<SoundData> soundDatas;
  bool isCameraZoomAvalible = false;
  CameraZoomData cameraZoomData;
};

// One step of a make-over as it was authored. Of its three ways one applies: MapObjectTask if IsMapObjectTask, else
// DirectSpinePlayData if SpinePlayWithoutChoices, else SpineTaskChoices.
struct MainTask {
  static void Describe(Description<MainTask>& type);

  // None, or false, where the task's way has no such thing.
  const SpinePlayData* GetSpinePlayerData() const;
  bool IsStartUpZoomAvalible() const;
  const SpinePlayData* GetStartUpSpinePlayerData() const;
  bool IsEndUpZoomAvalible() const;
  const SpinePlayData* GetEndSpinePlayerData() const;
  bool IsBeforeAnimationZoomAvalible() const;
  const SpinePlayData* GetBeforeSpinePlayerData() const;

  bool IsGuestChoice() const { return !IsMapObjectTask && !SpinePlayWithoutChoices; }

  // For authors: empties the ways that do not apply.
  void Save();

  int EpisodeID = 0;
  int MainTaskID = 0;
  MakeoverTaskType makeoverTaskType = MakeoverTaskType::None;
  SpritePtr TaskSprite;
  bool IsMapObjectTask = false;
  bool SpinePlayWithoutChoices = false;
  bool CanChangeIdle = false;
  std::string SpineIdleAnimationName;
  MapObjectTasks MapObjectTask;
  ChoicesOfTask SpineTaskChoices;
  DirectSpinePlay DirectSpinePlayData;
  // The templates of both particles have a MainTaskParticles.
  bool CanPlayParticle = false;
  TemplatePtr CompleteParticle;
  bool CanPlayChoiceParticle = false;
  TemplatePtr ChoiceParticle;
};
