#pragma once

#include "engine/objects/Enum.h"

NAMED_ENUM(MakeOverSceneViewType, Salon = 0, DressUp = 1, Room = 2);

// Switches the view of an episode.
class IMakeoverEpisodeViewSet {
 public:
  virtual ~IMakeoverEpisodeViewSet() = default;

  virtual void SetEpisodeView(MakeOverSceneViewType view) = 0;
  void SetEpisodeView(int view) { SetEpisodeView(MakeOverSceneViewType(view)); }
};
