#pragma once

#include <string>
#include <string_view>

#include "engine/objects/Component.h"

class MakeoverEpisodeController;
class SpineTextureChange;

// Base class of components that store something about one guest of an episode, such as the hidden slots.
class EpisodeInfo : public Component {
 public:
  static constexpr std::string_view EpisodePrefix = "Episode_";
  static constexpr std::string_view SpinePrefix = "_Spine_";

  static void Describe(Description<EpisodeInfo>& type);

  int GetSpineIDOfThis() const { return SpineId; }
  // Returns the key in the local store, with "{0}" in place of the episode's number.
  virtual std::string path() const;

  int SpineId = 0;
  // The guest's episode. If the template doesn't set it, it is the one above this object in the tree.
  Ref<MakeoverEpisodeController> controller;

 protected:
  std::string SaveKey() const;
  // Returns the guest with the id `SpineId`, or null if the episode has no such guest.
  SpineTextureChange* Character() const;

 private:
  void FindController();
};
