#pragma once

#include <string>
#include <vector>

#include "game/meta/cutscenes/films/FilmPlayer.h"

class SkeletonView;
struct SkeletonEvent;

// The film after level 1, and the films with which episodes open.
class SequencialSpinePlayVideo2 final : public FilmPlayer {
 public:
  // A step of the film. Its skeletons play together. If there are none, `ObjectToTurnOn` is shown for
  // `delayTempObjectTime` seconds.
  struct SpineData {
    static void Describe(Description<SpineData>& type);

    std::vector<Ref<SkeletonView>> skeletonAnimation;
    // Shown when the animation raises the event `eventName`.
    Ref<GameObject> ObjectToTurnOn;
    std::string AnimName;
    std::string eventName;
    float delayTempObjectTime = 0;
  };

  // The one that was created first.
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
