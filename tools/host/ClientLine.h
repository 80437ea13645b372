#pragma once

#include <boost/asio/awaitable.hpp>
#include <boost/asio/ip/tcp.hpp>
#include <memory>
#include <optional>
#include <string_view>

using SslContext = struct ssl_ctx_st;

// The bytes between the server and one client: as they are or, once he has been greeted, through TLS. It keeps none of
// them, so that a silent client costs little.
class ClientLine {
 public:
  using Socket = boost::asio::ip::tcp::socket;
  struct Moved {
    boost::system::error_code error;
    size_t count = 0;
  };

  explicit ClientLine(Socket accepted);
  ClientLine(const ClientLine&) = delete;
  ClientLine& operator=(const ClientLine&) = delete;
  ~ClientLine();

  // Whether the other end of that socket has been closed.
  static bool HasLeft(int socket);

  // Waits until the client has sent something, and takes none of it.
  boost::asio::awaitable<boost::system::error_code> Listen();
  // Whether all of the client's next word has come; none when he has gone, or speaks no TLS.
  std::optional<bool> HasWholeWord();
  // Answers that word, on any thread. Whether the greeting is done; none when it is broken.
  std::optional<bool> Greet(SslContext& tls);

  boost::asio::awaitable<Moved> Read(boost::asio::mutable_buffer room);
  // Some of the bytes.
  boost::asio::awaitable<Moved> Write(std::string_view bytes);

  Socket socket;

 private:
  struct Freeing {
    void operator()(struct ssl_st* ssl) const;
  };

  // What the last call came to; none when it has to wait for the client.
  std::optional<Moved> OutcomeOf(int result);

  std::unique_ptr<struct ssl_st, Freeing> secure;
};
