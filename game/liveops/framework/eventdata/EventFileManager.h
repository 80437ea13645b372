#pragma once

#include <optional>
#include <string>

#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"

// The base of classes that download a file about events from the content server when the game starts. Each test group
// of players has its own files.
class EventFileManager : public Component {
 public:
  // Returns the address of the files, with {0} for the test group and {1} for the file's name. All platforms use
  // Android's files.
  static std::string ServerUrl();

  bool Isloaded = false;
  bool IsFaulted = false;

 protected:
  // Downloads the file and passes its text to `callback`, or null if there is no network or the download fails.
  Routine LoadEventDataIE(std::string FileName, Callback<const std::optional<std::string>&> callback);
  void Fail(std::string_view FileName, std::string_view why);
};
