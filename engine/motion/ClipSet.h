#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/files/Assets.h"
#include "engine/motion/Clip.h"
#include "engine/objects/Strings.h"

// A file of content/clips/: the states that an Animator can play.
class ClipSet {
 public:
  // What a parameter does: it plays a state, or it sets values.
  struct Reaction {
    std::string state;
    ClipPtr values;
  };

  static const AssetKind kAsset;

  void Read(const Json::Node& node, Reading& reading);
  Json::Node Write() const { return {}; }

  // The exact name wins, then the longest pattern. Null when it is missing.
  const ClipPtr* Find(std::string_view state) const;
  // Of a file that holds a single clip; else none.
  const ClipPtr& Single() const { return single; }
  // Values beyond the list take its last entry. Null when the set does not know the parameter.
  const Reaction* ReactionTo(std::string_view parameter, int value) const;

  std::string start;
  bool resume = false;
  std::vector<ClipEvent> missing;

 private:
  void ReadSingle(const Json::Node& node, Reading& reading);
  void ReadStates(const Json::Node& node, Reading& reading);
  ClipPtr ReadAlias(const Json::Node& states, const Json::Node& alias, Reading& reading) const;
  // The other set's names for a state that this one replaces lead to the new one.
  void FollowAliases();
  void ReadReactions(const Json::Node& parameter, Reading& reading);
  void Add(const std::string& name, ClipPtr clip);
  void ExpectState(const Json::Node& name, Reading& reading) const;

  StringMap<ClipPtr> states;
  // The states that are another's name, and that name.
  StringMap<std::string> aliases;
  // The longest first.
  std::vector<std::string> patterns;
  StringMap<std::vector<Reaction>> reactions;
  ClipPtr single;
};

using ClipSetPtr = std::shared_ptr<const ClipSet>;
