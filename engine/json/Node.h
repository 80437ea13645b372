#pragma once

#include <concepts>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace Json {

enum Style { Compact, Indented };

// A JSON value that keeps the order of its members and the line on which each stood. Reading what is not there
// gives a null node or the default, so look-ups chain: n["data"][0].Text("name", "default").
class Node {
 public:
  enum class Kind : uint8_t { Null, Bool, Integer, Real, Text, List, Object };

  Node() = default;
  template <std::integral T>
  Node(T value) : kind(std::same_as<T, bool> ? Kind::Bool : Kind::Integer), integer(static_cast<int64_t>(value)) {}
  Node(float value);
  Node(double value) : kind(Kind::Real), real(value) {}
  Node(std::string value) : kind(Kind::Text), text(std::move(value)) {}
  Node(std::string_view value) : Node(std::string(value)) {}
  Node(const char* value) : Node(std::string(value)) {}
  static Node List(std::vector<Node> items = {});
  static Node Object();

  Node(const Node&) = default;
  Node(Node&&) = default;
  // By value, so that a node may be given one of its own members: node = node["data"].
  Node& operator=(Node other) noexcept;

  Kind GetKind() const { return kind; }
  bool IsNull() const { return kind == Kind::Null; }
  bool IsBool() const { return kind == Kind::Bool; }
  bool IsNumber() const { return kind == Kind::Integer || kind == Kind::Real; }
  bool IsText() const { return kind == Kind::Text; }
  bool IsList() const { return kind == Kind::List; }
  bool IsObject() const { return kind == Kind::Object; }

  // The value itself, where it converts: "12" is a number, 12 a text, 2.0 an integer, 0 and "True" are bools.
  std::optional<bool> AsBool() const;
  std::optional<int64_t> AsInteger() const;
  std::optional<double> AsReal() const;
  std::optional<std::string> AsText() const;
  // Bool, Int and Float give 0 for what does not convert. Text() is empty unless this is a text.
  bool Bool() const { return AsBool().value_or(false); }
  int Int() const { return static_cast<int>(AsInteger().value_or(0)); }
  float Float() const { return static_cast<float>(AsReal().value_or(0)); }
  const std::string& Text() const { return text; }

  // The value of a member.
  bool Bool(std::string_view name, bool otherwise) const { return (*this)[name].AsBool().value_or(otherwise); }
  int Int(std::string_view name, int otherwise) const { return int((*this)[name].AsInteger().value_or(otherwise)); }
  float Float(std::string_view name, float otherwise) const {
    return float((*this)[name].AsReal().value_or(otherwise));
  }
  std::string Text(std::string_view name, std::string_view otherwise) const;

  // The items of a list or the members of an object; a member knows its Key.
  size_t Size() const { return items.size(); }
  auto begin() const { return items.begin(); }
  auto end() const { return items.end(); }
  auto begin() { return items.begin(); }
  auto end() { return items.end(); }
  const Node& operator[](std::string_view name) const;
  const Node& operator[](size_t index) const;
  const Node* Find(std::string_view name) const;
  Node* Find(std::string_view name);
  bool Has(std::string_view name) const { return Find(name) != nullptr; }
  const std::string& Key() const { return key; }
  // The key as a text node at the same place.
  Node KeyAsValue() const;

  // Add, Set and Append turn a null node into a list or an object. Set keeps the place of a member that is there
  // already; Append does not look for one. All return the stored value.
  Node& Add(Node item);
  Node& Set(std::string_view name, Node value);
  Node& Append(std::string name, Node value);
  bool Remove(std::string_view name);

  // Where it stood, for messages; 0 and empty when it was not parsed from a file.
  int Line() const { return line; }
  std::string_view File() const { return file ? std::string_view(*file) : std::string_view(); }
  // `file` must last as long as the process; Json::Parse sees to that.
  void SetPlace(const std::string* file, int line);
  void TakePlaceOf(const Node& other) { SetPlace(other.file, other.line); }

  // Keys of the nodes themselves and places do not count; the order of members does.
  bool operator==(const Node& other) const;
  std::string ToText(Style style = Compact) const;

 private:
  Kind kind = Kind::Null;
  int line = 0;
  union {
    int64_t integer = 0;
    double real;
  };
  const std::string* file = nullptr;
  std::string key;
  std::string text;
  std::vector<Node> items;
};

// `//` comments are allowed. A broken or empty text gives a null node, and Error() says why.
Node Parse(std::string_view text, std::string_view file = {});

// What was wrong in this thread's last Parse, Read or ReadInto, as "file:line: what"; empty after a good one.
const std::string& Error();
void SetError(std::string text);

}  // namespace Json
