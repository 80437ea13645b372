#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/files/Assets.h"
#include "engine/motion/Clip.h"
#include "engine/objects/Strings.h"

// The states that an Animator can play, read from a file in content/clips/.
class ClipSet {
 public:
  // What happens when a parameter gets a certain value: a state is played, or values are set.
  struct Reaction {
    std::string state;
    ClipPtr values;
  };

  static const AssetKind kAsset;

  void Read(const Json::Node& node, Reading& reading);
  Json::Node Write() const { return {}; }

  // Finds a state by its exact name, or else by the longest pattern that fits: "*Idle" fits "BoxIdle". Returns null if
  // there is none.
  const ClipPtr* Find(std::string_view state) const;
  // The clip of a file that contains a single one. Null for files with several states.
  const ClipPtr& Single() const { return single; }
  // Returns what happens when the parameter gets this value. The value is an index into the parameter's list; one
  // beyond the end uses the last entry. Returns null if the set doesn't know the parameter.
  const Reaction* ReactionTo(std::string_view parameter, int value) const;

  std::string start;
  bool resume = false;
  std::vector<ClipEvent> missing;

 private:
  void ReadSingle(const Json::Node& node, Reading& reading);
  void ReadStates(const Json::Node& node, Reading& reading);
  ClipPtr ReadAlias(const Json::Node& states, const Json::Node& alias, Reading& reading) const;
  // Updates the states that are only other names. Example: the set that this one is based on has "*Idle" as another
  // name for "Idle", and this set replaces "Idle". Then "*Idle" must play the new "Idle".
  void FollowAliases();
  void ReadReactions(const Json::Node& parameter, Reading& reading);
  void Add(const std::string& name, ClipPtr clip);
  void ExpectState(const Json::Node& name, Reading& reading) const;

  StringMap<ClipPtr> states;
  // States that are only another name, with the name of the state or file that they stand for.
  StringMap<std::string> aliases;
  // The state names that contain "*", the longest first.
  std::vector<std::string> patterns;
  StringMap<std::vector<Reaction>> reactions;
  ClipPtr single;
};

using ClipSetPtr = std::shared_ptr<const ClipSet>;
