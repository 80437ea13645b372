#pragma once

#include <string>
#include <vector>

#include "game/meta/cutscenes/films/FilmPlayer.h"

class SkeletonView;
struct SkeletonEvent;

// The film after level 1, and those that open an area. Further field: AllSpines. Further operation: Hide.
class SequencialSpinePlayVideo2 final : public FilmPlayer {
 public:
  // Skeletons that play together; without any, ObjectToTurnOn is shown for delayTempObjectTime.
  struct SpineData {
    static void Describe(Description<SpineData>& type);

    std::vector<Ref<SkeletonView>> skeletonAnimation;
    // Shown by the animation's event `eventName`.
    Ref<GameObject> ObjectToTurnOn;
    std::string AnimName;
    std::string eventName;
    float delayTempObjectTime = 0;
  };

  // The first one made.
  static inline Ref<SequencialSpinePlayVideo2> Instace;
  static void Describe(Description<SequencialSpinePlayVideo2>& type);

  void Skip() override;
  void Hide(GameObject* skipButton);

  void OnCreated() override;

 private:
  int StepCount() const override { return int(AllSpines.size()); }
  void PlayStep(int index, Callback<> ended) override;
  std::string_view SeenKey() const override;
  void ShowPicture(const SpineData& step, const Callback<>& ended);
  void OnSkeletonEvent(const SkeletonEvent& event);

  std::vector<SpineData> AllSpines;
  std::string CurrentEvent;
  Ref<GameObject> TempObjectToTurnOn;
  size_t stillPlaying = 0;
};
