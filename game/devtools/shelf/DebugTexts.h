#pragma once

#include <string>
#include <vector>

#include "engine/objects/Log.h"

// Writes log lines that end in a command for a log console, for example to filter the log.
class MansionConsoleProDebug {
 public:
  static void LogToFilter(std::string_view log, std::string_view filterName) {
    Log::Info(log, Command("Filter", "name", filterName));
  }
  static void Watch(std::string_view name, std::string_view value) {
    Log::Info(name, " : ", value, Command("Watch", "name", name));
  }
  static void Search(std::string_view text) { Log::Info(Command("Search", "text", text)); }
  static void Clear() {}

 private:
  static std::string Command(std::string_view command, std::string_view key, std::string_view value) {
    return Concat("\nCPAPI:{\"cmd\":\"", command, "\" \"", key, "\":\"", value, "\"}");
  }
};

namespace MansionDebugUtils {

// Returns "{1, 2}" for a list, "{a:1, b:2}" for a map, and "null" for a null pointer.
template <class Collection>
std::string ToString(const Collection* collection) {
  if (!collection) return "null";
  std::vector<std::string> texts;
  for (const auto& element : *collection) {
    if constexpr (requires { typename Collection::mapped_type; }) {
      texts.push_back(Concat(element.first, ":", element.second));
    } else {
      texts.push_back(Concat(element));
    }
  }
  return Concat("{", Strings::Join(texts, ", "), "}");
}

}  // namespace MansionDebugUtils

struct MockItem {
  std::string ToString() const {
    return Concat("class MockObject {\n  mockInt: ", mockInt, "\n  mockString: ", mockString, "\n}\n");
  }

  int mockInt = 0;
  std::string mockString;
};
