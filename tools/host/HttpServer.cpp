#include "tools/host/HttpServer.h"

#include <poll.h>

#include <boost/asio/as_tuple.hpp>
#include <boost/asio/co_spawn.hpp>
#include <boost/asio/detached.hpp>
#include <boost/asio/steady_timer.hpp>
#include <boost/asio/use_awaitable.hpp>
#include <boost/beast/core/flat_buffer.hpp>
#include <boost/beast/core/tcp_stream.hpp>
#include <boost/beast/http.hpp>
#include <charconv>
#include <mutex>
#include <set>
#include <thread>

#include "engine/cloud/ServerConnection.h"
#include "engine/objects/Strings.h"
#include "tools/host/ClientAddress.h"

namespace {

using namespace std::chrono_literals;
namespace asio = boost::asio;
namespace http = boost::beast::http;
using Socket = asio::ip::tcp::socket;
using Parser = http::request_parser<http::string_body>;

constexpr auto kAwait = asio::as_tuple(asio::use_awaitable);
constexpr uint32_t kLongestHeaders = 8 << 10;
constexpr size_t kLargestBody = 4 << 20;
constexpr size_t kReadAtOnce = 4096;
constexpr size_t kReadOfLongOnes = 64 << 10;
// A body up to this size is sent together with its headers.
constexpr size_t kSmallBody = 8 << 10;
// How long an unused connection stays open. This is longer than in nginx, which could otherwise send a request just
// when this server closes the connection.
constexpr auto kIdle = 60s;
// How many bytes the system takes in advance for a client that reads slowly.
constexpr int kSendBuffer = 128 << 10;
// How long sending may stand still before the connection is closed. This is long, because nginx reads a large file only
// as fast as its own client does.
constexpr auto kLongestStandstill = 5min;
constexpr auto kLinger = 2s;
constexpr auto kAcceptPause = 100ms;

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

// Through this object other threads pass their answers to the server's thread. After the server's end `context` is
// null, and late answers are dropped.
struct Door {
  std::mutex mutex;
  asio::io_context* context = nullptr;
};

struct Site {
  HttpServer::Options options;
  HttpServer::Handler handler;
  std::set<ClientAddress::Ip> proxies;
  std::shared_ptr<Door> door = std::make_shared<Door>();
};

// The connection of one client.
class Connection : public std::enable_shared_from_this<Connection> {
 public:
  Connection(Socket socket, const ClientAddress::Ip& caller, const Site& site)
      : stream(std::move(socket)), bell(stream.get_executor()), caller(caller), site(site) {}

  static asio::awaitable<void> Serve(std::shared_ptr<Connection> self) {
    boost::system::error_code ignored;
    std::ignore = self->stream.socket().set_option(asio::ip::tcp::no_delay(true), ignored);
    std::ignore = self->stream.socket().set_option(asio::socket_base::send_buffer_size(kSendBuffer), ignored);
    while (co_await self->IsAsked() && co_await self->AnswerOne()) {
    }
    co_await self->Linger();
  }

 private:
  asio::awaitable<bool> IsAsked() {
    if (buffer.size() > 0) co_return true;
    stream.expires_after(kIdle);
    const auto [error, count] = co_await stream.async_read_some(buffer.prepare(kReadAtOnce), kAwait);
    buffer.commit(count);
    co_return !error;
  }

  // Reads one request and answers it. Returns false if the connection must be closed afterwards.
  asio::awaitable<bool> AnswerOne() {
    Parser parser;
    parser.header_limit(kLongestHeaders);
    parser.body_limit(kLargestBody);
    stream.expires_after(std::chrono::milliseconds(int64_t(site.options.receiveTimeoutSeconds * 1000)));
    boost::system::error_code error = std::get<0>(co_await http::async_read_header(stream, buffer, parser, kAwait));
    if (!error && !MayCome(parser)) error = http::error::body_limit;
    // Requests with a transfer encoding are refused. A proxy may disagree with this server about where such a request
    // ends, and a stranger could hide a second request in it.
    const bool isClear = error || parser.get().count(http::field::transfer_encoding) == 0;
    // Read a long request in large pieces. Small ones take many times as long, and all other clients wait meanwhile.
    if (!error && parser.content_length().value_or(0) > kReadAtOnce) buffer.reserve(kReadOfLongOnes);
    if (!error && isClear) error = std::get<0>(co_await http::async_read(stream, buffer, parser, kAwait));
    std::optional<HttpAnswer> answer;
    if (error) {
      answer = Complaint(error);
    } else if (!isClear) {
      answer = {501, "That transfer encoding is not served.\n"};
    } else {
      answer = co_await Hand(parser.get());
    }
    const bool keepsOpen = !error && isClear && parser.keep_alive();
    const bool isHead = !error && parser.get().method() == http::verb::head;
    if (!answer) co_return false;
    co_return co_await Send(*answer, isHead, keepsOpen) && keepsOpen;
  }

  bool MayCome(const Parser& parser) const {
    const uint64_t told = parser.content_length().value_or(0);
    if (told == 0 || !site.options.acceptsBody) return true;
    return site.options.acceptsBody(told, PathOf(parser.get().target()), std::string(parser.get()["Authorization"]));
  }

  static HttpAnswer Complaint(boost::system::error_code error) {
    if (error == http::error::body_limit) return {413, "The request is too large.\n"};
    if (error == http::error::header_limit) return {431, "The request's headers are too large.\n"};
    return {400, "That is no HTTP request.\n"};
  }

  // Passes the request to the handler and waits for the answer. Returns nothing if the client disconnects before that.
  asio::awaitable<std::optional<HttpAnswer>> Hand(http::request<http::string_body>& read) {
    answered.reset();
    // The client may wait for a long time, so free the memory.
    buffer.shrink_to_fit();
    bell.expires_at(asio::steady_timer::time_point::max());
    stream.socket().async_wait(Socket::wait_read, [weak = weak_from_this()](boost::system::error_code) {
      const auto self = weak.lock();
      if (!self || !self->HasLeft()) return;
      self->presence.reset();
      self->bell.cancel();
    });
    site.handler({std::string(read.method_string()), PathOf(read.target()), std::string(read["Authorization"]),
                  std::string(read["Player"]), std::move(read.body()), ClientOf(read), presence,
                  std::string(read["Accept-Encoding"])},
                 [door = site.door, weak = weak_from_this()](HttpAnswer answer) {
                   const std::scoped_lock lock(door->mutex);
                   if (!door->context) return;
                   asio::post(*door->context, [weak, answer = std::move(answer)]() mutable {
                     const auto self = weak.lock();
                     if (!self) return;
                     self->answered = std::move(answer);
                     self->bell.cancel();
                   });
                 });
    co_await bell.async_wait(kAwait);
    boost::system::error_code ignored;
    std::ignore = stream.socket().cancel(ignored);
    co_return std::move(answered);
  }

  bool HasLeft() {
    pollfd state{stream.socket().native_handle(), POLLRDHUP, 0};
    return poll(&state, 1, 0) > 0;
  }

  // Returns the client's address for the limits. If a trusted proxy has sent the request, this is the last address in
  // "X-Forwarded-For", which the proxy has added. Anybody could have written the others.
  std::string ClientOf(const http::fields& headers) const {
    std::string_view told;
    const auto [first, last] = headers.equal_range("X-Forwarded-For");
    for (auto header = first; header != last; ++header) told = header->value();
    const auto client = ClientAddress::Parse(Strings::Trim(told.substr(told.rfind(',') + 1)));
    return ClientAddress::LimitKey(client && site.proxies.contains(caller) ? *client : caller);
  }

  // Returns false if the answer couldn't be sent.
  asio::awaitable<bool> Send(const HttpAnswer& answer, bool isHead, bool keepsOpen) {
    const std::string& body = answer.shared ? *answer.shared : answer.body;
    std::string head =
        Concat("HTTP/1.1 ", answer.status, " ", http::obsolete_reason(http::int_to_status(answer.status)),
               "\r\nContent-Type: ", answer.type, "\r\nContent-Length: ", body.size());
    if (site.options.clock)
      head += Concat("\r\n", ServerConnection::kTimeHeader, ": ", site.options.clock().UnixMilliseconds());
    if (!answer.encoding.empty()) head += Concat("\r\nContent-Encoding: ", answer.encoding);
    if (answer.retryAfter > 0) head += Concat("\r\nRetry-After: ", answer.retryAfter);
    if (!keepsOpen) head += "\r\nConnection: close";
    head += "\r\n\r\n";
    const bool isTogether = !isHead && body.size() <= kSmallBody;
    if (isTogether) head += body;
    co_return co_await SendAll(head) && (isHead || isTogether || co_await SendAll(body));
  }

  asio::awaitable<bool> SendAll(std::string_view bytes) {
    while (!bytes.empty()) {
      stream.expires_after(kLongestStandstill);
      const auto [error, count] = co_await stream.async_write_some(asio::buffer(bytes), kAwait);
      if (error) co_return false;
      bytes.remove_prefix(count);
    }
    co_return true;
  }

  // Reads the rest of what the client sends before the connection is closed. Otherwise the system would reset the
  // connection, and the client would lose the answer.
  asio::awaitable<void> Linger() {
    boost::system::error_code error;
    std::ignore = stream.socket().shutdown(Socket::shutdown_send, error);
    stream.expires_after(kLinger);
    buffer.clear();
    while (!error) error = std::get<0>(co_await stream.async_read_some(buffer.prepare(kReadAtOnce), kAwait));
  }

  boost::beast::tcp_stream stream;
  boost::beast::flat_buffer buffer;
  // Wakes `Hand` when the answer has come or the client has disconnected.
  asio::steady_timer bell;
  std::optional<HttpAnswer> answered;
  std::shared_ptr<const void> presence = std::make_shared<char>();
  const ClientAddress::Ip caller;
  const Site& site;
};

ClientAddress::Ip PlaceToListen(const std::string& host) {
  const std::optional<ClientAddress::Ip> place = ClientAddress::Parse(host);
  if (!place) throw std::runtime_error(Concat("\"", host, "\" is no address to listen at, such as 127.0.0.1."));
  if (ClientAddress::IsPrivate(*place)) return *place;
  throw std::runtime_error(Concat("The server speaks plain HTTP, so it listens at private addresses only, and not at ",
                                  host, ". For the world nginx stands before it, with tools/host/nginx.conf."));
}

asio::ip::tcp::acceptor ListenAt(asio::io_context& context, const HttpServer::Options& options) {
  const ClientAddress::Ip place = PlaceToListen(options.host);
  try {
    return {context, {place, uint16_t(options.port)}};
  } catch (const boost::system::system_error& error) {
    // Don't pass on the library's own message, because it also names the library's source files.
    throw std::runtime_error(
        Concat("Nothing can listen at ", options.host, ", port ", options.port, ": ", error.code().message(), "."));
  }
}

std::set<ClientAddress::Ip> ReadProxies(const std::vector<std::string>& names) {
  std::set<ClientAddress::Ip> proxies;
  for (const std::string& name : names) {
    const std::optional<ClientAddress::Ip> parsed = ClientAddress::Parse(Strings::Trim(name));
    if (!parsed) throw std::runtime_error(Concat("A proxy is named by its address, not as \"", name, "\"."));
    proxies.insert(*parsed);
  }
  return proxies;
}

}  // namespace

class HttpServer::Listener {
 public:
  Listener(const Options& options, Handler handler)
      : site{options, std::move(handler), ReadProxies(options.proxies)}, acceptor(ListenAt(context, options)) {
    const asio::ip::tcp::endpoint local = acceptor.local_endpoint();
    const std::string host = local.address().is_v6() ? Concat("[", options.host, "]") : options.host;
    address = Concat("http://", host, ":", local.port(), "/");
    site.door->context = &context;
    asio::co_spawn(context, Accept(), asio::detached);
    thread = std::thread([this] { context.run(); });
  }

  ~Listener() {
    context.stop();
    thread.join();
    const std::scoped_lock lock(site.door->mutex);
    site.door->context = nullptr;
  }

  std::string address;

 private:
  asio::awaitable<void> Accept() {
    while (true) {
      auto [error, socket] = co_await acceptor.async_accept(kAwait);
      if (error) {
        // The process has no free sockets. Wait until some are closed.
        asio::steady_timer pause(context, kAcceptPause);
        co_await pause.async_wait(kAwait);
        continue;
      }
      boost::system::error_code gone;
      const auto caller = ClientAddress::Parse(socket.remote_endpoint(gone).address().to_string());
      if (gone) continue;
      asio::co_spawn(context, Connection::Serve(std::make_shared<Connection>(std::move(socket), *caller, site)),
                     asio::detached);
    }
  }

  const Site site;
  asio::io_context context{1};
  asio::ip::tcp::acceptor acceptor;
  std::thread thread;
};

HttpServer::HttpServer(const Options& options, Handler handler)
    : listener(std::make_unique<Listener>(options, std::move(handler))), address(listener->address) {}

HttpServer::~HttpServer() = default;
