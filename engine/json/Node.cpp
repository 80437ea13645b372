/*
 * Stores JSON values, converts between their kinds and writes them as text. Lookups return either
 * a stored member or one shared null node, so a chain of them needs no checks, and the conversions
 * at its end turn that null into nullopt. Writing walks the tree recursively and uses the same
 * conversions for numbers and bools. Adding to a null node first turns it into a list or an
 * object.
 */
#include "engine/json/Node.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <cstdio>
#include <memory>
#include <utility>

#include "engine/objects/Strings.h"

namespace Json {
namespace {

// Lies just below 2^63, about 9.22e18, so every real between its negative and itself fits into an
// int64_t.
constexpr double kLargestInteger = 9.2e18;

const Node& Nothing() {
  static const Node nothing{};
  return nothing;
}

// The number must fill the whole trimmed text: " 12 " gives 12, but "12a" and an empty text give
// nullopt.
template <class Number>
std::optional<Number> ParseNumber(std::string_view text) {
  text = Strings::Trim(text);
  Number number{};
  const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
  return error == std::errc() && end == text.data() + text.size() ? std::optional(number) : std::nullopt;
}

// NaN and infinity fail the first test. The range is checked before the cast because casting a
// real that doesn't fit is undefined.
std::optional<int64_t> Whole(double real) {
  return std::abs(real) < kLargestInteger && real == std::trunc(real) ? std::optional(int64_t(real)) : std::nullopt;
}

void WriteText(std::string& out, std::string_view text) {
  // The two strings match by position: a line feed is third in the first one, and the n of its
  // escape is third in the second.
  constexpr std::string_view kSpecial = "\"\\\n\r\t\b\f";
  constexpr std::string_view kEscaped = "\"\\nrtbf";
  out += '"';
  for (const char letter : text) {
    // Bytes of UTF-8 letters from 0x80 up are negative where char is signed. Without the cast they
    // would count as control characters.
    if (letter != '"' && letter != '\\' && static_cast<unsigned char>(letter) >= ' ') {
      out += letter;
    } else if (const size_t special = kSpecial.find(letter); special != kSpecial.npos) {
      out += {'\\', kEscaped[special]};
    } else {
      char code[7];
      std::snprintf(code, sizeof code, "\\u%04x", letter);
      out += code;
    }
  }
  out += '"';
}

void WriteReal(std::string& out, double real) {
  // JSON has no such numbers, so they become texts, which AsReal can convert back.
  if (!std::isfinite(real)) return WriteText(out, std::isnan(real) ? "NaN" : real > 0 ? "Infinity" : "-Infinity");
  const std::string written = Strings::Of(real);
  out += written;
  // "2" becomes "2.0", so that it is parsed as a real again and not as an integer.
  if (written.find_first_of(".e") == written.npos) out += ".0";
}

void WriteNode(std::string& out, const Node& node, Style style, int depth) {
  if (node.IsText()) return WriteText(out, node.Text());
  if (node.GetKind() == Node::Kind::Real) return WriteReal(out, *node.AsReal());
  if (!node.IsList() && !node.IsObject()) return void(out += node.AsText().value_or("null"));

  const auto breakLine = [&](int indent) {
    if (style == Indented && node.Size() > 0) out.append("\n").append(size_t(indent) * 2, ' ');
  };
  out += node.IsList() ? '[' : '{';
  for (const Node& item : node) {
    if (&item != &*node.begin()) out += ',';
    breakLine(depth + 1);
    if (node.IsObject()) {
      WriteText(out, item.Key());
      out += style == Indented ? ": " : ":";
    }
    WriteNode(out, item, style, depth + 1);
  }
  breakLine(depth);
  out += node.IsList() ? ']' : '}';
}

}  // namespace

// Uses the shortest decimal text of the float, so that 0.1f is written as 0.1 and not as 0.10000000149.
Node::Node(float value) : Node(ParseNumber<double>(Strings::Of(value)).value_or(value)) {}

// Key, file and line are replaced too. `other` is a separate node, so it survives even if it was
// copied from an item that is destroyed here.
Node& Node::operator=(Node other) noexcept {
  std::destroy_at(this);
  return *std::construct_at(this, std::move(other));
}

Node Node::List(std::vector<Node> items) {
  Node list;
  list.kind = Kind::List;
  list.items = std::move(items);
  return list;
}

Node Node::Object() {
  Node object;
  object.kind = Kind::Object;
  return object;
}

std::optional<bool> Node::AsBool() const {
  if (kind == Kind::Bool || kind == Kind::Integer) return integer != 0;
  if (Strings::EqualIgnoringCase(text, "true")) return true;
  if (Strings::EqualIgnoringCase(text, "false")) return false;
  return std::nullopt;
}

// A text must be written as a whole number: the real 2.0 gives 2, but the text "2.0" gives
// nullopt.
std::optional<int64_t> Node::AsInteger() const {
  if (kind == Kind::Integer) return integer;
  if (kind == Kind::Real) return Whole(real);
  return ParseNumber<int64_t>(text);
}

std::optional<double> Node::AsReal() const {
  if (kind == Kind::Integer) return double(integer);
  if (kind == Kind::Real) return real;
  return ParseNumber<double>(text);
}

std::optional<std::string> Node::AsText() const {
  switch (kind) {
    case Kind::Text: return text;
    case Kind::Bool: return integer ? "true" : "false";
    case Kind::Integer: return std::to_string(integer);
    case Kind::Real: return Strings::Of(real);
    default: return std::nullopt;
  }
}

std::string Node::Text(std::string_view name, std::string_view otherwise) const {
  return (*this)[name].AsText().value_or(std::string(otherwise));
}

const Node& Node::operator[](std::string_view name) const {
  const Node* const member = Find(name);
  return member ? *member : Nothing();
}

const Node& Node::operator[](size_t index) const { return index < items.size() ? items[index] : Nothing(); }

const Node* Node::Find(std::string_view name) const {
  if (!IsObject()) return nullptr;
  // If two members have the same name, the later one is used.
  for (size_t i = items.size(); i-- > 0;) {
    if (items[i].key == name) return &items[i];
  }
  return nullptr;
}

Node* Node::Find(std::string_view name) { return const_cast<Node*>(std::as_const(*this).Find(name)); }

Node Node::KeyAsValue() const {
  Node node(key);
  node.SetPlace(file, line);
  return node;
}

Node& Node::Add(Node item) {
  if (IsNull()) kind = Kind::List;
  return items.emplace_back(std::move(item));
}

Node& Node::Set(std::string_view name, Node value) {
  Node* const member = Find(name);
  if (!member) return Append(std::string(name), std::move(value));
  // Must come before the assignment, which replaces the key as well.
  value.key = name;
  return *member = std::move(value);
}

Node& Node::Append(std::string name, Node value) {
  if (IsNull()) kind = Kind::Object;
  value.key = std::move(name);
  return items.emplace_back(std::move(value));
}

// Removes every member of that name. The name is copied because it may point into a key that
// erase_if moves.
bool Node::Remove(std::string_view name) {
  return IsObject() &&
         std::erase_if(items, [key = std::string(name)](const Node& item) { return item.key == key; }) > 0;
}

void Node::SetPlace(const std::string* file, int line) {
  this->file = file;
  this->line = line;
}

bool Node::operator==(const Node& other) const {
  // An integer and a real are compared as doubles, so 2 equals 2.0. Two integers skip this, as
  // large ones would lose digits.
  if (IsNumber() && other.IsNumber() && (kind == Kind::Real || other.kind == Kind::Real))
    return AsReal() == other.AsReal();
  if (kind != other.kind || integer != other.integer || text != other.text) return false;
  return std::ranges::equal(items, other.items,
                            [this](const Node& a, const Node& b) { return a == b && (IsList() || a.key == b.key); });
}

std::string Node::ToText(Style style) const {
  std::string out;
  WriteNode(out, *this, style, 0);
  return out;
}

}  // namespace Json
