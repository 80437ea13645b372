/*
 * Runs HTTP requests on one network thread with curl's multi interface. Start puts an Exchange
 * into `waiting` and wakes the thread; Serve moves it to `running`, lets curl work on it, and
 * stores the outcome with End. The main thread reads the progress through CurlTransfer::Poll,
 * under the exchange's mutex. Deleting a transfer just sets a flag, and the network thread then
 * removes the exchange, so the easy handles are used on that thread alone. Redirects are not
 * followed here.
 */
#include "engine/web/CurlTransport.h"

#include <curl/curl.h>

#include <atomic>
#include <condition_variable>
#include <mutex>
#include <thread>

#include "engine/objects/Strings.h"
#include "engine/web/Address.h"
#include "engine/web/Certificates.h"

namespace {

// Also about the longest time until a deleted transfer is noticed, because Stop doesn't wake the
// thread.
constexpr int kBusyPollMilliseconds = 50;
constexpr int kIdlePollMilliseconds = 60'000;
constexpr long kConnectionsPerHost = 6;
constexpr long kSilentSeconds = 5;

// One request. The network thread runs it, and the main thread looks at its progress.
class Exchange {
 public:
  explicit Exchange(WebQuestion question) : question(std::move(question)) {}

  CURL* Handle() const { return easy.get(); }
  void Stop() { stopped = true; }
  bool IsStopped() const { return stopped; }

  void Prepare() {
    easy.reset(curl_easy_init());
    Set(CURLOPT_URL, Strings::Replace(question.address, " ", "%20").c_str());
    Set(CURLOPT_PROTOCOLS_STR, "http,https");
    Set(CURLOPT_NOSIGNAL, 1L);
    Set(CURLOPT_TIMEOUT_MS, long(question.timeout * 1000));
    // Without this, a timeout waits until the system has given up looking for the host's address. In a tunnel that can
    // take half a minute, and this thread does nothing else meanwhile.
    Set(CURLOPT_QUICK_EXIT, 1L);
    // While the phone slept, the server may have given up a download, and its last message was lost. So if no data
    // comes for some seconds, ask whether the connection still exists.
    Set(CURLOPT_TCP_KEEPALIVE, 1L);
    Set(CURLOPT_TCP_KEEPIDLE, kSilentSeconds);
    Set(CURLOPT_TCP_KEEPINTVL, kSilentSeconds);
    Set(CURLOPT_WRITEFUNCTION, &OnBody);
    Set(CURLOPT_WRITEDATA, this);
    if (Address::IsLoopback(question.address)) Set(CURLOPT_PROXY, "");
    TrustNamedCertificates(Handle());
    if (question.method == "HEAD") Set(CURLOPT_NOBODY, 1L);
    if (question.method != "POST") return;
    // curl copies neither the list nor the body. Both belong to the exchange, which stays in
    // `running` until its handle is gone.
    headers.reset(curl_slist_append(nullptr, ("Content-Type: " + question.contentType).c_str()));
    Set(CURLOPT_HTTPHEADER, headers.get());
    Set(CURLOPT_POSTFIELDSIZE_LARGE, curl_off_t(question.body.size()));
    Set(CURLOPT_POSTFIELDS, question.body.data());
  }

  void End(CURLcode code) {
    long status = 0;
    curl_easy_getinfo(Handle(), CURLINFO_RESPONSE_CODE, &status);
    const std::scoped_lock lock(mutex);
    progress.answer = {.status = int(status), .body = std::move(body)};
    for (curl_header* header = nullptr; (header = curl_easy_nextheader(Handle(), CURLH_HEADER, -1, header));) {
      progress.answer.headers.emplace_back(header->name, header->value);
    }
    progress.result = code == CURLE_OK ? WebResult::Success : WebResult::Connection;
    if (code != CURLE_OK) progress.error = curl_easy_strerror(code);
    ended.notify_all();
  }

  // Called on the network thread once the multi handle has let go of this one. Otherwise the last
  // owner, perhaps a transfer on the main thread, would clean it up.
  void Release() { easy.reset(); }

  WebProgress Look(bool wait) {
    std::unique_lock lock(mutex);
    if (wait) ended.wait(lock, [this] { return progress.result != WebResult::Pending; });
    // A finished answer is moved out, not copied, so it can be fetched once. RunningRequest stops
    // polling when it has a result.
    return progress.result == WebResult::Pending ? WebProgress(progress) : std::move(progress);
  }

 private:
  template <class T>
  void Set(CURLoption option, T value) {
    // The function is variadic and does not convert its arguments, so numbers must arrive as long
    // or curl_off_t, as the option demands.
    curl_easy_setopt(Handle(), option, value);
  }

  static size_t OnBody(char* bytes, size_t, size_t count, void* exchange) {
    return static_cast<Exchange*>(exchange)->Receive({bytes, count}) ? count : 0;
  }

  bool Receive(std::string_view bytes) {
    curl_off_t size = -1;
    curl_easy_getinfo(Handle(), CURLINFO_CONTENT_LENGTH_DOWNLOAD_T, &size);
    // Needs no lock: the network thread alone touches `body` until End has moved it into the
    // answer.
    body += bytes;
    const std::scoped_lock lock(mutex);
    progress.received = int64_t(body.size());
    if (size >= 0) progress.size = size;
    // With a limit of 1000 and an announced size of 5000, the first piece already ends the
    // transfer. Without an announced size, -1 loses against the bytes received.
    return std::max<int64_t>(size, progress.received) <= question.limit;
  }

  const WebQuestion question;
  std::unique_ptr<curl_slist, void (*)(curl_slist*)> headers{nullptr, curl_slist_free_all};
  std::unique_ptr<CURL, void (*)(CURL*)> easy{nullptr, curl_easy_cleanup};
  std::string body;
  std::atomic<bool> stopped = false;

  std::mutex mutex;
  std::condition_variable ended;
  WebProgress progress;
};

class CurlTransfer final : public WebTransfer {
 public:
  CurlTransfer(std::shared_ptr<const void> transport, std::shared_ptr<Exchange> exchange, bool wait)
      : transport(std::move(transport)), exchange(std::move(exchange)), wait(wait) {}
  ~CurlTransfer() override { exchange->Stop(); }
  WebProgress Poll() override { return exchange->Look(wait); }

 private:
  // Keeps the network thread running for as long as the transfer exists; a Poll that waits would
  // otherwise hang.
  std::shared_ptr<const void> transport;
  std::shared_ptr<Exchange> exchange;
  bool wait;
};

class CurlTransport final : public WebTransport, public std::enable_shared_from_this<CurlTransport> {
 public:
  explicit CurlTransport(bool waitInPoll)
      : waitInPoll(waitInPoll), thread([this](const std::stop_token& stop) { Serve(stop); }) {}

  std::unique_ptr<WebTransfer> Start(const WebQuestion& question) override {
    const auto exchange = std::make_shared<Exchange>(question);
    const std::scoped_lock lock(mutex);
    waiting.push_back(exchange);
    // Before StartLibrary has run there is nothing to wake, and the thread looks into `waiting`
    // before its first poll anyway.
    if (multi) curl_multi_wakeup(multi.get());
    return std::make_unique<CurlTransfer>(shared_from_this(), exchange, waitInPoll);
  }

 private:
  void Serve(const std::stop_token& stop) {
    StartLibrary();
    // Has to follow StartLibrary, which creates the handle to wake. If the stop came earlier, the
    // callback runs at once, and the loop is skipped.
    const std::stop_callback wake(stop, [this] { curl_multi_wakeup(multi.get()); });
    while (!stop.stop_requested()) {
      TakeWaiting();
      int count = 0;
      curl_multi_perform(multi.get(), &count);
      while (const CURLMsg* message = curl_multi_info_read(multi.get(), &count)) {
        const auto exchange = std::ranges::find(running, message->easy_handle, &Exchange::Handle);
        (*exchange)->End(message->data.result);
        (*exchange)->Stop();
      }
      // Comes after the loop, since curl's messages don't outlast the removal of their handle.
      RemoveStopped();
      curl_multi_poll(multi.get(), nullptr, 0, running.empty() ? kIdlePollMilliseconds : kBusyPollMilliseconds,
                      nullptr);
    }
    for (const auto& exchange : running) exchange->Stop();
    RemoveStopped();
  }

  void StartLibrary() {
    [[maybe_unused]] static const CURLcode started = curl_global_init(CURL_GLOBAL_DEFAULT);
    const std::scoped_lock lock(mutex);
    multi.reset(curl_multi_init());
    curl_multi_setopt(multi.get(), CURLMOPT_MAX_HOST_CONNECTIONS, kConnectionsPerHost);
  }

  void TakeWaiting() {
    std::unique_lock lock(mutex);
    // Takes the whole list in one step, so that Start on the main thread doesn't have to wait for
    // Prepare.
    const auto taken = std::exchange(waiting, {});
    lock.unlock();
    for (const auto& exchange : taken) {
      exchange->Prepare();
      curl_multi_add_handle(multi.get(), exchange->Handle());
      running.push_back(exchange);
    }
  }

  void RemoveStopped() {
    std::erase_if(running, [this](const std::shared_ptr<Exchange>& exchange) {
      if (!exchange->IsStopped()) return false;
      curl_multi_remove_handle(multi.get(), exchange->Handle());
      exchange->Release();
      return true;
    });
  }

  const bool waitInPoll;
  std::vector<std::shared_ptr<Exchange>> running;
  std::mutex mutex;
  std::vector<std::shared_ptr<Exchange>> waiting;
  std::unique_ptr<CURLM, CURLMcode (*)(CURLM*)> multi{nullptr, curl_multi_cleanup};
  // Declared last: it starts when the other members exist, and is joined before they are
  // destroyed.
  std::jthread thread;
};

}  // namespace

std::shared_ptr<WebTransport> MakeCurlTransport(bool waitInPoll) { return std::make_shared<CurlTransport>(waitInPoll); }
