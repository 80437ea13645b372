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

// Which guest stands where, and before which backdrop. Positions are local to the view, and rotations are in degrees.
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
  // If this is null, the slot keeps its picture.
  SpritePtr SlotSprite;
  bool canEnableObject = true;
  // Whether the slot blinks while the player tries the option.
  bool canFadeObject = false;
  bool IsColorChange = false;
  Color SlotColor{1, 1, 1, 1};
};

struct SpineSlotAction {
  static void Describe(Description<SpineSlotAction>& type);

  std::string SlotName;
  bool State = false;
};

// Hides one slot of the guest and shows another. Either name may be empty.
struct ChangeInMainSpineData {
  static void Describe(Description<ChangeInMainSpineData>& type);

  std::string SlotNameToRemove;
  std::string SlotNameToAdd;
};

struct ChoiceNameAndSprite {
  static void Describe(Description<ChoiceNameAndSprite>& type);

  // The name that players see, as "@" and a text key: "@choice.maya-hair-a".
  std::string ChoiceName;
  SpritePtr ChoiceSprite;
};

// One option for a guest, such as a haircut. `MyTaskChoices` are the options in the next column, such as the colours.
struct CharacterChoices {
  static void Describe(Description<CharacterChoices>& type);

  // The guest's two animations for this option. The first plays after OK, the second while the player tries the option.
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

// A task in which the player chooses something for the guest, in up to three columns.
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
  // Slots that change only while the choice is open. For example, a hat is taken off while the player chooses a
  // haircut.
  std::vector<ChangeInMainSpineData> CharSlotChangeOnStart;
  bool canignoreHappyAnimation = false;
  bool IsInteractabletask = false;
  int InteractableTaskId = 0;
  // The columns, counted from 0, whose choice is followed by a hands-on task. The second list has the ids of these
  // hands-on tasks. If it is too short, `InteractableTaskId` is used.
  std::vector<int> interactableTaskPlayChoiceIndex{0};
  std::vector<int> interactableTaskPlayChoiceTaskId;
};

// A task that changes the guest without asking the player.
struct DirectSpinePlay {
  static void Describe(Description<DirectSpinePlay>& type);

  ::SpinePlayData SpinePlayData;
  bool isStartUpZoomAvalible = false;
  ::SpinePlayData BeforeTaskStartSpinePlayData;
  bool isEndUpZoomAvalible = false;
  ::SpinePlayData TaskEndSpinePlayData;
  std::string SpineAnimationName;
  // The first flag turns on `MainCharSlotChangeDetails`, which changes the guest for good. The second turns on
  // `CharSlotChangeOnStart`, which is undone at the end of the cutscene.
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

// One state of a thing in the room, for example the old window.
struct TaskObjects {
  static void Describe(Description<TaskObjects>& type);

  // What the room shows while the clip plays. If there is no `IdleItem`, it stays afterwards.
  TemplatePtr AnimatedItem;
  TemplatePtr IdleItem;
  // Plays when the thing changes to this state. The set must hold exactly one clip.
  ClipSetPtr Clip;
  bool IsFlushable = true;
  // The clip begins with tools at work, and the thing itself changes only after this time, in seconds. If it changes
  // without tools, this part of the clip is left out.
  float LeadIn = 0;
  // Plays instead of `Clip` if the player confirms an option that the room already shows. Must also hold exactly one
  // clip.
  ClipSetPtr ConfirmedClip;
};

struct MapObjectTaskChoice {
  static void Describe(Description<MapObjectTaskChoice>& type);

  ::ChoiceNameAndSprite ChoiceNameAndSprite;
  // The index in `AllTasks` of the state that this option shows.
  int ElementID = 0;
};

struct CameraZoomData {
  static void Describe(Description<CameraZoomData>& type);

  Vec3 ZoomPosition;
  float orthosize = 0;
};

// A task that changes a thing in the room from one state to the next. States before the first choice come without
// asking the player.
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

// One task of a make-over, as it was authored. There are three sorts, each with its own data: tasks of the room
// (`IsMapObjectTask`, `MapObjectTask`), tasks that change the guest without asking (`SpinePlayWithoutChoices`,
// `DirectSpinePlayData`), and choices for the guest (`SpineTaskChoices`).
struct MainTask {
  static void Describe(Description<MainTask>& type);

  // These return null or false if a task of this sort has no such data.
  const SpinePlayData* GetSpinePlayerData() const;
  bool IsStartUpZoomAvalible() const;
  const SpinePlayData* GetStartUpSpinePlayerData() const;
  bool IsEndUpZoomAvalible() const;
  const SpinePlayData* GetEndSpinePlayerData() const;
  bool IsBeforeAnimationZoomAvalible() const;
  const SpinePlayData* GetBeforeSpinePlayerData() const;

  bool IsGuestChoice() const { return !IsMapObjectTask && !SpinePlayWithoutChoices; }

  // For authors: clears the data that belongs to the other sorts of tasks.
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
  // The templates of both effects, `CompleteParticle` and `ChoiceParticle`, need a MainTaskParticles component.
  bool CanPlayParticle = false;
  TemplatePtr CompleteParticle;
  bool CanPlayChoiceParticle = false;
  TemplatePtr ChoiceParticle;
};
