/*
 * Converts basic values, vectors, colours, enums and references between JSON and C++, and holds
 * the untemplated part of the forms in the header. Simple values go through Take and groups of
 * floats through ReadNumbers; both report a node of the wrong kind to the Reading and leave the
 * target as it was. The detail functions return an empty or null result instead, and the templates
 * decide what to store. Colour texts go through two function pointers that LookUpColors replaces
 * for the whole process.
 */
#include "engine/objects/ValueForm.h"

#include "engine/objects/GameObject.h"
#include "engine/objects/NameHint.h"
#include "engine/objects/Strings.h"

namespace {

// constinit sets both pointers before any dynamic initialisation, so a call of LookUpColors that
// early isn't overwritten afterwards. Until that call, texts go to Color::Parse and the list of
// names is empty.
constinit auto findColor = Color::Parse;
constinit std::vector<std::string> (*colorNames)() = [] { return std::vector<std::string>(); };

// Sets `parts` from one number for all, from a list of at least `least` numbers, or from an object with these `names`.
template <size_t N>
void ReadNumbers(const std::array<float*, N>& parts, const std::array<std::string_view, N>& names, size_t least,
                 const Json::Node& node, Reading& reading) {
  if (node.IsNumber()) {
    for (float* const part : parts) *part = node.Float();
  } else if (node.IsList() && node.Size() >= least && node.Size() <= N) {
    for (size_t i = 0; i < node.Size(); ++i) ReadValue(*parts[i], node[i], reading);
  } else if (node.IsObject()) {
    // Goes by the expected names, not by the node's members, so a part whose member is null keeps
    // its value and other members are ignored.
    for (size_t i = 0; i < N; ++i) ReadValue(*parts[i], node[names[i]], reading);
  } else {
    reading.Complain(node, Concat("expected [", Strings::Join({names.begin(), names.end()}, ", "), "]"));
  }
}

template <class T>
void Take(T& value, const std::optional<T>& read, const Json::Node& node, Reading& reading, std::string_view kind) {
  if (reading.Expect(read.has_value(), node, kind)) value = *read;
}

}  // namespace

void ValueForm<bool>::Read(bool& value, const Json::Node& node, Reading& reading) {
  Take(value, node.AsBool(), node, reading, "true or false");
}
Json::Node ValueForm<bool>::Write(const bool& value) { return value; }

void ValueForm<float>::Read(float& value, const Json::Node& node, Reading& reading) {
  // T is named here because AsReal gives a double, and deduction would find float and double in
  // conflict.
  Take<float>(value, node.AsReal(), node, reading, "a number");
}
Json::Node ValueForm<float>::Write(const float& value) { return value; }

void ValueForm<double>::Read(double& value, const Json::Node& node, Reading& reading) {
  Take(value, node.AsReal(), node, reading, "a number");
}
Json::Node ValueForm<double>::Write(const double& value) { return value; }

void ValueForm<std::string>::Read(std::string& value, const Json::Node& node, Reading& reading) {
  Take(value, node.AsText(), node, reading, "a text");
}
Json::Node ValueForm<std::string>::Write(const std::string& value) { return value; }

void ValueForm<Json::Node>::Read(Json::Node& value, const Json::Node& node, Reading&) { value = node; }
Json::Node ValueForm<Json::Node>::Write(const Json::Node& value) { return value; }

void ValueForm<Vec2>::Read(Vec2& value, const Json::Node& node, Reading& reading) {
  ReadNumbers<2>({&value.x, &value.y}, {"x", "y"}, 2, node, reading);
}
Json::Node ValueForm<Vec2>::Write(const Vec2& value) { return Json::Node::List({value.x, value.y}); }

void ValueForm<Vec3>::Read(Vec3& value, const Json::Node& node, Reading& reading) {
  ReadNumbers<3>({&value.x, &value.y, &value.z}, {"x", "y", "z"}, 2, node, reading);
}
Json::Node ValueForm<Vec3>::Write(const Vec3& value) { return Json::Node::List({value.x, value.y, value.z}); }

void ValueForm<Margins>::Read(Margins& value, const Json::Node& node, Reading& reading) {
  ReadNumbers<4>({&value.left, &value.top, &value.right, &value.bottom}, {"left", "top", "right", "bottom"}, 4, node,
                 reading);
}
Json::Node ValueForm<Margins>::Write(const Margins& value) {
  return Json::Node::List({value.left, value.top, value.right, value.bottom});
}

void ValueForm<Color>::Read(Color& value, const Json::Node& node, Reading& reading) {
  // Alpha may be left out of a list and then keeps its value. A single number sets all four parts,
  // alpha too: 0.5 gives a half for each.
  if (!node.IsText())
    return ReadNumbers<4>({&value.r, &value.g, &value.b, &value.a}, {"r", "g", "b", "a"}, 3, node, reading);
  if (const std::optional<Color> color = findColor(node.Text())) {
    value = *color;
    return;
  }
  reading.Complain(node,
                   "expected \"#rrggbb\" or a colour of the theme" + Strings::Suggestion(node.Text(), colorNames()));
}
Json::Node ValueForm<Color>::Write(const Color& value) { return value.ToText(); }

// Both functions are called without a check, so neither may be null.
void LookUpColors(std::optional<Color> (*find)(std::string_view text), std::vector<std::string> (*names)()) {
  findColor = find;
  colorNames = names;
}

std::optional<int64_t> detail::ReadInteger(const Json::Node& node, Reading& reading, int64_t least, int64_t most) {
  const std::optional<int64_t> number = node.AsInteger();
  if (number && *number >= least && *number <= most) return number;
  // Tells two failures apart: with limits 0 and 255, 300 gets the message with the range, and a
  // node that has no integer gets the other one.
  reading.Complain(node, number ? Concat("expected a number from ", least, " to ", most) : "expected a whole number");
  return std::nullopt;
}

std::optional<int64_t> detail::ReadEnum(const Json::Node& node, Reading& reading, std::span<const EnumEntry> entries) {
  // A text that AsInteger accepts counts as a number too. Numbers are checked only against the
  // 32-bit range, not against the entries, so a value without a name passes.
  if (!node.IsText() || node.AsInteger()) return ReadInteger(node, reading, INT32_MIN, INT32_MAX);
  // Spaces are removed first: "top left" becomes "topleft", which matches TopLeft because letter
  // case doesn't matter.
  if (const auto value = ParseEnum(entries, Strings::Replace(node.Text(), " ", ""), true)) return *value;
  std::vector<std::string> known;
  for (const EnumEntry& entry : entries) known.emplace_back(entry.name);
  reading.Complain(node, Concat("no such value \"", node.Text(), "\"", NameHint(node.Text(), known)));
  return std::nullopt;
}

// Each failure returns null after a complaint, and the form for Ref stores that result, so a bad
// reference clears the Ref instead of keeping its old target.
Tracked* detail::ReadReference(const Json::Node& node, Reading& reading, std::string_view type,
                               bool (*fits)(Tracked*)) {
  if (!reading.Expect(node.Text().starts_with('#'), node, "\"#name\" of an object")) return nullptr;
  const std::string_view name = std::string_view(node.Text()).substr(1);
  // "#door" looks for an object named door, while a bare "#" means the object that is being read.
  GameObject* const object = name.empty() ? reading.CurrentObject() : reading.FindObject(name, node);
  if (!object) {
    reading.Complain(node, Concat("no object \"", name, "\" in this template"));
    return nullptr;
  }
  Tracked* const part = object->FindPart(fits);
  if (!part) reading.Complain(node, Concat("\"", object->Name(), "\" has no ", type));
  return part;
}

Json::Node detail::WriteReference(const Tracked* target) {
  return target ? Json::Node("#" + NameOf(target)) : Json::Node();
}

Tracked* detail::CounterpartOf(Tracked* original, const Counterparts& counterparts) {
  const auto found = counterparts.find(original);
  // A target outside the copied tree has no entry, so the copy goes on pointing to the original
  // target. A null reference stays null in the same way.
  return found == counterparts.end() ? original : found->second;
}

void detail::ReadItems(const Json::Node& node, Reading& reading, const std::function<void(const Json::Node&)>& each) {
  if (node.IsList()) {
    for (const Json::Node& item : node) each(item);
    return;
  }
  const Json::Node& columns = node["columns"];
  if (!reading.Expect(columns.IsList() && node["rows"].IsList(), node, "a list")) return;
  for (const Json::Node& row : node["rows"]) {
    // A longer row would have values without a column name. A refused row is skipped and the rest
    // are still read; a shorter row just leaves out its last columns.
    if (!reading.Expect(row.IsList() && row.Size() <= columns.Size(), row, "a row with one value for each column"))
      continue;
    Json::Node record = Json::Node::Object();
    // Columns ["id", "hp"] with the row ["orc", 5] give {"id": "orc", "hp": 5}.
    for (size_t i = 0; i < row.Size(); ++i) record.Append(columns[i].Text(), row[i]);
    // The record is destroyed before the next row, so `each` must copy what it wants to keep.
    each(record);
  }
}
