#pragma once

#include <string_view>

#include "game/ports/Port.h"

// Areas, episodes, the map and make-overs.
class MansionPort : public Port<MansionPort> {
 public:
  virtual bool IsAreaDataReady() const { return true; }
  virtual bool IsItemDataReady() const { return true; }
  virtual void GenerateInitialEpisode() {}
  // Lets the make-over task list work out what it shows.
  virtual void ProcessTasks() {}
  // The things on the map take no touches while any key holds.
  virtual void DisableInteraction(std::string_view /*key*/) {}
  virtual void EnableInteraction(std::string_view /*key*/) {}
};
