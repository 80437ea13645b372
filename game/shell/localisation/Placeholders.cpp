#include "game/shell/localisation/Placeholders.h"

#include "game/core/helpers/KovrinTextExtensions.h"

namespace {

constexpr std::string_view kOpen = "[[";
constexpr std::string_view kClose = "]]";

const std::string* ValueOf(std::string_view name, const ReplacementList& pairs) {
  for (size_t i = 0; i + 1 < pairs.size(); i += 2) {
    if (pairs[i] == name) return &pairs[i + 1];
  }
  return nullptr;
}

}  // namespace

std::string Placeholders::Fill(std::string_view text, const ReplacementList& pairs,
                               const std::function<std::string(const std::string&)>& translate) {
  if (pairs.empty()) return std::string(text);
  std::string filled;
  size_t done = 0;
  for (size_t open = text.find(kOpen); open != text.npos; open = text.find(kOpen, std::max(open + 1, done))) {
    const size_t name = open + kOpen.size();
    const size_t close = text.find(']', name);
    if (close == text.npos || !text.substr(close).starts_with(kClose)) continue;
    filled += text.substr(done, open - done);
    if (const std::string* const value = ValueOf(text.substr(name, close - name), pairs))
      filled += translate ? translate(*value) : *value;
    done = close + kClose.size();
  }
  return filled += text.substr(done);
}

std::string Placeholders::Displayable(std::string_view text) {
  std::string decoded = KovrinExtensionsMethods::ConvertEncodedStringToNormal(text);
  decoded.erase(decoded.find_last_not_of("\r\n") + 1);
  return decoded;
}
