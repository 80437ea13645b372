#pragma once

#include <map>
#include <optional>
#include <string>

#include "engine/cloud/CloudResult.h"
#include "engine/objects/Tracked.h"
#include "engine/time/Promise.h"

// A value from the remote configuration, which is always a text. The three functions return nullopt if the key is
// unknown or the text cannot be converted.
struct RemoteValue {
  const std::optional<std::string>& AsText() const { return text; }
  // True for "1", "true", "t", "yes", "y" and "on". False for "0", "false", "f", "no", "n", "off" and "". Ignores upper
  // and lower case.
  std::optional<bool> AsBool() const;
  std::optional<double> AsNumber() const;

  std::optional<std::string> text;
  // False if this is a default value.
  bool isRemote = false;
};

// Values that can be changed without a release. Fetched values only count after Activate, so that nothing changes in
// the middle of a level. Activated values are stored for the next run of the game.
class RemoteConfig : public Tracked {
 public:
  using Values = std::map<std::string, std::string, std::less<>>;

  // Replaces the earlier defaults.
  void SetDefaults(Values values) { defaults = std::move(values); }
  // Downloads the values. Resolves to Done, Offline or Failed in a later frame.
  Promise<CloudResult> Fetch();
  // Puts the fetched values into effect. Returns false if there are no new ones.
  bool Activate();
  RemoteValue Value(std::string_view key);

 protected:
  // Resolves in a later frame, to nullopt if the service has failed.
  virtual Promise<std::optional<Values>> Download() = 0;

 private:
  Values& Active();

  Values defaults;
  std::optional<Values> fetched;
  std::optional<Values> active;
};

// Reads the values from content/settings/remote-config.json. A value that is no text is returned as JSON.
class LocalRemoteConfig final : public RemoteConfig {
 private:
  Promise<std::optional<Values>> Download() override;
};
