/*
 * Reads files from a served folder and bends answers to the rules that a test has added. The
 * answer has to exist before Troubles::Apply gets it: Apply changes its status and bytes at once,
 * and hands back the delay, the cut and the missing length for the sender to act out.
 */
#include "engine/web/Serving.h"

#include <fnmatch.h>

#include <algorithm>

#include "engine/files/UserFiles.h"

namespace {

constexpr int kForbidden = 403;
constexpr int kNotFound = 404;

constexpr std::pair<std::string_view, std::string_view> kContentTypes[] = {
    {".json", "application/json"}, {".png", "image/png"},  {".jpg", "image/jpeg"},
    {".txt", "text/plain"},        {".sum", "text/plain"}, {".csv", "text/csv"},
};

std::string ContentType(std::string_view path) {
  for (const auto& [ending, type] : kContentTypes) {
    if (path.ends_with(ending)) return std::string(type);
  }
  return "application/octet-stream";
}

// relative() resolves links in both paths, so a link to a place beside the folder gives
// "../other". A path that can't be resolved counts as outside.
bool LeadsOutside(const std::filesystem::path& folder, std::string_view path) {
  std::error_code error;
  const std::filesystem::path relative = std::filesystem::relative(folder / path, folder, error);
  return error || !StaysInFolder(relative.native());
}

}  // namespace

Trouble Troubles::Apply(const std::string& path, WebAnswer& answer) {
  Trouble all;
  for (auto& [pattern, trouble] : rules) {
    if (trouble.times == 0 || fnmatch(pattern.c_str(), path.c_str(), 0) != 0) continue;
    if (trouble.times > 0) --trouble.times;
    all.slow = std::max(all.slow, trouble.slow);
    all.broken |= trouble.broken;
    all.cutOff |= trouble.cutOff;
    all.noLength |= trouble.noLength;
    if (trouble.refused != 0) all.refused = trouble.refused;
  }
  // Replaces the whole answer, body and headers included, so `broken` then finds no bytes to flip.
  if (all.refused != 0) answer = {.status = all.refused};
  if (all.broken) {
    // Flipping all bits turns 0x41 into 0xBE and keeps the length.
    for (char& byte : answer.body) byte = char(~byte);
  }
  return all;
}

WebAnswer AnswerFromFolder(const std::filesystem::path& folder, std::string_view path) {
  if (path.ends_with('/')) return AnswerFromFolder(folder, std::string(path) + "index.json");
  if (!StaysInFolder(path) || LeadsOutside(folder, path)) return {.status = kForbidden};
  std::optional<std::string> bytes = ReadWholeFile(folder / path);
  if (!bytes) return {.status = kNotFound};
  return {.body = std::move(*bytes), .headers = {{"Content-Type", ContentType(path)}}};
}
