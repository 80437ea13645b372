#include "tools/host/ServedFiles.h"

#include "engine/web/Serving.h"

HttpAnswer ServedFiles::Answer(const HttpRequest& request) {
  constexpr std::chrono::seconds kKept{10};
  if (request.method != "GET" && request.method != "HEAD") throw Refusal{405, "Only GET, HEAD and POST are served."};
  const auto now = std::chrono::steady_clock::now();
  std::erase_if(files, [now](const auto& one) { return one.second.keptUntil <= now; });
  const std::string path = std::filesystem::path(request.path).lexically_normal();
  std::error_code missing;
  const auto written = std::filesystem::last_write_time(folder / path, missing);
  if (const auto known = files.find(path); known != files.end() && known->second.written == written)
    return known->second.answer;

  WebAnswer file = folder.empty() ? WebAnswer{.status = 404} : AnswerFromFolder(folder, path);
  if (file.status == 403) throw Refusal{403, "That path leaves the content."};
  if (file.status != 200) throw Refusal{file.status, "There is no such file."};
  const HttpAnswer answer{.type = file.Header("Content-Type").value_or("application/octet-stream"),
                          .shared = std::make_shared<const std::string>(std::move(file.body))};
  files[path] = {answer, written, now + kKept};
  return answer;
}
