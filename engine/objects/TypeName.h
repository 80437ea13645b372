#pragma once

#include <string_view>

// Returns the name of a class as it is written in the source, but without namespaces and outer classes.
template <class T>
constexpr std::string_view TypeName() {
  std::string_view name = __PRETTY_FUNCTION__;
  name.remove_prefix(name.find("T = ") + 4);
  name = name.substr(0, name.find_first_of(";]"));
  const size_t scope = name.substr(0, name.find('<', 1)).rfind("::");
  return scope == name.npos ? name : name.substr(scope + 2);
}
