#pragma once

#include <memory>

#include "engine/objects/Component.h"
#include "engine/objects/Event.h"
#include "game/liveops/framework/bridge/InGameEventsHandler.h"

class Image;
class WeekMonthlyEventTimer;
struct GranyMissionData;

// Granny's button on the main screen. Shows the piece that she asks for, and the player's progress.
class GranyMissionHomeButton final : public Component {
 public:
  static inline Ref<GranyMissionHomeButton> instance;
  static inline Event<> updateBtn;

  static void Describe(Description<GranyMissionHomeButton>& type);
  static void RaiseOnProgressState() { updateBtn.Raise(); }

  void UpdateProgressStateOnButton();
  void OpenGrannyMission();

  void OnCreated() override;

 private:
  Ref<WeekMonthlyEventTimer> eventTimer;
  std::shared_ptr<GranyMissionData> m_granyMissionData;
  Ref<Image> m_fillerImage;
  Ref<Image> m_targetImage;
};

// Tells a level's popups how many pieces the level has earned for the mission. These pieces fly to Granny's button
// after the level. This component lives as long as the process.
class GrannyMissionEarnings final : public Component, public I_LevelEarnings {
 public:
  static void Describe(Description<GrannyMissionEarnings>& type);
  // Tells GrannyMissions what the stored step asks for. Call this after another record has replaced the stored one.
  static void FollowStoredStep();
  // If the present step is reached, returns its rewards and moves on to the next step. EventReset pays the rewards.
  static std::vector<ItemAmountPair> TakeStep();

  int PendingProgress() const override;
  // True if the step is full and waits to be claimed. Such a step takes no more pieces, so a lost level costs nothing.
  bool OutlastsALoss() const override;
  std::optional<DropItemType> CountedPiece() const override;
  std::shared_ptr<const Sprite> ProgressIcon() const override;

  void OnStart() override;

 private:
  static inline Ref<GrannyMissionEarnings> instance;
  std::shared_ptr<GranyMissionData> mission;
};
