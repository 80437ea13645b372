#include "tools/host/ClientLine.h"

#include <openssl/err.h>
#include <openssl/ssl.h>
#include <poll.h>
#include <sys/socket.h>

#include <array>
#include <boost/asio/as_tuple.hpp>
#include <boost/asio/error.hpp>
#include <boost/asio/use_awaitable.hpp>

namespace {

namespace asio = boost::asio;

constexpr auto kAwait = asio::as_tuple(asio::use_awaitable);
constexpr size_t kLargestRecord = 16 << 10;

}  // namespace

void ClientLine::Freeing::operator()(ssl_st* ssl) const { SSL_free(ssl); }

ClientLine::ClientLine(Socket accepted) : socket(std::move(accepted)) {
  boost::system::error_code ignored;
  std::ignore = socket.native_non_blocking(true, ignored);
}

bool ClientLine::HasLeft(int socket) {
  pollfd state{socket, POLLRDHUP, 0};
  return poll(&state, 1, 0) != 0;
}

// A socket that is not closed by name forgets that it should not linger.
ClientLine::~ClientLine() {
  boost::system::error_code ignored;
  std::ignore = socket.close(ignored);
}

asio::awaitable<boost::system::error_code> ClientLine::Listen() {
  if (secure && SSL_has_pending(secure.get())) co_return boost::system::error_code();
  co_return std::get<0>(co_await socket.async_wait(Socket::wait_read, kAwait));
}

// A record is its kind, its version and its length, and so many bytes.
std::optional<bool> ClientLine::HasWholeWord() {
  std::array<uint8_t, 5> head{};
  const int handle = socket.native_handle();
  const ssize_t count = HasLeft(handle) ? 0 : recv(handle, head.data(), head.size(), MSG_PEEK | MSG_DONTWAIT);
  if (count <= 0 || head[0] < SSL3_RT_CHANGE_CIPHER_SPEC || head[0] > SSL3_RT_APPLICATION_DATA) return {};
  boost::system::error_code error;
  const size_t length = std::min<size_t>(head[3] << 8 | head[4], kLargestRecord);
  return size_t(count) == head.size() && socket.available(error) >= head.size() + length;
}

std::optional<bool> ClientLine::Greet(SslContext& tls) {
  if (HasLeft(socket.native_handle())) return {};
  ERR_clear_error();
  if (!secure) {
    secure.reset(SSL_new(&tls));
    if (!secure || SSL_set_fd(secure.get(), socket.native_handle()) != 1) return {};
    SSL_set_accept_state(secure.get());
  }
  const int result = SSL_do_handshake(secure.get());
  if (result == 1) return true;
  return SSL_get_error(secure.get(), result) == SSL_ERROR_WANT_READ ? std::optional(false) : std::nullopt;
}

std::optional<ClientLine::Moved> ClientLine::OutcomeOf(int result) {
  if (result > 0) return Moved{{}, size_t(result)};
  const int reason = SSL_get_error(secure.get(), result);
  if (reason == SSL_ERROR_WANT_READ || reason == SSL_ERROR_WANT_WRITE) return {};
  return Moved{asio::error::eof};
}

asio::awaitable<ClientLine::Moved> ClientLine::Read(asio::mutable_buffer room) {
  if (!secure) {
    const auto [error, count] = co_await socket.async_read_some(room, kAwait);
    co_return Moved{error, count};
  }
  while (true) {
    ERR_clear_error();
    if (const auto moved = OutcomeOf(SSL_read(secure.get(), room.data(), int(room.size())))) co_return *moved;
    if (const auto [error] = co_await socket.async_wait(Socket::wait_read, kAwait); error) co_return Moved{error};
  }
}

asio::awaitable<ClientLine::Moved> ClientLine::Write(std::string_view bytes) {
  if (!secure) {
    const auto [error, count] = co_await socket.async_write_some(asio::buffer(bytes), kAwait);
    co_return Moved{error, count};
  }
  while (true) {
    // The others come to their turn between two pieces.
    if (const auto [error] = co_await socket.async_wait(Socket::wait_write, kAwait); error) co_return Moved{error};
    ERR_clear_error();
    const auto length = int(std::min(bytes.size(), kLargestRecord));
    if (const auto moved = OutcomeOf(SSL_write(secure.get(), bytes.data(), length))) co_return *moved;
  }
}
