#include "engine/cloud/ServerConnection.h"

#include <curl/curl.h>

#include <algorithm>
#include <thread>

#include "engine/json/Node.h"
#include "engine/objects/Strings.h"
#include "engine/web/Certificates.h"

namespace {

// A new connection takes four or five round trips to the server. On a weak phone network, each of them takes a second.
constexpr long kConnectMilliseconds = 6000;
// The maximum time for a request, however slowly its answer arrives.
constexpr long kLongestMilliseconds = 120'000;
constexpr int kTooMany = 429;
constexpr int kPollMilliseconds = 500;
constexpr std::chrono::milliseconds kRestPause{100};

// The maximum size of an answer in bytes. The longest list needs only a fraction of it.
constexpr size_t kLargestAnswer = 16 << 20;

// Called by curl with each piece of the answer. Stops the request if the answer becomes too large.
size_t Collect(const char* bytes, size_t, size_t count, void* collected) {
  std::string& body = *static_cast<std::string*>(collected);
  if (body.size() + count > kLargestAnswer) return 0;
  body.append(bytes, count);
  return count;
}

}  // namespace

struct ServerConnection::Handles {
  std::unique_ptr<CURLM, CURLMcode (*)(CURLM*)> multi{curl_multi_init(), curl_multi_cleanup};
  std::unique_ptr<CURL, void (*)(CURL*)> easy{curl_easy_init(), curl_easy_cleanup};
};

ServerConnection::ServerConnection(std::string address) : address(std::move(address)) {
  [[maybe_unused]] static const CURLcode started = curl_global_init(CURL_GLOBAL_DEFAULT);
  if (!this->address.ends_with('/')) this->address += '/';
  handles = std::make_unique<Handles>();
  CURL* const easy = handles->easy.get();
  curl_easy_setopt(easy, CURLOPT_NOSIGNAL, 1L);
  curl_easy_setopt(easy, CURLOPT_PROTOCOLS_STR, "http,https");
  curl_easy_setopt(easy, CURLOPT_NOPROXY, "localhost,127.0.0.1,::1");
  curl_easy_setopt(easy, CURLOPT_CONNECTTIMEOUT_MS, kConnectMilliseconds);
  curl_easy_setopt(easy, CURLOPT_TIMEOUT_MS, kLongestMilliseconds);
  // Without this, a timeout and EndWithin wait until the system has given up looking for the host's address. In a
  // tunnel that can take half a minute.
  curl_easy_setopt(easy, CURLOPT_QUICK_EXIT, 1L);
  // Accept compressed answers. An empty text stands for all kinds of compression that curl knows.
  curl_easy_setopt(easy, CURLOPT_ACCEPT_ENCODING, "");
  curl_easy_setopt(easy, CURLOPT_WRITEFUNCTION, Collect);
  TrustNamedCertificates(easy);
  // Close the old connection before a new one is opened. Otherwise, if the new one fails, the next request could use
  // one from before RenewAll.
  curl_multi_setopt(handles->multi.get(), CURLMOPT_MAX_TOTAL_CONNECTIONS, 1L);
}

ServerConnection::~ServerConnection() = default;

void ServerConnection::Interrupt() {
  interrupted = true;
  curl_multi_wakeup(handles->multi.get());
}

void ServerConnection::EndWithin(double seconds) {
  *end = std::min(begin.load(), std::chrono::steady_clock::now()) + std::chrono::milliseconds(int64_t(seconds * 1000));
  curl_multi_wakeup(handles->multi.get());
}

bool ServerConnection::Rest(Moment limit) const {
  for (; std::chrono::steady_clock::now() < restsUntil; std::this_thread::sleep_for(kRestPause)) {
    if (HasEnded() || restsUntil > limit) return false;
  }
  return true;
}

bool ServerConnection::HasEnded() const { return std::chrono::steady_clock::now() >= end->load(); }

ServerConnection::Answer ServerConnection::Post(std::string_view path, const std::string& body,
                                                const std::vector<std::string>& headers, double seconds) {
  curl_slist* lines = curl_slist_append(curl_slist_append(nullptr, "Content-Type: application/json"), "Expect:");
  for (const std::string& header : headers) lines = curl_slist_append(lines, header.c_str());
  const std::unique_ptr<curl_slist, void (*)(curl_slist*)> owned(lines, curl_slist_free_all);

  Answer answer;
  CURL* const easy = handles->easy.get();
  CURLM* const multi = handles->multi.get();
  curl_easy_setopt(easy, CURLOPT_URL, Concat(address, path).c_str());
  curl_easy_setopt(easy, CURLOPT_HTTPHEADER, lines);
  curl_easy_setopt(easy, CURLOPT_POSTFIELDS, body.data());
  curl_easy_setopt(easy, CURLOPT_POSTFIELDSIZE_LARGE, curl_off_t(body.size()));
  curl_easy_setopt(easy, CURLOPT_WRITEDATA, &answer.body);
  const auto patience = std::chrono::milliseconds(int64_t(seconds * 1000));
  Moment limit;
  const auto start = [&] {
    const int latest = renewals;
    curl_easy_setopt(easy, CURLOPT_FRESH_CONNECT, long(std::exchange(renewal, latest) != latest));
    curl_multi_add_handle(multi, easy);
    limit = std::chrono::steady_clock::now() + patience;
  };
  const auto countSent = [&] {
    long bytes = 0;
    curl_easy_getinfo(easy, CURLINFO_REQUEST_SIZE, &bytes);
    answer.wasSent |= bytes > 0;
    return size_t(bytes);
  };
  start();
  begin = std::chrono::steady_clock::now();
  size_t progress = 0;
  int running = 1;
  while (!interrupted.exchange(false) && !HasEnded() && curl_multi_perform(multi, &running) == CURLM_OK &&
         running > 0) {
    const size_t bytes = countSent() + answer.body.size();
    if (renewal != renewals) {
      curl_multi_remove_handle(multi, easy);
      answer.body.clear();
      start();
      continue;
    }
    const Moment now = std::chrono::steady_clock::now();
    if (std::exchange(progress, bytes) != bytes) limit = now + patience;
    if (now >= limit) break;
    const auto left = std::chrono::ceil<std::chrono::milliseconds>(std::min(end->load(), limit) - now);
    curl_multi_poll(multi, nullptr, 0, int(std::clamp<int64_t>(left.count(), 0, kPollMilliseconds)), nullptr);
  }
  begin = Moment::max();

  const CURLMsg* const ending = curl_multi_info_read(multi, &running);
  countSent();
  if (ending && ending->data.result == CURLE_OK) {
    long value = 0;
    curl_easy_getinfo(easy, CURLINFO_RESPONSE_CODE, &value);
    answer.status = int(value);
    curl_off_t seconds = 0;
    curl_easy_getinfo(easy, CURLINFO_RETRY_AFTER, &seconds);
    constexpr curl_off_t kLongestRest = 24 * 3600;
    answer.retryAfter = int(std::clamp<curl_off_t>(seconds, answer.status == kTooMany, kLongestRest));
    curl_header* told = nullptr;
    if (curl_easy_header(easy, kTimeHeader, 0, CURLH_HEADER, -1, &told) == CURLHE_OK) {
      if (const auto milliseconds = Json::Node(told->value).AsInteger())
        answer.time = DateTime::FromUnixMilliseconds(*milliseconds);
    }
    restsUntil = std::chrono::steady_clock::now() + std::chrono::seconds(answer.retryAfter);
  } else {
    answer.body = {};
  }
  curl_multi_remove_handle(multi, easy);
  return answer;
}
