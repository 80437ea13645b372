#pragma once

#include <memory>

#include "engine/objects/Component.h"
#include "engine/objects/Event.h"
#include "game/liveops/framework/bridge/InGameEventsHandler.h"

class Image;
class WeekMonthlyEventTimer;
struct GranyMissionData;

// On Granny's button in the HUD: what she asks for, and how far it is.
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

// The mission in a level's popups and in the flights after it. It lives as long as the process.
class GrannyMissionEarnings final : public Component, public I_LevelEarnings {
 public:
  static void Describe(Description<GrannyMissionEarnings>& type);
  // The present step's rewards if it is reached, for the reset that pays them.
  static std::vector<ItemAmountPair> TakeStep();

  int PendingProgress() const override;
  // A step that waits to be claimed takes no more, so nothing can be lost.
  bool OutlastsALoss() const override;
  std::optional<DropItemType> CountedPiece() const override;
  std::shared_ptr<const Sprite> ProgressIcon() const override;

  void OnStart() override;

 private:
  static inline Ref<GrannyMissionEarnings> instance;
  std::shared_ptr<GranyMissionData> mission;
};
