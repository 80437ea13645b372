#pragma once

#include <map>
#include <optional>
#include <string>

#include "engine/cloud/CloudResult.h"
#include "engine/objects/Tracked.h"
#include "engine/time/Promise.h"

// Every remote value is a text. Each reading is none when it does not convert, or when nobody knows the key.
struct RemoteValue {
  const std::optional<std::string>& AsText() const { return text; }
  // 1, true, t, yes, y, on; 0, false, f, no, n, off and the empty text; in any letter case.
  std::optional<bool> AsBool() const;
  std::optional<double> AsNumber() const;

  std::optional<std::string> text;
  // False for a default.
  bool isRemote = false;
};

// Values that can be changed without a release. What was fetched counts only from Activate on, so nothing changes
// in the middle of a level; what was activated is still there in the next run.
class RemoteConfig : public Tracked {
 public:
  using Values = std::map<std::string, std::string, std::less<>>;

  // Replaces the earlier defaults.
  void SetDefaults(Values values) { defaults = std::move(values); }
  // Done, Offline or Failed, in a later frame.
  Promise<CloudResult> Fetch();
  // False when nothing new has been fetched.
  bool Activate();
  RemoteValue Value(std::string_view key);

 protected:
  // Resolves in a later frame; with none when the service failed.
  virtual Promise<std::optional<Values>> Download() = 0;

 private:
  Values& Active();

  Values defaults;
  std::optional<Values> fetched;
  std::optional<Values> active;
};

// Gives the members of content/settings/remote-config.json; one that is no text, as its JSON.
class LocalRemoteConfig final : public RemoteConfig {
 private:
  Promise<std::optional<Values>> Download() override;
};
