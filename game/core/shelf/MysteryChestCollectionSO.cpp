/*
 * Reads a chest collection from XML and looks up chests in it. FromXml parses the text, ListOf and
 * NodeOf call each other to turn the elements into a JSON tree, and Json::FromNode fills the
 * chests from that tree. The lookups return pointers into MysteryChests, so these are valid only
 * while that vector stays unchanged.
 */
#include "game/core/shelf/MysteryChestCollectionSO.h"

#include "engine/json/Json.h"
#include "engine/json/Xml.h"

namespace {

// The fields of ExchangeDataBase have shorter names in JSON than in XML.
constexpr std::pair<const char*, const char*> kExchangeKeys[] = {{"Type", "t"}, {"SubType", "st"}, {"Value", "v"}};

Json::Node NodeOf(const Xml::Element& element);

Json::Node ListOf(const Xml::Element& parent, std::string_view itemName) {
  Json::Node list = Json::Node::List();
  for (const Xml::Element& child : parent.children) {
    if (child.name == itemName) list.Add(NodeOf(child));
  }
  return list;
}

Json::Node NodeOf(const Xml::Element& element) {
  // Comes before the general case, because an object has one value per name and couldn't hold
  // several rewards.
  if (element.name == "MysteryChestRewards") return ListOf(element, "MysteryChestReward");
  // A plain element becomes a text node even if it holds a number such as `5`; Json::FromNode has
  // to convert it.
  if (element.children.empty() && element.attributes.empty()) return element.text.empty() ? Json::Node() : element.text;
  Json::Node node;
  for (const auto& [name, value] : element.attributes) node.Set(name, value);
  for (const Xml::Element& child : element.children) node.Set(child.name, NodeOf(child));
  if (element.name == "RewardData") {
    // Adds the short keys beside the long ones, so a `Type` of 3 is also found under `t`.
    for (const auto& [name, key] : kExchangeKeys) node.Set(key, node[name]);
  }
  return node;
}

}  // namespace

void MysteryChestCollectionSO::Describe(Description<MysteryChestCollectionSO>& type) {
  type.Field("MysteryChests", &MysteryChestCollectionSO::MysteryChests);
}

std::optional<MysteryChestCollectionSO> MysteryChestCollectionSO::FromXml(std::string_view text) {
  const std::optional<Xml::Element> top = Xml::Parse(text);
  MysteryChestCollectionSO collection;
  // Text that isn't XML and a tree that doesn't fit the fields end the same way, so no half-filled
  // collection is returned after a failure.
  if (!top || !Json::FromNode(collection.MysteryChests, ListOf(*top, "MysteryChest"))) return std::nullopt;
  return collection;
}

const BaseMysteryChest* MysteryChestCollectionSO::GetChestById(int id) const {
  const auto found = std::ranges::find(MysteryChests, id, &BaseMysteryChest::Id);
  return found == MysteryChests.end() ? nullptr : &*found;
}

std::vector<const BaseMysteryChest*> MysteryChestCollectionSO::GetActiveChests() const {
  std::vector<const BaseMysteryChest*> active;
  for (const BaseMysteryChest& chest : MysteryChests) {
    if (chest.IsActive()) active.push_back(&chest);
  }
  return active;
}
