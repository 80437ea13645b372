#include <mutex>
#include <nlohmann/json.hpp>
#include <set>

#include "engine/json/Node.h"
#include "engine/objects/Strings.h"

namespace Json {
namespace {

// Nodes are copied and freed by recursion, so a hostile text must not nest without end.
constexpr size_t kDeepest = 200;

thread_local std::string lastError;

const std::string* Remember(std::string_view file) {
  static std::mutex mutex;
  static auto* const files = new std::set<std::string, std::less<>>();
  const std::scoped_lock lock(mutex);
  return file.empty() ? nullptr : &*files->emplace(file).first;
}

struct Position {
  int line = 1;
  // The parser reads one character past a number, which may be the end of the line.
  int lineOfLastSign = 1;
};

struct CountingIterator {
  using iterator_category = std::input_iterator_tag;
  using value_type = char;
  using difference_type = std::ptrdiff_t;
  using pointer = const char*;
  using reference = const char&;

  reference operator*() const { return *at; }
  bool operator==(const CountingIterator& other) const { return at == other.at; }
  CountingIterator& operator++() {
    if (*at++ == '\n') {
      ++position->line;
    } else {
      position->lineOfLastSign = position->line;
    }
    return *this;
  }

  const char* at;
  Position* position;
};

// The names of its operations are those that the parser calls.
// NOLINTBEGIN(readability-identifier-naming)
class TreeBuilder {
 public:
  explicit TreeBuilder(std::string_view file) : file(Remember(file)) {}

  bool null() { return Put({}); }
  bool boolean(bool value) { return Put(value); }
  bool number_integer(int64_t value) { return Put(value); }
  bool number_unsigned(uint64_t value) { return value > INT64_MAX ? Put(double(value)) : Put(value); }
  bool number_float(double value, const std::string&) { return Put(value); }
  bool string(std::string& value) { return Put(value); }
  bool binary(nlohmann::json::binary_t&) { return false; }
  bool start_object(size_t) { return Open(Node::Object()); }
  bool start_array(size_t) { return Open(Node::List()); }
  bool end_object() { return Close(); }
  bool end_array() { return Close(); }
  bool key(std::string& name) {
    nextKey = name;
    return true;
  }
  bool parse_error(size_t, const std::string&, const std::exception& error) {
    const std::string_view text = error.what();
    const size_t detail = text.find(" - ");
    return Refuse(detail == text.npos ? text : text.substr(detail + 3));
  }

  Node root;
  Position position;

 private:
  Node* Store(Node node) {
    node.SetPlace(file, position.lineOfLastSign);
    if (open.empty()) return &(root = std::move(node));
    Node& parent = *open.back();
    return parent.IsList() ? &parent.Add(std::move(node)) : &parent.Append(std::move(nextKey), std::move(node));
  }
  bool Put(Node node) { return Store(std::move(node)) != nullptr; }
  bool Open(Node node) {
    if (open.size() == kDeepest) return Refuse("nested too deeply");
    open.push_back(Store(std::move(node)));
    return true;
  }
  bool Close() {
    open.pop_back();
    return true;
  }
  bool Refuse(std::string_view why) {
    lastError = Concat(file ? *file + ":" : "line ", position.lineOfLastSign, ": ", why);
    return false;
  }

  const std::string* file;
  std::vector<Node*> open;
  std::string nextKey;
};
// NOLINTEND(readability-identifier-naming)

}  // namespace

Node Parse(std::string_view text, std::string_view file) {
  lastError.clear();
  TreeBuilder builder(file);
  const CountingIterator first{text.data(), &builder.position};
  const CountingIterator last{text.data() + text.size(), &builder.position};
  const bool whole = nlohmann::json::sax_parse(first, last, &builder, nlohmann::json::input_format_t::json,
                                               /*strict=*/true, /*ignore_comments=*/true);
  return whole ? std::move(builder.root) : Node();
}

const std::string& Error() { return lastError; }

void SetError(std::string text) { lastError = std::move(text); }

}  // namespace Json
