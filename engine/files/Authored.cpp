/*
 * Checks JSON nodes for classes that read their files by hand, and sends what is wrong to the
 * caller's Reading. The walking helpers pass each member or item to a callback and keep a
 * Reading::Step open while it runs. LoadOther asks in a fixed order: whether the asset exists,
 * whether it is still being loaded, and only then for the asset itself.
 */
#include "engine/files/Authored.h"

#include "engine/objects/NameHint.h"
#include "engine/objects/Strings.h"

namespace {

void Walk(const Json::Node& member, Reading& reading, const std::function<void(const Json::Node&)>& each) {
  for (const Json::Node& item : member) {
    std::optional<Reading::Step> step;
    if (member.IsObject()) step.emplace(reading, item.Key());
    each(item);
  }
}

}  // namespace

// An unknown field is reported but doesn't change the result, so the caller can still read the
// known ones.
bool Authored::ExpectMembers(const Json::Node& node, Reading& reading, std::initializer_list<std::string_view> known) {
  if (!reading.Expect(node.IsObject(), node, "fields in braces")) return false;
  Walk(node, reading, [&](const Json::Node& member) {
    if (std::ranges::find(known, member.Key()) != known.end()) return;
    const std::vector<std::string> names(known.begin(), known.end());
    reading.Complain(member, "no such field" + NameHint(member.Key(), names));
  });
  return true;
}

void Authored::ComplainOfName(const Json::Node& at, Reading& reading, std::string_view kind, std::string_view name,
                              const std::vector<std::string>& known) {
  reading.Complain(at, Concat("no such ", kind, " \"", name, "\"", Strings::Suggestion(name, known)));
}

void Authored::ForEachIn(const Json::Node& node, std::string_view name, Reading& reading,
                         const std::function<void(const Json::Node&)>& each) {
  const Json::Node& member = node[name];
  const Reading::Step step(reading, name);
  if (member.IsNull() || !reading.Expect(member.IsObject(), member, "names with values in braces")) return;
  Walk(member, reading, each);
}

void Authored::ForEachItem(const Json::Node& node, std::string_view name, Reading& reading,
                           const std::function<void(const Json::Node&)>& each) {
  const Json::Node& member = node[name];
  const Reading::Step step(reading, name);
  if (!member.IsNull() && reading.Expect(member.IsList(), member, "a list")) Walk(member, reading, each);
}

std::shared_ptr<const void> Authored::LoadOther(const AssetKind& kind, const Json::Node& path, Reading& reading) {
  const detail::AssetType type{&kind, nullptr};
  if (!reading.Expect(path.IsText(), path, Concat("the path of a ", kind.name))) return nullptr;
  if (!detail::AssetExists(type, path.Text())) {
    ComplainOfName(path, reading, kind.name, path.Text(), detail::AssetPaths(type, {}));
    return nullptr;
  }
  // LoadAsset would silently return the unfinished entry's null here. Example: a names b in
  // "from", and b names a. While b is read, a's entry is still loading, so the complaint is made
  // at b's path.
  if (detail::IsAssetBeingLoaded(type, path.Text())) {
    reading.Complain(path, Concat("\"", path.Text(), "\" leads back to itself"));
    return nullptr;
  }
  return detail::LoadAsset(type, path.Text());
}
