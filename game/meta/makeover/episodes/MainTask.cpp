/*
 * Describes the data of a makeover task and answers which part of it applies. A MainTask carries
 * three alternative blocks: MapObjectTask, DirectSpinePlayData and SpineTaskChoices. Its flags
 * select the block, and the getters spare their callers that decision. Save empties data in the
 * blocks that the task doesn't use, so the flags have to be right before it is called. The
 * Describe functions give fields a text name, which stays the same if only the C++ member is
 * renamed.
 */
#include "game/meta/makeover/episodes/MainTask.h"

#include "engine/files/Assets.h"

void SpinePlayData::Describe(Description<SpinePlayData>& type) {
  type.Field("SpineId", &SpinePlayData::SpineId)
      .Field("BackgroundID", &SpinePlayData::BackgroundID)
      .Field("SpineScale", &SpinePlayData::SpineScale)
      .Field("BackgroundScale", &SpinePlayData::BackgroundScale)
      .Field("SpinePosition", &SpinePlayData::SpinePosition)
      .Field("BackgroundPosition", &SpinePlayData::BackgroundPosition)
      .Field("SpineRotation", &SpinePlayData::SpineRotation)
      .Field("BackgroundRotation", &SpinePlayData::BackgroundRotation);
}

void SpineSlotDetails::Describe(Description<SpineSlotDetails>& type) {
  type.Field("SlotName", &SpineSlotDetails::SlotName)
      .Field("SlotSprite", &SpineSlotDetails::SlotSprite)
      .Field("canEnableObject", &SpineSlotDetails::canEnableObject)
      .Field("canFadeObject", &SpineSlotDetails::canFadeObject)
      .Field("IsColorChange", &SpineSlotDetails::IsColorChange)
      .Field("SlotColor", &SpineSlotDetails::SlotColor);
}

void SpineSlotAction::Describe(Description<SpineSlotAction>& type) {
  type.Field("SlotName", &SpineSlotAction::SlotName).Field("State", &SpineSlotAction::State);
}

void ChangeInMainSpineData::Describe(Description<ChangeInMainSpineData>& type) {
  type.Field("SlotNameToRemove", &ChangeInMainSpineData::SlotNameToRemove)
      .Field("SlotNameToAdd", &ChangeInMainSpineData::SlotNameToAdd);
}

void ChoiceNameAndSprite::Describe(Description<ChoiceNameAndSprite>& type) {
  type.Field("ChoiceName", &ChoiceNameAndSprite::ChoiceName).Field("ChoiceSprite", &ChoiceNameAndSprite::ChoiceSprite);
}

// The member SpineSlotDetails is a list, although it is named like its element type. MyTaskChoices
// holds options of this same type for the next column, which makes the choices a tree.
// SlotsOfOption descends through it with one index per column.
void CharacterChoices::Describe(Description<CharacterChoices>& type) {
  type.Field("SpineAnimationName", &CharacterChoices::SpineAnimationName)
      .Field("ChoiceTimeAnimationName", &CharacterChoices::ChoiceTimeAnimationName)
      .Field("IsChangeSpineBeforeAnimation", &CharacterChoices::IsChangeSpineBeforeAnimation)
      .Field("SpineSlotDetails", &CharacterChoices::SpineSlotDetails)
      .Field("SpineSlotActions", &CharacterChoices::SpineSlotActions)
      .Field("ChoiceNameAndSprite", &CharacterChoices::ChoiceNameAndSprite)
      .Field("soundData", &CharacterChoices::soundData)
      .Field("particleColor", &CharacterChoices::particleColor)
      .Field("MyTaskChoices", &CharacterChoices::MyTaskChoices);
}

// There are three zooms, each with a flag and its own SpinePlayData: at the start, at the end and
// before the animation. The data is there whether or not the flag is set, so only the flag tells
// if the zoom is available.
void ChoicesOfTask::Describe(Description<ChoicesOfTask>& type) {
  type.Field("SpineChoicesData", &ChoicesOfTask::SpineChoicesData)
      .Field("SpinePlayData", &ChoicesOfTask::SpinePlayData)
      .Field("isStartUpZoomAvalible", &ChoicesOfTask::isStartUpZoomAvalible)
      .Field("BeforeTaskStartSpinePlayData", &ChoicesOfTask::BeforeTaskStartSpinePlayData)
      .Field("isEndUpZoomAvalible", &ChoicesOfTask::isEndUpZoomAvalible)
      .Field("TaskEndSpinePlayData", &ChoicesOfTask::TaskEndSpinePlayData)
      .Field("isBeforeAnimationZoomAvalible", &ChoicesOfTask::isBeforeAnimationZoomAvalible)
      .Field("TaskBeforeAnimationSpinePlayData", &ChoicesOfTask::TaskBeforeAnimationSpinePlayData)
      .Field("CharSlotChangeOnStart", &ChoicesOfTask::CharSlotChangeOnStart)
      .Field("canignoreHappyAnimation", &ChoicesOfTask::canignoreHappyAnimation)
      .Field("IsInteractabletask", &ChoicesOfTask::IsInteractabletask)
      .Field("InteractableTaskId", &ChoicesOfTask::InteractableTaskId)
      .Field("interactableTaskPlayChoiceIndex", &ChoicesOfTask::interactableTaskPlayChoiceIndex)
      .Field("interactableTaskPlayChoiceTaskId", &ChoicesOfTask::interactableTaskPlayChoiceTaskId);
}

// Has flags and data for the zooms at the start and the end, as ChoicesOfTask does, but none for a
// zoom before the animation. MainTask therefore answers questions about that zoom from
// SpineTaskChoices alone.
void DirectSpinePlay::Describe(Description<DirectSpinePlay>& type) {
  type.Field("SpinePlayData", &DirectSpinePlay::SpinePlayData)
      .Field("isStartUpZoomAvalible", &DirectSpinePlay::isStartUpZoomAvalible)
      .Field("BeforeTaskStartSpinePlayData", &DirectSpinePlay::BeforeTaskStartSpinePlayData)
      .Field("isEndUpZoomAvalible", &DirectSpinePlay::isEndUpZoomAvalible)
      .Field("TaskEndSpinePlayData", &DirectSpinePlay::TaskEndSpinePlayData)
      .Field("SpineAnimationName", &DirectSpinePlay::SpineAnimationName)
      .Field("IsChangeMainSpineByThis", &DirectSpinePlay::IsChangeMainSpineByThis)
      .Field("IsChangeMainSpineInStart", &DirectSpinePlay::IsChangeMainSpineInStart)
      .Field("canignoreHappyAnimation", &DirectSpinePlay::canignoreHappyAnimation)
      .Field("mainSpineId", &DirectSpinePlay::mainSpineId)
      .Field("MainCharSlotChangeDetails", &DirectSpinePlay::MainCharSlotChangeDetails)
      .Field("CharSlotChangeOnStart", &DirectSpinePlay::CharSlotChangeOnStart)
      .Field("soundData", &DirectSpinePlay::soundData)
      .Field("IsInteractabletask", &DirectSpinePlay::IsInteractabletask)
      .Field("InteractableTaskId", &DirectSpinePlay::InteractableTaskId);
}

void TaskObjects::Describe(Description<TaskObjects>& type) {
  type.Field("AnimatedItem", &TaskObjects::AnimatedItem)
      .Field("IdleItem", &TaskObjects::IdleItem)
      .Field("Clip", &TaskObjects::Clip)
      .Field("IsFlushable", &TaskObjects::IsFlushable)
      .Field("LeadIn", &TaskObjects::LeadIn)
      .Field("ConfirmedClip", &TaskObjects::ConfirmedClip);
}

void MapObjectTaskChoice::Describe(Description<MapObjectTaskChoice>& type) {
  type.Field("ChoiceNameAndSprite", &MapObjectTaskChoice::ChoiceNameAndSprite)
      .Field("ElementID", &MapObjectTaskChoice::ElementID);
}

void CameraZoomData::Describe(Description<CameraZoomData>& type) {
  type.Field("ZoomPosition", &CameraZoomData::ZoomPosition).Field("orthosize", &CameraZoomData::orthosize);
}

void MapObjectTasks::SoundData::Describe(Description<MapObjectTasks::SoundData>& type) {
  type.Field("startDelay", &MapObjectTasks::SoundData::startDelay)
      .Field("audioTags", &MapObjectTasks::SoundData::audioTags);
}

// An empty AllTaskChoices means that the player has nothing to choose:
// GetChoiceSelectionDecorationTask leaves such a task out.
void MapObjectTasks::Describe(Description<MapObjectTasks>& type) {
  type.Field("AllTasks", &MapObjectTasks::AllTasks)
      .Field("AllTaskChoices", &MapObjectTasks::AllTaskChoices)
      .Field("DelayTimeToComplete", &MapObjectTasks::DelayTimeToComplete)
      .Field("soundDatas", &MapObjectTasks::soundDatas)
      .Field("isCameraZoomAvalible", &MapObjectTasks::isCameraZoomAvalible)
      .Field("cameraZoomData", &MapObjectTasks::cameraZoomData);
}

// makeoverTaskType and IsMapObjectTask are separate fields, and setting one doesn't adjust the
// other. EpisodeAllMainTaskHolder groups tasks by the first, while the getters below depend on the
// second.
void MainTask::Describe(Description<MainTask>& type) {
  type.Field("EpisodeID", &MainTask::EpisodeID)
      .Field("MainTaskID", &MainTask::MainTaskID)
      .Field("makeoverTaskType", &MainTask::makeoverTaskType)
      .Field("TaskSprite", &MainTask::TaskSprite)
      .Field("IsMapObjectTask", &MainTask::IsMapObjectTask)
      .Field("SpinePlayWithoutChoices", &MainTask::SpinePlayWithoutChoices)
      .Field("CanChangeIdle", &MainTask::CanChangeIdle)
      .Field("SpineIdleAnimationName", &MainTask::SpineIdleAnimationName)
      .Field("MapObjectTask", &MainTask::MapObjectTask)
      .Field("SpineTaskChoices", &MainTask::SpineTaskChoices)
      .Field("DirectSpinePlayData", &MainTask::DirectSpinePlayData)
      .Field("CanPlayParticle", &MainTask::CanPlayParticle)
      .Field("CompleteParticle", &MainTask::CompleteParticle)
      .Field("CanPlayChoiceParticle", &MainTask::CanPlayChoiceParticle)
      .Field("ChoiceParticle", &MainTask::ChoiceParticle);
}

// IsMapObjectTask is tested first and overrides SpinePlayWithoutChoices, so a task with both set
// gets null. Otherwise the pointer leads into this task: it is valid only as long as the task, and
// Save can reset the data behind it.
const SpinePlayData* MainTask::GetSpinePlayerData() const {
  if (IsMapObjectTask) return nullptr;
  return SpinePlayWithoutChoices ? &DirectSpinePlayData.SpinePlayData : &SpineTaskChoices.SpinePlayData;
}

bool MainTask::IsStartUpZoomAvalible() const {
  // Zoom flags can be left over in the blocks that a map object task doesn't use, since Save keeps
  // them. This test stops them from counting.
  if (IsMapObjectTask) return false;
  return SpinePlayWithoutChoices ? DirectSpinePlayData.isStartUpZoomAvalible : SpineTaskChoices.isStartUpZoomAvalible;
}

// Doesn't look at the zoom's flag: the pointer isn't null even if IsStartUpZoomAvalible is false.
// To learn whether the zoom applies, callers have to ask that function.
const SpinePlayData* MainTask::GetStartUpSpinePlayerData() const {
  if (IsMapObjectTask) return nullptr;
  return SpinePlayWithoutChoices ? &DirectSpinePlayData.BeforeTaskStartSpinePlayData
                                 : &SpineTaskChoices.BeforeTaskStartSpinePlayData;
}

bool MainTask::IsEndUpZoomAvalible() const {
  if (IsMapObjectTask) return false;
  return SpinePlayWithoutChoices ? DirectSpinePlayData.isEndUpZoomAvalible : SpineTaskChoices.isEndUpZoomAvalible;
}

// As with the data for the start, a pointer doesn't mean that the zoom is on. IsEndUpZoomAvalible
// tells that.
const SpinePlayData* MainTask::GetEndSpinePlayerData() const {
  if (IsMapObjectTask) return nullptr;
  return SpinePlayWithoutChoices ? &DirectSpinePlayData.TaskEndSpinePlayData : &SpineTaskChoices.TaskEndSpinePlayData;
}

bool MainTask::IsBeforeAnimationZoomAvalible() const {
  return IsGuestChoice() && SpineTaskChoices.isBeforeAnimationZoomAvalible;
}

// Null means that the task isn't a guest choice, not that the zoom is switched off.
const SpinePlayData* MainTask::GetBeforeSpinePlayerData() const {
  return IsGuestChoice() ? &SpineTaskChoices.TaskBeforeAnimationSpinePlayData : nullptr;
}

// Changes only this object and writes nothing to a store. What it empties doesn't come back if the
// flags are switched afterwards.
void MainTask::Save() {
  if (IsGuestChoice()) {
    MapObjectTask = {};
    DirectSpinePlayData = {};
    return;
  }
  // Only the options and the main SpinePlayData are emptied. The other fields of SpineTaskChoices,
  // such as the zoom flags and their data, keep their values.
  SpineTaskChoices.SpineChoicesData.clear();
  SpineTaskChoices.SpinePlayData = {};
  if (IsMapObjectTask) {
    // Of DirectSpinePlayData, a map object task loses just the sounds.
    DirectSpinePlayData.soundData.clear();
  } else {
    // Here DirectSpinePlayData is kept whole, and the map object data goes completely, including
    // its choices and sounds.
    MapObjectTask = {};
  }
}
