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
#include <thread>
#include <tuple>

#include "engine/cloud/ServerLine.h"
#include "engine/objects/Strings.h"

namespace {

namespace asio = boost::asio;
namespace http = boost::beast::http;
using Socket = asio::ip::tcp::socket;
using Span = std::chrono::duration<double>;
using Parser = http::request_parser<http::string_body>;

constexpr auto kAwait = asio::as_tuple(asio::use_awaitable);
constexpr size_t kLargestBody = 4 << 20;
constexpr size_t kReadAtOnce = 4096;
constexpr Span kIdle{60};
constexpr Span kLongestSending{300};
constexpr Span kLinger{2};
constexpr Span kAcceptPause{0.1};
constexpr int kSecondsForConnection = 5;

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

std::string AddressOf(const Socket& socket) {
  boost::system::error_code error;
  const asio::ip::address address = socket.remote_endpoint(error).address();
  if (error || address.is_v4() || address.is_loopback()) return error ? "" : address.to_string();
  if (address.to_v6().is_v4_mapped())
    return asio::ip::make_address_v4(asio::ip::v4_mapped, address.to_v6()).to_string();
  auto bytes = address.to_v6().to_bytes();
  std::fill(bytes.begin() + bytes.size() / 2, bytes.end(), 0);
  return asio::ip::address_v6(bytes).to_string();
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
        visit(door, AddressOf(socket)) {
    if (tls) secure.emplace(socket, *tls);
  }

  // Times the number that his address may have open.
  double Crowding(int mostEach) const {
    return mostEach > 0 && !HttpServer::IsOwnMachine(visit.address) ? double(visit.count) / mostEach : 0;
  }
  void Refuse() { isRefused = true; }

  static asio::awaitable<void> Serve(std::shared_ptr<Connection> self, const HttpServer::Handler& handler,
                                     std::shared_ptr<Door> door) {
    self->socket.set_option(asio::ip::tcp::no_delay(true));
    if (!self->secure) co_return co_await self->Converse(self->socket, handler, door);
    self->GiveUpAfter(self->patience);
    const auto [error] = co_await self->secure->async_handshake(asio::ssl::stream_base::server, kAwait);
    if (!error) co_await self->Converse(*self->secure, handler, door);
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
      const auto [error, count] = co_await http::async_read(stream, buffer, parser, kAwait);
      keepsOpen = !error && !isRefused && parser.keep_alive();
      const bool isHead = !error && parser.get().method() == http::verb::head;
      HttpAnswer answer;
      if (error) {
        answer = Complaint(error);
      } else if (isRefused) {
        answer = {429, "Too many connections are open from your address.\n"};
        answer.retryAfter = kSecondsForConnection;
      } else {
        answer = co_await Hand(parser.get(), handler, door);
      }

      http::response<http::string_body> response;
      response.result(answer.status);
      response.set(http::field::content_type, answer.type);
      if (clock) response.set(ServerLine::kTimeHeader, std::to_string(clock().UnixMilliseconds()));
      if (answer.retryAfter > 0) response.set(http::field::retry_after, std::to_string(answer.retryAfter));
      response.content_length(answer.body.size());
      response.keep_alive(keepsOpen);
      if (!isHead) response.body() = std::move(answer.body);
      GiveUpAfter(kLongestSending);
      if (std::get<0>(co_await http::async_write(stream, response, kAwait))) co_return;
    }
    co_await Linger();
  }

  asio::awaitable<HttpAnswer> Hand(http::request<http::string_body>& read, const HttpServer::Handler& handler,
                                   const std::shared_ptr<Door>& door) {
    alarm.cancel();
    Mailbox box{{}, asio::steady_timer(socket.get_executor(), asio::steady_timer::time_point::max())};
    const uint64_t ticket = ++door->lastTicket;
    door->waiting[ticket] = &box;
    HttpRequest request{std::string(read.method_string()), PathOf(read.target()),  std::string(read["Authorization"]),
                        std::string(read["Player"]),       std::move(read.body()), visit.address};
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
  const Visit visit;
  bool isRefused = false;
  bool isLate = false;
};

}  // namespace

class HttpServer::Listener {
 public:
  Listener(const Options& given, Handler handler)
      : handler(std::move(handler)),
        options(given),
        acceptor(context, {asio::ip::make_address(options.host), uint16_t(options.port)}) {
    if (!options.certificate.empty()) {
      tls.emplace(asio::ssl::context::tls_server);
      SSL_CTX_set_min_proto_version(tls->native_handle(), TLS1_2_VERSION);
      tls->use_certificate_chain_file(options.certificate);
      tls->use_private_key_file(options.privateKey.empty() ? options.certificate : options.privateKey,
                                asio::ssl::context::pem);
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
      if (connection->Crowding(options.connectionsEach) > 2) continue;
      if (connection->Crowding(options.connectionsEach) > 1) connection->Refuse();
      asio::co_spawn(context, Connection::Serve(std::move(connection), handler, door), asio::detached);
    }
  }

  const Handler handler;
  const Options options;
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
