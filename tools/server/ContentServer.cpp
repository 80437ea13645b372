/*
 * Answers web requests on this machine with the files of one folder, spoils chosen answers on
 * demand, and keeps rows posted to worksheets in memory. ContentServer only forwards to its
 * Listener, whose constructor binds the port and starts the listening thread. A GET runs through
 * Answer and Note, and then Send hands out the body piece by piece. The library's threads and the
 * owner's thread share the troubles, the request log, the sheets and the end flag, all under one
 * mutex.
 */
#include "tools/server/ContentServer.h"

#include <httplib.h>

#include <condition_variable>
#include <map>
#include <mutex>
#include <thread>

#include "engine/objects/Strings.h"
#include "engine/run/Setup.h"
#include "tools/server/Worksheet.h"

namespace {

constexpr const char* kHost = "127.0.0.1";
constexpr size_t kSlowPieces = 20;
constexpr size_t kThreads = 6;
constexpr size_t kLongestPost = 1 << 16;

}  // namespace

class ContentServer::Listener {
 public:
  Listener(std::filesystem::path served, int wantedPort) : folder(std::move(served)) {
    http.Get(".*", [this](const httplib::Request& request, httplib::Response& response) { Answer(request, response); });
    http.Post(R"(/sheets/.*\.csv)", [this](const httplib::Request& request, httplib::Response& response) {
      response.status = WriteRow(request);
    });
    http.set_payload_max_length(kLongestPost);
    // A slow answer holds its thread until the last piece is sent, so this also limits how many
    // slow answers can run at once.
    http.new_task_queue = [] { return new httplib::ThreadPool(kThreads); };
    // Close each connection after one answer. An idle one would delay the end of the server.
    http.set_keep_alive_max_count(1);
    http.set_tcp_nodelay(true);
    // Set only this option. With the library's own ones, two servers could use the same port.
    http.set_socket_options([](socket_t socket) {
      const int yes = 1;
      setsockopt(socket, SOL_SOCKET, SO_REUSEADDR, &yes, sizeof yes);
    });
    if (wantedPort == 0) {
      port = http.bind_to_any_port(kHost);
    } else if (http.bind_to_port(kHost, wantedPort)) {
      port = wantedPort;
    }
    // Starts last, when the port is bound and every member is built. After a failed bind `port`
    // isn't positive, and no thread exists to be joined.
    if (port > 0) thread = std::thread([this] { Listen(); });
  }

  ~Listener() {
    if (!thread.joinable()) return;
    {
      // Under the lock, `ending` can't change between a pause's check of it and its wait, so no
      // pause misses the wake-up.
      const std::scoped_lock lock(mutex);
      ending = true;
    }
    wake.notify_all();
    // `stop` does nothing before the server has begun to listen, so wait for that.
    while (!http.is_running() && !listened) std::this_thread::yield();
    http.stop();
    thread.join();
  }

  int port = -1;
  std::mutex mutex;
  Troubles troubles;
  std::vector<std::string> requested;

 private:
  void Listen() {
    http.listen_after_bind();
    listened = true;
  }

  void Answer(const httplib::Request& request, httplib::Response& response) {
    const std::string path = request.path.empty() ? std::string() : request.path.substr(1);
    WebAnswer answer = AnswerFromFolder(folder, path);
    const Trouble trouble = Note(request, path, answer);
    response.status = answer.status;
    // Nothing goes out through Send for these answers, so the whole delay is spent here.
    if (answer.body.empty() || request.method == "HEAD") Pause(trouble.slow);
    if (answer.body.empty()) return;

    const std::string type = answer.Header("Content-Type").value_or("");
    const auto body = std::make_shared<const std::string>(std::move(answer.body));
    // Runs after Answer has returned, so it holds its own copy of the trouble and a share of the
    // body.
    const auto send = [=, this](size_t offset, httplib::DataSink& sink) { return Send(*body, offset, trouble, sink); };
    if (trouble.noLength) return response.set_chunked_content_provider(type, send);
    // The full size is announced even if the body will be cut off, so the client can tell that
    // bytes are missing.
    response.set_content_provider(
        body->size(), type, [send](size_t offset, size_t, httplib::DataSink& sink) { return send(offset, sink); });
  }

  int WriteRow(const httplib::Request& request) {
    constexpr int kWritten = 200;
    constexpr int kBadRequest = 400;
    const std::string path = request.path.substr(1);
    WebAnswer file = AnswerFromFolder(folder, path);
    const std::scoped_lock lock(mutex);
    requested.push_back(Concat(request.method, " ", request.path));
    troubles.Apply(path, file);
    if (file.status != kWritten) return file.status;
    // The file is parsed only for the first post to a path. Later rows go into the worksheet that
    // is kept.
    return sheets.try_emplace(path, file.body).first->second.Take(request.body) ? kWritten : kBadRequest;
  }

  Trouble Note(const httplib::Request& request, const std::string& path, WebAnswer& answer) {
    const std::scoped_lock lock(mutex);
    // Comes before the troubles are applied, so they work on the posted rows too.
    if (const auto sheet = sheets.find(path); sheet != sheets.end()) answer.body = sheet->second.ToCsv();
    requested.push_back(Concat(request.method, " ", request.path));
    return troubles.Apply(path, answer);
  }

  // Sends one piece of the body. Returns false to end the connection.
  bool Send(const std::string& body, size_t offset, const Trouble& trouble, httplib::DataSink& sink) {
    const size_t end = trouble.cutOff ? body.size() / 2 : body.size();
    if (offset >= end) return false;
    // With 1000 bytes and slow = 5, a piece has 1000 / 20 + 1 = 51 bytes and waits 5 * 51 / 1000 =
    // 0.255 seconds; the 20 pieces take 5 seconds together. The + 1 keeps a piece from being empty
    // when there are fewer than 20 bytes.
    const size_t length = std::min(end - offset, trouble.slow > 0 ? end / kSlowPieces + 1 : end);
    if (!Pause(trouble.slow * double(length) / double(end)) || !sink.write(body.data() + offset, length)) return false;
    // A chunked body needs this end mark. A cut-off one never reaches the full size, so its
    // connection breaks instead.
    if (trouble.noLength && offset + length == body.size()) sink.done();
    return true;
  }

  // Returns false if the server ends during the pause.
  bool Pause(double seconds) {
    std::unique_lock lock(mutex);
    return !wake.wait_for(lock, std::chrono::duration<double>(seconds), [this] { return ending; });
  }

  const std::filesystem::path folder;
  // The worksheets to which rows were posted. They are kept here, because the files in the folder must not change.
  std::map<std::string, Worksheet> sheets;
  httplib::Server http;
  std::condition_variable wake;
  bool ending = false;
  std::atomic<bool> listened = false;
  std::thread thread;
};

std::filesystem::path ContentServer::GameFolder() { return Setup::ProjectFolder() / "build" / "server"; }

ContentServer::ContentServer(std::filesystem::path folder, int port)
    : listener(std::make_unique<Listener>(std::move(folder), port)) {}

// Defined here because the unique_ptr can delete a Listener only where that class is complete.
ContentServer::~ContentServer() = default;

bool ContentServer::IsRunning() const { return listener->port > 0; }

std::string ContentServer::Address() const { return Concat("http://", kHost, ":", listener->port, "/"); }

ContentServer& ContentServer::Disturb(std::string pattern, Trouble trouble) {
  const std::scoped_lock lock(listener->mutex);
  listener->troubles.Add(std::move(pattern), trouble);
  return *this;
}

ContentServer& ContentServer::Calm() {
  const std::scoped_lock lock(listener->mutex);
  listener->troubles.Clear();
  return *this;
}

std::vector<std::string> ContentServer::Requested() const {
  const std::scoped_lock lock(listener->mutex);
  return listener->requested;
}
