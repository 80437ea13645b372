/*
 * Reads a set of named clips from JSON and answers which clip or reaction belongs to a name. A
 * file is either a single clip or a set of states, which can start as a copy of another set and
 * override parts of it. States are read before reactions and the start state, since ExpectState
 * looks names up among them. Add keeps `states` and `patterns` in step, and Find relies on that.
 */
#include "engine/motion/ClipSet.h"

#include "engine/files/Authored.h"

namespace {

// A star stands for any text, even none. For "a*c" and "abbc", the rest "c" is tried against
// "bbc", "bc" and "c", and the last one fits. The loop includes name.size() so that "walk*" also
// matches "walk".
bool Matches(std::string_view pattern, std::string_view name) {
  const size_t star = pattern.find('*');
  if (star == pattern.npos) return pattern == name;
  if (!name.starts_with(pattern.substr(0, star))) return false;
  for (size_t rest = star; rest <= name.size(); ++rest) {
    if (Matches(pattern.substr(star + 1), name.substr(rest))) return true;
  }
  return false;
}

ClipPtr ReadState(const Json::Node& node, Reading& reading) {
  if (node.IsNull() || !Authored::ExpectMembers(node, reading, {"length", "loop", "next", "tracks", "events"})) {
    return std::make_shared<const Clip>(Clip{.holdsPose = true});
  }
  return std::make_shared<const Clip>(Clip::Read(node, reading));
}

}  // namespace

const AssetKind ClipSet::kAsset(AssetLoader<ClipSet>{
    .name = "clip set", .folder = "clips", .placeholder = [] { return std::make_shared<const ClipSet>(); }});

void ClipSet::Read(const Json::Node& node, Reading& reading) {
  if (!node.Has("states") && !node.Has("from") && !node.Has("on") && !node.Has("missing")) {
    return ReadSingle(node, reading);
  }
  Authored::ExpectMembers(node, reading, {"from", "start", "resume", "missing", "states", "on"});
  if (node.Has("from")) {
    const Reading::Step step(reading, "from");
    if (const ClipSetPtr base = Authored::LoadOther<ClipSet>(node["from"], reading)) *this = *base;
    // The copied set may come from a file with a single clip. This one has states, so ReadAlias
    // must not take it for such a file.
    single = nullptr;
  }
  ReadStates(node, reading);
  Authored::ReadMember(node, "resume", resume, reading);
  Authored::ForEachIn(node, "on", reading, [&](const Json::Node& parameter) { ReadReactions(parameter, reading); });

  // A list given here replaces the one from the base set instead of adding to it.
  if (node.Has("missing")) missing.clear();
  Authored::ForEachItem(node, "missing", reading, [&](const Json::Node& item) {
    Json::Node list = item;
    if (!item.IsList()) list = Json::Node::List({item});
    if (auto event = ClipEvent::Read(list, 0, reading)) missing.push_back(std::move(*event));
  });

  Authored::ReadMember(node, "start", start, reading);
  const Reading::Step step(reading, "start");
  ExpectState(node["start"], reading);
}

void ClipSet::ReadSingle(const Json::Node& node, Reading& reading) {
  if (!Authored::ExpectMembers(node, reading, {"clip", "start", "resume", "length", "loop", "tracks", "events"}))
    return;
  std::string name = std::filesystem::path(node.File()).stem().string();
  Authored::ReadMember(node, "clip", name, reading);
  Authored::ReadMember(node, "resume", resume, reading);
  single = std::make_shared<const Clip>(Clip::Read(node, reading));
  Add(name, single);
  // A looping clip starts by itself unless "start" says otherwise. Here "start" is true or false,
  // while in a file with states it is a name.
  bool startsByItself = single->loop;
  Authored::ReadMember(node, "start", startsByItself, reading);
  if (startsByItself) start = name;
}

void ClipSet::ReadStates(const Json::Node& node, Reading& reading) {
  Authored::ForEachIn(node, "states", reading, [&](const Json::Node& state) {
    aliases.erase(state.Key());
    if (!state.IsText()) Add(state.Key(), ReadState(state, reading));
  });
  if (!node["states"].IsObject()) return;
  // Aliases wait for a second pass, so that they can name states written further down.
  // FollowAliases then runs over inherited aliases too, and `next` is checked last, when every
  // name is known.
  Authored::ForEachIn(node, "states", reading, [&](const Json::Node& state) {
    if (!state.IsText()) return;
    ClipPtr clip = ReadAlias(node["states"], state, reading);
    if (!clip) return;
    Add(state.Key(), std::move(clip));
    aliases[state.Key()] = state.Text();
  });
  FollowAliases();
  Authored::ForEachIn(node, "states", reading, [&](const Json::Node& state) { ExpectState(state["next"], reading); });
}

ClipPtr ClipSet::ReadAlias(const Json::Node& written, const Json::Node& alias, Reading& reading) const {
  const Json::Node* last = &alias;
  // With "a": "b" and "b": "c", this walks from a to b and then looks up "c". A state that names
  // itself ends the walk, so "run": "run" means the inherited state or the clip file of that name.
  // A circle uses up the steps and is reported.
  for (size_t steps = 0; written[last->Text()].IsText() && last->Text() != last->Key(); ++steps) {
    if (!reading.Expect(steps < written.Size(), alias, "a state that does not lead back to itself")) return nullptr;
    last = &written[last->Text()];
  }
  if (const auto own = states.find(last->Text()); own != states.end()) return own->second;
  if (!Assets::Exists<ClipSet>(last->Text())) {
    std::vector<std::string> known = Assets::Paths<ClipSet>();
    for (const auto& [name, clip] : states) known.push_back(name);
    Authored::ComplainOfName(alias, reading, "state or clip file", last->Text(), known);
    return nullptr;
  }
  const ClipSetPtr file = Authored::LoadOther<ClipSet>(*last, reading);
  if (!file) return nullptr;
  reading.Expect(file->single != nullptr, alias, "a file with a single clip");
  return file->single;
}

// Points aliases at the present clips. If the base set has "run": "walk" and this set replaces
// "walk", "run" gets the new clip as well. An alias for a clip file finds no state at its end and
// keeps its clip.
void ClipSet::FollowAliases() {
  for (const auto& [name, target] : aliases) {
    const std::string* last = &target;
    // The limit prevents an endless loop. A set and the one that it is based on may name their states after each other:
    // "A" is "B" in one of them, and "B" is "A" in the other.
    for (size_t steps = 0; steps < aliases.size(); ++steps) {
      const auto next = aliases.find(*last);
      if (next == aliases.end()) break;
      last = &next->second;
    }
    if (const auto own = states.find(*last); own != states.end()) states[name] = own->second;
  }
}

void ClipSet::ReadReactions(const Json::Node& parameter, Reading& reading) {
  std::vector<Reaction>& list = reactions[parameter.Key()] = {};
  const auto add = [&](const Json::Node& item) {
    reading.Expect(item.IsText() || item.IsObject() || item.IsNull(), item, "a state, or values in braces");
    ExpectState(item, reading);
    // An item's place in the list is the parameter's value, so null and faulty items are added
    // too. Otherwise the later ones would move up.
    list.push_back({item.Text(), nullptr});
    if (item.IsObject()) list.back().values = std::make_shared<const Clip>(Clip::ReadValues(item, reading));
  };
  if (!parameter.IsList()) return add(parameter);
  std::ranges::for_each(parameter, add);
}

void ClipSet::Add(const std::string& name, ClipPtr clip) {
  const bool isNew = states.insert_or_assign(name, std::move(clip)).second;
  if (!isNew || name.find('*') == name.npos) return;
  // Longer patterns come first, and equal lengths keep their order. Find takes the first match, so
  // "walk-left" gets "walk*" rather than "*". A replaced state is already listed and isn't added
  // twice.
  patterns.insert(std::ranges::upper_bound(patterns, name.size(), std::greater(), &std::string::size), name);
}

void ClipSet::ExpectState(const Json::Node& name, Reading& reading) const {
  if (name.Text().empty() || Find(name.Text())) return;
  std::vector<std::string> known;
  for (const auto& [state, clip] : states) known.push_back(state);
  Authored::ComplainOfName(name, reading, "state", name.Text(), known);
}

const ClipPtr* ClipSet::Find(std::string_view state) const {
  if (const auto exact = states.find(state); exact != states.end()) return &exact->second;
  for (const std::string& pattern : patterns) {
    if (Matches(pattern, state)) return &states.at(pattern);
  }
  return nullptr;
}

const ClipSet::Reaction* ClipSet::ReactionTo(std::string_view parameter, int value) const {
  const auto found = reactions.find(parameter);
  if (found == reactions.end() || found->second.empty()) return nullptr;
  // Values outside the list use its nearest end: with three items, 7 gives the last and -2 the
  // first. The list can't be empty here, which would make the upper limit -1, below the lower one.
  return &found->second[std::clamp(value, 0, int(found->second.size()) - 1)];
}
