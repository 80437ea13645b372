#include <rapidjson/error/en.h>
#include <rapidjson/memorystream.h>
#include <rapidjson/reader.h>

#include <algorithm>
#include <mutex>
#include <set>

#include "engine/json/Bounded.h"
#include "engine/objects/Strings.h"

namespace Json {
namespace {

// The limits for Parse. Nodes are copied and destroyed recursively, so a manipulated text with very deep nesting could
// otherwise crash the game.
constexpr Bounds kUsualBounds{.mostValues = SIZE_MAX, .deepest = 200};

constexpr unsigned kStrict = rapidjson::kParseFullPrecisionFlag;
constexpr unsigned kWithComments = kStrict | rapidjson::kParseCommentsFlag;

thread_local std::string lastError;

const std::string* Remember(std::string_view file) {
  static std::mutex mutex;
  static auto* const files = new std::set<std::string, std::less<>>();
  const std::scoped_lock lock(mutex);
  return file.empty() ? nullptr : &*files->emplace(file).first;
}

// Builds the nodes while RapidJSON reads the text. RapidJSON calls functions like StartObject by name, so they can't be
// renamed.
// NOLINTBEGIN(readability-identifier-naming)
class TreeBuilder {
 public:
  TreeBuilder(std::string_view text, std::string_view file, const Bounds& bounds)
      : file(Remember(file)), text(text), stream(text.data(), text.size()), counted(text.data()), bounds(bounds) {}

  // Parses the text into `root`. Returns what was wrong, or an empty text. Only a text with non-ASCII bytes needs the
  // slower check for valid UTF-8.
  template <unsigned kFlags>
  std::string Build() {
    constexpr unsigned kChecked = kFlags | rapidjson::kParseValidateEncodingFlag;
    const bool isPlain = std::ranges::none_of(text, [](char sign) { return sign < 0; });
    rapidjson::Reader reader;
    const rapidjson::ParseResult result =
        isPlain ? reader.Parse<kFlags>(stream, *this) : reader.Parse<kChecked>(stream, *this);
    const size_t end = result ? stream.Tell() : std::min(result.Offset(), text.size());
    if (result && end == text.size()) return {};
    const char* const why = open.size() > bounds.deepest ? "nested too deeply"
                            : values > bounds.mostValues ? "too many values"
                            : result                     ? "something follows the end"
                                                         : GetParseError_En(result.Code());
    const auto line = 1 + std::ranges::count(text.substr(0, end), '\n');
    return Concat(file ? *file + ":" : "line ", line, ": ", why);
  }

  bool Null() { return Put({}); }
  bool Bool(bool value) { return Put(value); }
  bool Int(int value) { return Put(value); }
  bool Uint(unsigned value) { return Put(value); }
  bool Int64(int64_t value) { return Put(value); }
  bool Uint64(uint64_t value) { return value > INT64_MAX ? Put(double(value)) : Put(value); }
  bool Double(double value) { return Put(value); }
  bool RawNumber(const char*, unsigned, bool) { return false; }
  bool String(const char* value, unsigned length, bool) { return Put(std::string(value, length)); }
  bool StartObject() { return Open(Node::Object()); }
  bool StartArray() { return Open(Node::List()); }
  bool EndObject(unsigned) { return Close(); }
  bool EndArray(unsigned) { return Close(); }
  bool Key(const char* name, unsigned length, bool) {
    nextKey.assign(name, length);
    return true;
  }

  Node root;

 private:
  // Returns the line of the value that has just been read. The parser's position is right behind its last character.
  int Line() {
    const char* const last = text.data() + stream.Tell() - 1;
    line += int(std::count(counted, last, '\n'));
    counted = last;
    return line;
  }

  Node* Store(Node node) {
    node.SetPlace(file, Line());
    if (open.empty()) return &(root = std::move(node));
    Node& parent = *open.back();
    return parent.IsList() ? &parent.Add(std::move(node)) : &parent.Append(std::move(nextKey), std::move(node));
  }
  bool Put(Node node) {
    Store(std::move(node));
    return ++values <= bounds.mostValues;
  }
  bool Open(Node node) {
    open.push_back(Store(std::move(node)));
    return ++values <= bounds.mostValues && open.size() <= bounds.deepest;
  }
  bool Close() {
    open.pop_back();
    return true;
  }

  const std::string* file;
  std::string_view text;
  rapidjson::MemoryStream stream;
  const char* counted;
  int line = 1;
  const Bounds bounds;
  size_t values = 0;
  std::vector<Node*> open;
  std::string nextKey;
};
// NOLINTEND(readability-identifier-naming)

template <unsigned kFlags>
Node Read(std::string_view text, std::string_view file, const Bounds& bounds) {
  TreeBuilder builder(text, file, bounds);
  lastError = builder.Build<kFlags>();
  return lastError.empty() ? std::move(builder.root) : Node();
}

}  // namespace

Node Parse(std::string_view text, std::string_view file) {
  // Some editors write this mark at the beginning of a file.
  constexpr std::string_view kByteOrderMark = "\xef\xbb\xbf";
  if (text.starts_with(kByteOrderMark)) text.remove_prefix(kByteOrderMark.size());
  return Read<kWithComments>(text, file, kUsualBounds);
}

Node ParseWithin(const Bounds& bounds, std::string_view text) { return Read<kStrict>(text, {}, bounds); }

const std::string& Error() { return lastError; }

void SetError(std::string text) { lastError = std::move(text); }

}  // namespace Json
