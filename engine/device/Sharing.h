#pragma once

#include <string>

#include "engine/time/Promise.h"

// What the player shares. Any field may be empty.
struct SharedItem {
  std::string subject;
  std::string text;
  // A path in the data folder, as in UserFiles.
  std::string file;
  // The package name of the app that gets the item directly. If it is empty, the player chooses an app.
  std::string app;
};

// The device's window for sharing things with other apps.
class Sharing {
 public:
  static Sharing& Current();
  virtual ~Sharing() = default;

  // Resolves in a later frame: true if the player has shared the item.
  virtual Promise<bool> Share(const SharedItem& item) = 0;
  virtual bool HasApp(std::string_view /*packageName*/) const { return false; }
};
