#pragma once

#include <optional>
#include <string>

#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"

// Fetches one file of the player's test group from the content server, once in a run.
class EventFileManager : public Component {
 public:
  // With {0} for the group and {1} for the file. It is Android's on every platform.
  static std::string ServerUrl();

  bool Isloaded = false;
  bool IsFaulted = false;

 protected:
  // The callback gets none without a network and when the download fails.
  Routine LoadEventDataIE(std::string FileName, Callback<const std::optional<std::string>&> callback);
  void Fail(std::string_view FileName, std::string_view why);
};
