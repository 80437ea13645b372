/*
 * Converts Spot, Anchors and Stretch from and to JSON. Reading accepts short forms, such as words
 * for a Spot, one Spot for both corners of Anchors, or a bool for Stretch. Writing uses numbers
 * for a Spot, and min and max only where the corners differ.
 */
#include "engine/ui/Anchors.h"

#include "engine/objects/Strings.h"
#include "engine/objects/ValueForm.h"

namespace {

struct Side {
  std::string_view name;
  int axis;
  float share;
};
constexpr Side kSides[] = {{"left", 0, 0}, {"right", 0, 1}, {"bottom", 1, 0}, {"top", 1, 1}};

std::optional<Vec2> ParseSpot(std::string_view text) {
  // Each word changes only its own axis: "top left" sets y to 1 and x to 0, while "top" leaves x
  // as Spot() has it. If two words share an axis, the last one counts.
  Vec2 point = Spot();
  for (const std::string& word : Strings::Split(Strings::Lower(text), ' ')) {
    if (word == "center") continue;
    const auto side = std::ranges::find(kSides, word, &Side::name);
    if (side == std::end(kSides)) return std::nullopt;
    point[side->axis] = side->share;
  }
  return point;
}

}  // namespace

void Spot::Read(const Json::Node& node, Reading& reading) {
  if (!node.IsText()) return ReadValue<Vec2>(*this, node, reading);
  const std::optional<Vec2> point = ParseSpot(node.Text());
  if (reading.Expect(point.has_value(), node, R"([x, y] or a place such as "center" or "top left")")) *this = *point;
}

Json::Node Spot::Write() const { return ValueForm<Vec2>::Write(*this); }

void Anchors::Read(const Json::Node& node, Reading& reading) {
  Spot low = min;
  Spot high = max;
  if (node.Has("min") || node.Has("max")) {
    ReadValue(low, node["min"], reading);
    ReadValue(high, node["max"], reading);
  } else {
    low.Read(node, reading);
    high = low;
  }
  *this = {low, high};
}

Json::Node Anchors::Write() const {
  if (min == max) return Spot(min).Write();
  Json::Node node = Json::Node::Object();
  node.Append("min", Spot(min).Write());
  node.Append("max", Spot(max).Write());
  return node;
}

void Stretch::Read(const Json::Node& node, Reading& reading) {
  if (node.IsBool()) {
    *this = {{}, {node.Bool(), node.Bool()}};
    return;
  }
  if (!node.IsList()) {
    // A single value for the margins stretches both axes.
    axes[0] = axes[1] = true;
    return ReadValue(margins, node, reading);
  }
  float* const sides[] = {&margins.left, &margins.top, &margins.right, &margins.bottom};
  if (!reading.Expect(node.Size() == std::size(sides), node, "[left, top, right, bottom]")) return;
  *this = {};
  for (size_t i = 0; i < node.Size(); ++i) {
    ReadValue(*sides[i], node[i], reading);
    // Even positions are left and right, odd ones top and bottom. One side that isn't null is
    // enough: [10, null, null, null] stretches axis 0 only.
    axes[i % 2] |= !node[i].IsNull();
  }
}

Json::Node Stretch::Write() const {
  // An axis that isn't stretched is written as null on both sides, so that Read leaves it off
  // again.
  const auto side = [&](int axis, float margin) { return axes[axis] ? Json::Node(margin) : Json::Node(); };
  return Json::Node::List(
      {side(0, margins.left), side(1, margins.top), side(0, margins.right), side(1, margins.bottom)});
}
