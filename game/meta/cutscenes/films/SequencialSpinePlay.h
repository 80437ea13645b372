#pragma once

#include <string>
#include <vector>

#include "game/meta/cutscenes/films/FilmPlayer.h"

class SequencialTwoTextSwap;
class SkeletonView;

// The film before level 1. It plays one animation after another, and shows texts meanwhile.
class SequencialSpinePlay final : public FilmPlayer {
 public:
  struct SpineData {
    static void Describe(Description<SpineData>& type);

    Ref<SkeletonView> skeletonAnimation;
    std::string AnimName;
  };

  // The one that was created first.
  static inline Ref<SequencialSpinePlay> Instace;
  static void Describe(Description<SequencialSpinePlay>& type);

  void OnCreated() override;

 private:
  int StepCount() const override { return int(AllSpines.size()); }
  void PlayStep(int index, Callback<> ended) override;
  std::string_view SeenKey() const override;

  Ref<SequencialTwoTextSwap> StartTextFade;
  std::vector<SpineData> AllSpines;
};
