#include "tools/host/HttpServer.h"

#include <boost/asio/as_tuple.hpp>
#include <boost/asio/co_spawn.hpp>
#include <boost/asio/detached.hpp>
#include <boost/asio/ip/tcp.hpp>
#include <boost/asio/ssl.hpp>
#include <boost/asio/steady_timer.hpp>
#include <boost/asio/use_awaitable.hpp>
#include <boost/beast/core/flat_buffer.hpp>
#include <boost/beast/http.hpp>
#include <charconv>
#include <set>
#include <thread>
#include <tuple>

#include "engine/cloud/ServerLine.h"
#include "engine/objects/Strings.h"
#include "tools/host/Allowances.h"
#include "tools/host/Holdings.h"

namespace {

namespace asio = boost::asio;
namespace http = boost::beast::http;
using Socket = asio::ip::tcp::socket;
using Span = std::chrono::duration<double>;
using Parser = http::request_parser<http::string_body>;

constexpr auto kAwait = asio::as_tuple(asio::use_awaitable);
constexpr size_t kLargestBody = 4 << 20;
// Of one whose size was not told beforehand.
constexpr size_t kLargestUntold = 128 << 10;
// Smaller ones are not counted.
constexpr size_t kSmallBody = 8 << 10;
constexpr size_t kPiece = 64 << 10;
// Bytes of requests and answers that are under way: of a crowd behind one address, and of all.
constexpr size_t kMostHeldEach = 64 << 20;
constexpr size_t kMostHeld = 1 << 30;
// What the system takes beforehand for one who reads slowly.
constexpr int kSendBuffer = 256 << 10;
constexpr size_t kReadAtOnce = 4096;
constexpr Span kIdle{60};
constexpr Span kLongestSending{300};
// Whoever reads nothing for so long is gone.
constexpr Span kLongestStandstill{20};
constexpr Span kLinger{2};
constexpr Span kAcceptPause{0.1};
constexpr int kSecondsForCrowd = 5;
constexpr double kBrokenGreetingsASecond = 10;
constexpr double kBrokenGreetingsSaved = 100;
// In which an address may open as many connections as it may have.
constexpr double kSecondsForAll = 10;

auto Ticks(Span span) { return std::chrono::duration_cast<asio::steady_timer::duration>(span); }

std::string PathOf(std::string_view target) {
  target = target.substr(0, target.find('?'));
  std::string path;
  for (size_t i = 1; i < target.size(); ++i) {
    unsigned char sign = target[i];
    const char* const digits = target.data() + i + 1;
    if (sign == '%' && i + 2 < target.size() && std::from_chars(digits, digits + 2, sign, 16).ptr == digits + 2) i += 2;
    path += char(sign);
  }
  return path;
}

using IpAddress = asio::ip::address;

// None for what is no address.
std::optional<IpAddress> ParseIp(std::string_view text) {
  boost::system::error_code error;
  const IpAddress address = asio::ip::make_address(Strings::Trim(text), error);
  if (error) return {};
  const bool isMapped = address.is_v6() && address.to_v6().is_v4_mapped();
  return isMapped ? asio::ip::make_address_v4(asio::ip::v4_mapped, address.to_v6()) : address;
}

std::optional<IpAddress> IpOf(const Socket& socket) {
  boost::system::error_code error;
  const IpAddress address = socket.remote_endpoint(error).address();
  return error ? std::nullopt : ParseIp(address.to_string());
}

// Of an IPv6 address the part that stands for a household.
std::string HouseholdOf(const std::optional<IpAddress>& address) {
  if (!address || address->is_v4() || address->is_loopback()) return address ? address->to_string() : "";
  constexpr size_t kBytesOfHousehold = 7;
  auto bytes = address->to_v6().to_bytes();
  std::fill(bytes.begin() + kBytesOfHousehold, bytes.end(), 0);
  return asio::ip::address_v6(bytes).to_string();
}

// Each proxy adds at the end whom it has heard. What stands before that, anybody may have written.
std::optional<IpAddress> ClientBehind(std::optional<IpAddress> caller, const http::fields& headers,
                                      const std::set<IpAddress>& proxies) {
  std::string told;
  const auto [first, last] = headers.equal_range("X-Forwarded-For");
  for (auto header = first; header != last; ++header) told += Concat(",", std::string_view(header->value()));
  for (std::vector<std::string> hops = Strings::Split(told, ','); caller && proxies.contains(*caller);
       hops.pop_back()) {
    const std::optional<IpAddress> before = hops.empty() ? std::nullopt : ParseIp(hops.back());
    if (!before) break;
    caller = before;
  }
  return caller;
}

// Where an answer from another thread arrives.
struct Mailbox {
  std::optional<HttpAnswer> answer;
  asio::steady_timer bell;
};

// Replies that outlive the server find it empty.
struct Door {
  std::mutex mutex;
  asio::io_context* context = nullptr;
  uint64_t lastTicket = 0;
  // Touched on the server's thread only.
  std::map<uint64_t, Mailbox*> waiting;
  // How many connections each address has open.
  std::map<std::string, int> guests;
  Holdings bytes{kMostHeld, kMostHeldEach};
  // The server has worked for these, and the client need not have.
  Allowances brokenGreetings{kBrokenGreetingsASecond, kBrokenGreetingsSaved};
  std::set<IpAddress> proxies;
};

// Counts a connection for as long as it lives.
class Visit {
 public:
  Visit(std::shared_ptr<Door> entered, std::string from) : address(std::move(from)), door(std::move(entered)) {
    count = ++door->guests[address];
  }
  Visit(const Visit&) = delete;
  Visit& operator=(const Visit&) = delete;
  ~Visit() {
    if (--door->guests[address] == 0) door->guests.erase(address);
  }

  const std::string address;
  // With this one.
  int count = 0;

 private:
  const std::shared_ptr<Door> door;
};

// One client.
class Connection : public std::enable_shared_from_this<Connection> {
 public:
  Connection(Socket accepted, asio::ssl::context* tls, const HttpServer::Options& options,
             const std::shared_ptr<Door>& door)
      : socket(std::move(accepted)),
        alarm(socket.get_executor()),
        patience(options.patience),
        clock(options.clock),
        largestBody(options.largestBody ? &options.largestBody : nullptr),
        caller(IpOf(socket)),
        isProxy(caller && door->proxies.contains(*caller)),
        visit(door, HouseholdOf(caller)) {
    if (tls) secure.emplace(socket, *tls);
  }

  // Times the number that his address may have open.
  double Crowding(int mostEach) const {
    const bool isCounted = mostEach > 0 && !isProxy && !HttpServer::IsOwnMachine(visit.address);
    return isCounted ? double(visit.count) / mostEach : 0;
  }
  const std::string& Address() const { return visit.address; }
  void Refuse() { isRefused = true; }

  static asio::awaitable<void> Serve(std::shared_ptr<Connection> self, const HttpServer::Handler& handler,
                                     std::shared_ptr<Door> door) {
    boost::system::error_code ignored;
    std::ignore = self->socket.set_option(asio::ip::tcp::no_delay(true), ignored);
    std::ignore = self->socket.set_option(asio::socket_base::send_buffer_size(kSendBuffer), ignored);
    if (!self->secure) co_return co_await self->Converse(self->socket, handler, door);
    self->GiveUpAfter(self->patience);
    const auto [error] = co_await self->secure->async_handshake(asio::ssl::stream_base::server, kAwait);
    if (error) co_return door->brokenGreetings.Spend(self->Address(), 1);
    co_await self->Converse(*self->secure, handler, door);
  }

 private:
  // What is under way then ends as cancelled.
  void GiveUpAfter(Span span) {
    isLate = false;
    alarm.expires_after(Ticks(span));
    alarm.async_wait([weak = weak_from_this()](boost::system::error_code error) {
      const auto self = weak.lock();
      if (error || !self || self->alarm.expiry() > asio::steady_timer::clock_type::now()) return;
      self->isLate = true;
      std::ignore = self->socket.cancel(error);
      // It may have rung between two reads.
      self->GiveUpAfter(kAcceptPause);
      self->isLate = true;
    });
  }

  // False when it announces more than it may have.
  bool MayCome(Parser& parser) const {
    const uint64_t told = parser.content_length().value_or(parser.chunked() ? kLargestUntold : 0);
    if (told <= kSmallBody) return true;
    const auto& request = parser.get();
    const size_t most =
        largestBody ? (*largestBody)(PathOf(request.target()), std::string(request["Authorization"])) : kLargestBody;
    if (parser.chunked()) parser.body_limit(std::min(most, kLargestUntold));
    return parser.chunked() || told <= most;
  }

  HttpAnswer Complaint(boost::system::error_code error) const {
    if (isLate) return {408, "The request did not arrive in time.\n"};
    if (error == http::error::body_limit) return {413, "The request is too large.\n"};
    if (error == http::error::header_limit) return {431, "The request's headers are too large.\n"};
    return {400, "That is no HTTP request.\n"};
  }

  template <class Stream>
  asio::awaitable<void> Converse(Stream& stream, const HttpServer::Handler& handler,
                                 const std::shared_ptr<Door>& door) {
    for (bool keepsOpen = true; keepsOpen;) {
      if (buffer.size() == 0) {
        GiveUpAfter(kIdle);
        const auto [error, count] = co_await stream.async_read_some(buffer.prepare(kReadAtOnce), kAwait);
        if (error) co_return;
        buffer.commit(count);
      }
      Parser parser;
      parser.body_limit(kLargestBody);
      GiveUpAfter(patience);
      auto [error, count] = co_await http::async_read_header(stream, buffer, parser, kAwait);
      std::string client = visit.address;
      if (!error && !MayCome(parser)) error = http::error::body_limit;
      if (!error) client = HouseholdOf(ClientBehind(caller, parser.get(), door->proxies));
      // What has come is counted, and not what was announced, or half a request would cost as much as a whole one.
      std::vector<std::shared_ptr<const void>> room;
      bool isRoom = true;
      while (!error && isRoom && !parser.is_done()) {
        std::tie(error, count) = co_await http::async_read_some(stream, buffer, parser, kAwait);
        while (isRoom && parser.get().body().size() > (room.size() + 1) * kPiece)
          isRoom = room.emplace_back(door->bytes.Take(client, kPiece)) != nullptr;
      }
      keepsOpen = !error && isRoom && !isRefused && parser.keep_alive();
      const bool isHead = !error && parser.get().method() == http::verb::head;
      HttpAnswer answer;
      if (error) {
        answer = Complaint(error);
      } else if (isRefused) {
        answer = ComeAgain("Too many connections are open from your address.\n");
      } else if (!isRoom) {
        answer = ComeAgain("Too much is under way from your address.\n");
      } else {
        answer = co_await Hand(parser.get(), client, handler, door);
      }
      // A short one tells what has been done.
      const bool isShort = answer.body.size() <= kSmallBody;
      const std::shared_ptr<const void> owed = isShort ? nullptr : door->bytes.Take(client, answer.body.size());
      if (!isShort && !owed) answer = ComeAgain("First read what was sent to your address.\n");
      if (!co_await Send(stream, answer, isHead, keepsOpen)) co_return;
    }
    co_await Linger();
  }

  static HttpAnswer ComeAgain(const char* sentence) {
    HttpAnswer answer{429, sentence};
    answer.retryAfter = kSecondsForCrowd;
    return answer;
  }

  // False when it did not go out.
  template <class Stream>
  asio::awaitable<bool> Send(Stream& stream, const HttpAnswer& answer, bool isHead, bool keepsOpen) {
    const std::string& body = answer.shared ? *answer.shared : answer.body;
    http::response<http::span_body<const char>> response;
    response.result(answer.status);
    response.set(http::field::content_type, answer.type);
    if (clock) response.set(ServerLine::kTimeHeader, std::to_string(clock().UnixMilliseconds()));
    if (answer.retryAfter > 0) response.set(http::field::retry_after, std::to_string(answer.retryAfter));
    response.content_length(body.size());
    response.keep_alive(keepsOpen);
    if (!isHead) response.body() = {body.data(), body.size()};

    http::response_serializer<http::span_body<const char>> serializer(response);
    const auto end = asio::steady_timer::clock_type::now() + Ticks(kLongestSending);
    while (!serializer.is_done()) {
      if (asio::steady_timer::clock_type::now() > end) co_return false;
      GiveUpAfter(kLongestStandstill);
      if (std::get<0>(co_await http::async_write_some(stream, serializer, kAwait))) co_return false;
    }
    co_return true;
  }

  asio::awaitable<HttpAnswer> Hand(http::request<http::string_body>& read, const std::string& client,
                                   const HttpServer::Handler& handler, const std::shared_ptr<Door>& door) {
    alarm.cancel();
    Mailbox box{{}, asio::steady_timer(socket.get_executor(), asio::steady_timer::time_point::max())};
    const uint64_t ticket = ++door->lastTicket;
    door->waiting[ticket] = &box;
    HttpRequest request{std::string(read.method_string()), PathOf(read.target()),  std::string(read["Authorization"]),
                        std::string(read["Player"]),       std::move(read.body()), client};
    handler(std::move(request), [door, ticket](HttpAnswer answer) {
      const std::scoped_lock lock(door->mutex);
      if (!door->context) return;
      asio::post(*door->context, [&waiting = door->waiting, ticket, answer = std::move(answer)]() mutable {
        const auto found = waiting.extract(ticket);
        if (!found) return;
        found.mapped()->answer = std::move(answer);
        found.mapped()->bell.cancel();
      });
    });
    co_await box.bell.async_wait(kAwait);
    co_return std::move(*box.answer);
  }

  // Closing on unread bytes would reset the connection, and the client would lose the answer.
  asio::awaitable<void> Linger() {
    boost::system::error_code error;
    std::ignore = socket.shutdown(Socket::shutdown_send, error);
    GiveUpAfter(kLinger);
    buffer.clear();
    while (!error && !isLate)
      error = std::get<0>(co_await socket.async_read_some(buffer.prepare(16 * kReadAtOnce), kAwait));
  }

  Socket socket;
  std::optional<asio::ssl::stream<Socket&>> secure;
  asio::steady_timer alarm;
  boost::beast::flat_buffer buffer;
  const Span patience;
  const std::function<DateTime()> clock;
  const decltype(HttpServer::Options::largestBody)* const largestBody;
  const std::optional<IpAddress> caller;
  const bool isProxy;
  const Visit visit;
  bool isRefused = false;
  bool isLate = false;
};

// The library's own words name its source files.
std::string PlainReason(const boost::system::system_error& error) { return error.code().message(); }

asio::ip::tcp::acceptor ListenAt(asio::io_context& context, const HttpServer::Options& options) try {
  return {context, {asio::ip::make_address(options.host), uint16_t(options.port)}};
} catch (const boost::system::system_error& error) {
  throw std::runtime_error(
      Concat("Nothing can listen at ", options.host, ", port ", options.port, ": ", PlainReason(error), "."));
}

void UseCertificate(asio::ssl::context& tls, const HttpServer::Options& options) try {
  SSL_CTX_set_min_proto_version(tls.native_handle(), TLS1_2_VERSION);
  tls.use_certificate_chain_file(options.certificate);
  tls.use_private_key_file(options.privateKey.empty() ? options.certificate : options.privateKey,
                           asio::ssl::context::pem);
} catch (const boost::system::system_error& error) {
  throw std::runtime_error(Concat("The certificate cannot be used: ", PlainReason(error), "."));
}

}  // namespace

class HttpServer::Listener {
 public:
  Listener(const Options& given, Handler handler)
      : handler(std::move(handler)), options(given), acceptor(ListenAt(context, given)) {
    if (!options.certificate.empty()) UseCertificate(tls.emplace(asio::ssl::context::tls_server), options);
    for (const std::string& proxy : options.proxies) {
      const std::optional<IpAddress> parsed = ParseIp(proxy);
      if (!parsed) throw std::runtime_error(Concat("A proxy is named by its address, not as \"", proxy, "\"."));
      door->proxies.insert(*parsed);
    }
    const asio::ip::tcp::endpoint local = acceptor.local_endpoint();
    const std::string host = local.address().is_v6() ? Concat("[", options.host, "]") : options.host;
    address = Concat(tls ? "https://" : "http://", host, ":", local.port(), "/");
    door->context = &context;
    asio::co_spawn(context, Accept(), asio::detached);
    thread = std::thread([this] { context.run(); });
  }

  ~Listener() {
    context.stop();
    thread.join();
    const std::scoped_lock lock(door->mutex);
    door->context = nullptr;
  }

  std::string address;

 private:
  asio::awaitable<void> Accept() {
    while (true) {
      auto [error, socket] = co_await acceptor.async_accept(kAwait);
      if (error) {
        // Out of sockets: those that are open go on.
        asio::steady_timer pause(context, Ticks(kAcceptPause));
        co_await pause.async_wait(kAwait);
        continue;
      }
      auto connection = std::make_shared<Connection>(std::move(socket), tls ? &*tls : nullptr, options, door);
      // A refusal takes a socket for a while too.
      const double crowding = connection->Crowding(options.connectionsEach);
      if (crowding > 2 || (tls && crowding > 0 && arrivals.Take(connection->Address(), 1) > 0)) continue;
      if (tls && crowding > 0 && !door->brokenGreetings.HasLeft(connection->Address())) continue;
      if (crowding > 1) connection->Refuse();
      asio::co_spawn(context, Connection::Serve(std::move(connection), handler, door), asio::detached);
    }
  }

  const Handler handler;
  const Options options;
  // With TLS it takes a while to greet a client.
  Allowances arrivals{options.connectionsEach / kSecondsForAll, double(options.connectionsEach)};
  const std::shared_ptr<Door> door = std::make_shared<Door>();
  std::optional<asio::ssl::context> tls;
  asio::io_context context{1};
  asio::ip::tcp::acceptor acceptor;
  std::thread thread;
};

bool HttpServer::IsLoopback(const std::string& host) {
  boost::system::error_code error;
  const asio::ip::address parsed = asio::ip::make_address(host, error);
  return !error && parsed.is_loopback();
}

HttpServer::HttpServer(const Options& options, Handler handler)
    : listener(std::make_unique<Listener>(options, std::move(handler))), address(listener->address) {}

HttpServer::~HttpServer() = default;
