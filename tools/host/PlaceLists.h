#pragma once

#include <mutex>

#include "engine/cloud/DocumentNews.h"
#include "engine/json/Node.h"
#include "engine/objects/Strings.h"

// Remembers the list of places that each device follows. The game asks again after each reported change, and with 200
// friends its list takes 10 KB. So it sends only how its present list differs from the remembered one.
class PlaceLists {
 public:
  struct Question {
    // Has all places that the device follows.
    ChangedPlaces asked;
    // The name of the remembered list, for the device's next questions.
    std::string list;
  };

  // Reads a question about changes. Remembers its list of places if it has a whole one. Refuses the question if it
  // names a list that isn't remembered; the game then sends the whole list.
  Question Read(const Json::Node& question, const std::string& device);

 private:
  struct List {
    // The hash of `places`. All servers use the same name, so a game can refer to the list at each server that has
    // received it.
    std::string name;
    // The places as JSON, which takes half the memory of a vector.
    std::string places;
  };

  Question Remember(const Json::Node& question, const std::string& device);
  Question Complete(const Json::Node& question, const std::string& device);

  std::mutex mutex;
  // By device. A device can only replace its own list.
  StringMap<List> lists;
  size_t bytes = 0;
};
