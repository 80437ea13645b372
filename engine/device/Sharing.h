#pragma once

#include <string>

#include "engine/time/Promise.h"

// Any part may be empty.
struct SharedItem {
  std::string subject;
  std::string text;
  // In the data folder; see UserFiles.
  std::string file;
  // The package name of the app that is to get it without a sheet.
  std::string app;
};

// The device's sharing sheet.
class Sharing {
 public:
  static Sharing& Current();
  virtual ~Sharing() = default;

  // True when the player has passed it on; never answered inside the call.
  virtual Promise<bool> Share(const SharedItem& item) = 0;
  virtual bool HasApp(std::string_view /*packageName*/) const { return false; }
};
