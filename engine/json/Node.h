#pragma once

#include <concepts>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace Json {

enum Style { Compact, Indented };

// A JSON value. It keeps the order of its members and knows the line where it was in the file. Reading something that
// is missing returns a null node or the default, so you can write n["data"][0].Text("name", "default") without checks.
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
  // Takes its argument by value, so that a node can be replaced by one of its own members: node = node["data"].
  Node& operator=(Node other) noexcept;

  Kind GetKind() const { return kind; }
  bool IsNull() const { return kind == Kind::Null; }
  bool IsBool() const { return kind == Kind::Bool; }
  bool IsNumber() const { return kind == Kind::Integer || kind == Kind::Real; }
  bool IsText() const { return kind == Kind::Text; }
  bool IsList() const { return kind == Kind::List; }
  bool IsObject() const { return kind == Kind::Object; }

  // These four convert the value, or return nullopt if that is impossible. Examples: the text "12" is also a number, 12
  // a text, 2.0 an integer; 0 and "True" are also bools.
  std::optional<bool> AsBool() const;
  std::optional<int64_t> AsInteger() const;
  std::optional<double> AsReal() const;
  std::optional<std::string> AsText() const;
  // Bool, Int and Float return false or 0 if the value can't be converted. Text doesn't convert: it is empty unless the
  // node is a text.
  bool Bool() const { return AsBool().value_or(false); }
  int Int() const { return static_cast<int>(AsInteger().value_or(0)); }
  float Float() const { return static_cast<float>(AsReal().value_or(0)); }
  const std::string& Text() const { return text; }

  // These four return the value of the member `name`, or `otherwise` if it is missing or can't be converted.
  bool Bool(std::string_view name, bool otherwise) const { return (*this)[name].AsBool().value_or(otherwise); }
  int Int(std::string_view name, int otherwise) const { return int((*this)[name].AsInteger().value_or(otherwise)); }
  float Float(std::string_view name, float otherwise) const {
    return float((*this)[name].AsReal().value_or(otherwise));
  }
  std::string Text(std::string_view name, std::string_view otherwise) const;

  // The number of items in a list or of members in an object, and iterators over them. Key() returns a member's name.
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
  // Returns the key as a text node, with the same file and line.
  Node KeyAsValue() const;

  // Add, Set and Append turn a null node into a list or an object. Set replaces a member of the same name, in its
  // place. Append doesn't look for one. All three return the stored value.
  Node& Add(Node item);
  Node& Set(std::string_view name, Node value);
  Node& Append(std::string name, Node value);
  bool Remove(std::string_view name);

  // The line and file from which the node was parsed, for messages. 0 and empty if there is no file.
  int Line() const { return line; }
  std::string_view File() const { return file ? std::string_view(*file) : std::string_view(); }
  // `file` must stay valid until the process ends. Json::Parse takes care of that.
  void SetPlace(const std::string* file, int line);
  void TakePlaceOf(const Node& other) { SetPlace(other.file, other.line); }

  // Compares the values and the order of members. File, line, and the keys of the two nodes themselves don't matter.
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

// Parses a JSON text, which may have `//` comments. `file` is its name in messages. If the text is broken or empty,
// returns a null node, and Error() tells why.
Node Parse(std::string_view text, std::string_view file = {});

// What was wrong in the last call of Parse, Read or ReadInto on this thread, as "file:line: what". Empty if it
// succeeded.
const std::string& Error();
void SetError(std::string text);

}  // namespace Json
