#pragma once

#include <string>
#include <string_view>

#include "engine/objects/Component.h"

class MakeoverEpisodeController;
class SpineTextureChange;

// The base of what keeps something about one guest of one episode in the store.
class EpisodeInfo : public Component {
 public:
  static constexpr std::string_view EpisodePrefix = "Episode_";
  static constexpr std::string_view SpinePrefix = "_Spine_";

  static void Describe(Description<EpisodeInfo>& type);

  int GetSpineIDOfThis() const { return SpineId; }
  // The key in the store, with "{0}" for the episode.
  virtual std::string path() const;

  int SpineId = 0;
  // The episode above it, unless named.
  Ref<MakeoverEpisodeController> controller;

 protected:
  std::string SaveKey() const;
  // As he stands in the episode; none when it has no such guest.
  SpineTextureChange* Character() const;

 private:
  void FindController();
};
