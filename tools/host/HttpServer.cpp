#include "tools/host/HttpServer.h"

#include <linux/sockios.h>
#include <sys/ioctl.h>
#include <sys/resource.h>

#include <boost/asio/as_tuple.hpp>
#include <boost/asio/co_spawn.hpp>
#include <boost/asio/detached.hpp>
#include <boost/asio/ssl/context.hpp>
#include <boost/asio/steady_timer.hpp>
#include <boost/asio/use_awaitable.hpp>
#include <boost/beast/core/flat_buffer.hpp>
#include <boost/beast/http.hpp>
#include <charconv>
#include <thread>
#include <tuple>

#include "engine/cloud/ServerLine.h"
#include "engine/objects/Strings.h"
#include "tools/host/ClientAddress.h"
#include "tools/host/ClientLine.h"
#include "tools/host/Greeters.h"
#include "tools/host/Guests.h"
#include "tools/host/Holdings.h"
#include "tools/host/ThreadTurns.h"

namespace {

namespace asio = boost::asio;
namespace http = boost::beast::http;
using Socket = ClientLine::Socket;
using Span = std::chrono::duration<double>;
using Parser = http::request_parser<http::string_body>;

constexpr auto kAwait = asio::as_tuple(asio::use_awaitable);
constexpr size_t kLargestBody = 4 << 20;
// Smaller ones are not counted.
constexpr size_t kSmallBody = 8 << 10;
constexpr size_t kPiece = 64 << 10;
// Bytes of requests that are still to come to their end, and of answers under way: of a crowd behind one address, and
// of all.
constexpr size_t kMostHeardEach = 32 << 20;
constexpr size_t kMostHeard = 256 << 20;
constexpr size_t kMostHeldEach = 64 << 20;
constexpr size_t kMostHeld = 1 << 30;
// What the system takes beforehand for one who reads slowly.
constexpr int kSendBuffer = 64 << 10;
// It takes twice as much, also for a file whose bytes are shared.
constexpr size_t kBuffered = 2 * kSendBuffer;
constexpr size_t kMostBuffered = 512 << 20;
constexpr size_t kMostBufferedEach = 128 << 20;
constexpr Span kLongestPause{0.05};
constexpr size_t kReadAtOnce = 4096;
constexpr size_t kLongestHeaders = 8 << 10;
constexpr int kMostHeaders = 100;
constexpr Span kIdle{60};
constexpr Span kLongestSending{300};
// Whoever reads nothing for so long is gone.
constexpr Span kLongestStandstill{20};
constexpr Span kLinger{2};
constexpr Span kLookAgain{1};
constexpr Span kAcceptPause{0.1};
constexpr Span kFirstPause{0.005};
// In a turn, as between two of them all others have theirs.
constexpr int kAcceptedAtOnce = 16;
constexpr int kSecondsForCrowd = 5;
// Of a greeting a client has two, and a third when he guessed the wrong curve.
constexpr int kMostWords = 6;
// All open ones together; a silent one costs some KB.
constexpr size_t kMostOpen = 50'000;
// For the database, the files and the log.
constexpr size_t kOtherDescriptors = 200;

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

// Where an answer from another thread arrives.
struct Mailbox {
  std::optional<HttpAnswer> answer;
  asio::steady_timer bell;
};

// Replies that outlive the server find it empty.
struct Door {
  // 0: any number.
  explicit Door(int mostEach)
      : underWay(kMostOpen, mostEach > 0 ? size_t(mostEach) : SIZE_MAX),
        listening(kMostOpen, mostEach > 0 ? size_t(mostEach) : SIZE_MAX) {}

  std::mutex mutex;
  asio::io_context* context = nullptr;
  ThreadTurns* turns = nullptr;
  uint64_t lastTicket = 0;
  // Touched on the server's thread only.
  std::map<uint64_t, Mailbox*> waiting;
  const std::shared_ptr<Guests> guests = std::make_shared<Guests>();
  Holdings underWay;
  // Who waits for news keeps no neighbour from asking.
  Holdings listening;
  Holdings heard{kMostHeard, kMostHeardEach};
  Holdings bytes{kMostHeld, kMostHeldEach};
  Holdings buffers{kMostBuffered, kMostBufferedEach};
  Holdings strangersBuffers{kMostBuffered, kMostBufferedEach};
  std::set<ClientAddress::Ip> proxies;
};

// One client.
class Connection : public std::enable_shared_from_this<Connection> {
 public:
  Connection(Socket accepted, const std::optional<ClientAddress::Ip>& caller, const HttpServer::Options& options,
             const std::shared_ptr<Door>& door)
      : line(std::move(accepted)),
        alarm(line.socket.get_executor()),
        rest(line.socket.get_executor()),
        patience(options.patience),
        clock(options.clock),
        largestBody(options.largestBody ? &options.largestBody : nullptr),
        identify(options.identify ? &options.identify : nullptr),
        listening(options.listening),
        caller(caller),
        visit(door->guests, ClientAddress::NetworkOf(caller), ClientAddress::HouseholdOf(caller), [this] { Leave(); }),
        crowd(Asker{visit.Address(), visit.Household()}.Neighbours()) {}

  void Refuse() { isRefused = true; }

  static asio::awaitable<void> Serve(std::shared_ptr<Connection> self, Greeters* greeters, SslContext* tls,
                                     const HttpServer::Handler& handler, std::shared_ptr<Door> door) {
    Socket& socket = self->line.socket;
    boost::system::error_code ignored;
    std::ignore = socket.set_option(asio::ip::tcp::no_delay(true), ignored);
    std::ignore = socket.set_option(asio::socket_base::send_buffer_size(kSendBuffer), ignored);
    if (tls && !co_await self->Greet(*greeters, *tls)) co_return;
    while (co_await self->IsAsked() && co_await self->AnswerOne(handler, door)) {
    }
    co_await self->Linger();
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
      std::ignore = self->line.socket.cancel(error);
      // It may have rung between two reads.
      self->GiveUpAfter(kAcceptPause);
      self->isLate = true;
    });
  }

  // Of what was written.
  int CountUnread() {
    int count = 0;
    ioctl(line.socket.native_handle(), SIOCOUTQ, &count);
    return count;
  }

  // What the client does not read lies with the system, and still counts as his.
  asio::awaitable<bool> IsTaken() {
    int left = INT_MAX;
    Span stoodStill{0};
    for (Span pause{0.001}; !hasLeft && stoodStill < kLongestStandstill; pause = std::min(pause * 2, kLongestPause)) {
      const int now = CountUnread();
      if (now == 0) co_return true;
      stoodStill = std::exchange(left, now) > now ? Span{0} : stoodStill + pause;
      rest.expires_after(Ticks(pause));
      co_await rest.async_wait(kAwait);
    }
    co_return false;
  }

  // Nothing can be read or written from now on. The coroutine notices, wherever it is.
  void Leave() {
    hasLeft = true;
    if (awaited) awaited->bell.cancel();
    boost::system::error_code ignored;
    std::ignore = line.socket.shutdown(Socket::shutdown_both, ignored);
    rest.cancel();
    ForgetWhatIsUnread();
  }

  // While he waits for that answer. He may say goodbye, or ask for more, before he goes.
  void NoticeLeaving(uint64_t ticket) {
    awaitedTicket = ticket;
    const auto whileHeWaits = [ticket, weak = weak_from_this()](auto next) {
      return [=](boost::system::error_code error) {
        const auto self = weak.lock();
        if (!error && self && self->awaited && self->awaitedTicket == ticket) next(*self);
      };
    };
    line.socket.async_wait(
        Socket::wait_read, whileHeWaits([=](Connection& self) {
          if (ClientLine::HasLeft(self.line.socket.native_handle())) return self.Leave();
          self.rest.expires_after(Ticks(kLookAgain));
          self.rest.async_wait(whileHeWaits([ticket](Connection& same) { same.NoticeLeaving(ticket); }));
        }));
  }

  // Or the system would keep it for minutes, for a client who does not read.
  void ForgetWhatIsUnread() {
    boost::system::error_code ignored;
    std::ignore = line.socket.set_option(asio::socket_base::linger(true, 0), ignored);
  }

  // Who does not send a whole greeting has cost the server nothing.
  asio::awaitable<bool> Greet(Greeters& greeters, SslContext& tls) {
    GiveUpAfter(patience);
    for (int words = 0; words < kMostWords; ++words) {
      if (!co_await HearWholeWord()) co_return false;
      std::optional<bool> isDone;
      asio::steady_timer bell(line.socket.get_executor(), asio::steady_timer::time_point::max());
      greeters.Add({visit.Address(), visit.Household()}, words > 0, [&](bool hasTurn) {
        if (hasTurn) isDone = line.Greet(tls);
        asio::post(line.socket.get_executor(), [&] { bell.cancel(); });
      });
      co_await bell.async_wait(kAwait);
      if (!isDone || *isDone) co_return isDone.has_value();
    }
    co_return false;
  }

  asio::awaitable<bool> HearWholeWord() {
    for (Span pause = kFirstPause; !isLate; pause *= 2) {
      if (co_await line.Listen()) co_return false;
      const std::optional<bool> isWhole = line.HasWholeWord();
      if (!isWhole || *isWhole) co_return isWhole.has_value();
      rest.expires_after(Ticks(pause));
      co_await rest.async_wait(kAwait);
    }
    co_return false;
  }

  // Idle, a client costs little more than his socket.
  asio::awaitable<bool> IsAsked() {
    if (buffer.size() > 0) co_return true;
    buffer.shrink_to_fit();
    GiveUpAfter(kIdle);
    co_return !co_await line.Listen();
  }

  // False when it announces more than it may have.
  bool MayCome(const Parser& parser) const {
    const uint64_t told = parser.content_length().value_or(0);
    if (told <= kSmallBody || !largestBody) return true;
    return told <= (*largestBody)(PathOf(parser.get().target()), std::string(parser.get()["Authorization"]));
  }

  HttpAnswer Complaint(boost::system::error_code error) const {
    if (isLate) return {408, "The request did not arrive in time.\n"};
    if (error == http::error::body_limit) return {413, "The request is too large.\n"};
    if (error == http::error::header_limit) return {431, "The request's headers are too large.\n"};
    return {400, "That is no HTTP request.\n"};
  }

  // Each piece takes some time of the one thread, however few bytes it has.
  asio::awaitable<ClientLine::Moved> Hear(size_t most) {
    constexpr size_t kSmallPiece = 100;
    constexpr int kMostSmallPieces = 16;
    ClientLine::Moved moved = co_await line.Read(buffer.prepare(most));
    if (!moved.error && moved.count < kSmallPiece && ++smallPieces > kMostSmallPieces)
      moved.error = http::error::partial_message;
    co_return moved;
  }

  // Nothing is made of the headers until all have come: taken apart they need ten times the room.
  asio::awaitable<boost::system::error_code> HearHeaders() {
    while (true) {
      const std::string_view text(static_cast<const char*>(buffer.data().data()), buffer.size());
      const size_t end = text.find("\r\n\r\n");
      if (std::min(end, text.size()) > kLongestHeaders || std::ranges::count(text.substr(0, end), '\n') > kMostHeaders)
        co_return http::error::header_limit;
      if (end != text.npos) co_return boost::system::error_code();
      const auto [error, count] = co_await Hear(kReadAtOnce);
      if (error) co_return error;
      buffer.commit(count);
    }
  }

  // Some more of the request.
  asio::awaitable<boost::system::error_code> Take(Parser& parser) {
    while (true) {
      if (buffer.size() > 0) {
        boost::system::error_code error;
        buffer.consume(parser.put(buffer.data(), error));
        if (error != http::error::need_more) co_return error;
      }
      const auto [error, count] = co_await Hear(kPiece);
      if (error) co_return error;
      buffer.commit(count);
    }
  }

  // False when that was the last one.
  asio::awaitable<bool> AnswerOne(const HttpServer::Handler& handler, const std::shared_ptr<Door>& door) {
    co_await door->turns->Wait(crowd);
    if (hasLeft) co_return false;
    Parser parser;
    parser.body_limit(kLargestBody);
    GiveUpAfter(patience);
    smallPieces = 0;
    boost::system::error_code error = co_await HearHeaders();
    // The client has closed an idle line.
    if (error == asio::error::eof && buffer.size() == 0) co_return false;
    if (!error) error = co_await Take(parser);
    if (!error && !MayCome(parser)) error = http::error::body_limit;
    const std::optional<ClientAddress::Ip> from = error ? std::nullopt : ClientOf(parser.get(), *door);
    const Asker stranger = error ? Asker{visit.Address(), visit.Household()}
                                 : Asker{ClientAddress::NetworkOf(from), ClientAddress::HouseholdOf(from)};
    visit.MoveTo(stranger.address, stranger.household);
    // In pieces of its sender's choice it could cost a hundred times the work, and a proxy might see another end of it.
    const bool isClear = error || parser.get().count(http::field::transfer_encoding) == 0;
    std::optional<Asker> known;
    const auto payer = [&]() -> const Asker& {
      if (!known) known = identify ? (*identify)(stranger, std::string(parser.get()["Authorization"])) : stranger;
      return *known;
    };
    if (!error && (!std::exchange(isCrowdKnown, true) || door->turns->IsCrowded())) crowd = payer().Neighbours();
    const auto hold = [&](Holdings& held, size_t size) { return held.Take(payer().Crowd(), payer().Home(), size); };
    // What has come is counted, and not what was announced, or half a request would cost as much as a whole one.
    std::vector<std::shared_ptr<const void>> room;
    bool isRoom = true;
    while (!error && isClear && isRoom && !parser.is_done()) {
      error = co_await Take(parser);
      while (isRoom && parser.get().body().size() > (room.size() + 1) * kPiece)
        isRoom = room.emplace_back(hold(door->heard, kPiece)) != nullptr;
    }
    // What comes through a proxy is no connection of his own.
    const bool listens = !error && PathOf(parser.get().target()) == listening;
    Holdings& places = listens ? door->listening : door->underWay;
    std::shared_ptr<const void> place = error ? nullptr : places.Take(stranger.address, stranger.household);
    if (!error && !place) place = hold(places, 1);
    const bool isCrowded = isRefused || !place;
    const bool keepsOpen = !error && isClear && isRoom && !isCrowded && parser.keep_alive();
    const bool isHead = !error && parser.get().method() == http::verb::head;
    HttpAnswer answer;
    if (error) {
      answer = Complaint(error);
    } else if (!isClear) {
      answer = {501, "That transfer encoding is not served.\n"};
    } else if (isCrowded) {
      answer = ComeAgain("Too many connections are open from your address.\n");
    } else if (!isRoom) {
      answer = ComeAgain("Too much is under way from your address.\n");
    } else {
      answer = co_await Hand(parser.get(), stranger, handler, door);
    }
    // A short one tells what has been done.
    const bool isShort = answer.body.size() <= kSmallBody;
    const std::shared_ptr<const void> owed = isShort ? nullptr : hold(door->bytes, answer.body.size());
    const bool isSmall = isShort && (!answer.shared || isHead || answer.shared->size() <= kSmallBody);
    // Anybody gets a pass, and with it all that new ones have.
    const std::shared_ptr<const void> buffered =
        isSmall ? nullptr : hold(payer().HasPlayed() ? door->buffers : door->strangersBuffers, kBuffered);
    if ((!isShort && !owed) || (!isSmall && !buffered))
      answer = ComeAgain("First read what was sent to your address.\n");
    const bool isSent = co_await Send(answer, isHead, keepsOpen) && (isSmall || co_await IsTaken());
    if (!isSent) Leave();
    co_return isSent&& keepsOpen;
  }

  std::optional<ClientAddress::Ip> ClientOf(const http::fields& headers, const Door& door) const {
    std::vector<std::string_view> told;
    const auto [first, last] = headers.equal_range("X-Forwarded-For");
    for (auto header = first; header != last; ++header) told.push_back(header->value());
    return ClientAddress::Behind(caller, std::move(told), door.proxies);
  }

  static HttpAnswer ComeAgain(const char* sentence) {
    HttpAnswer answer{429, sentence};
    answer.retryAfter = kSecondsForCrowd;
    return answer;
  }

  // False when it did not go out.
  asio::awaitable<bool> Send(const HttpAnswer& answer, bool isHead, bool keepsOpen) {
    const std::string& body = answer.shared ? *answer.shared : answer.body;
    std::string head =
        Concat("HTTP/1.1 ", answer.status, " ", http::obsolete_reason(http::int_to_status(answer.status)),
               "\r\nContent-Type: ", answer.type, "\r\nContent-Length: ", body.size());
    if (clock) head += Concat("\r\n", ServerLine::kTimeHeader, ": ", clock().UnixMilliseconds());
    if (answer.retryAfter > 0) head += Concat("\r\nRetry-After: ", answer.retryAfter);
    if (!keepsOpen) head += "\r\nConnection: close";
    head += "\r\n\r\n";
    const bool isTogether = !isHead && body.size() <= kSmallBody;
    if (isTogether) head += body;
    co_return co_await SendAll(head) && (isHead || isTogether || co_await SendAll(body));
  }

  asio::awaitable<bool> SendAll(std::string_view bytes) {
    const auto end = asio::steady_timer::clock_type::now() + Ticks(kLongestSending);
    while (!bytes.empty() && asio::steady_timer::clock_type::now() < end) {
      GiveUpAfter(kLongestStandstill);
      const auto [error, count] = co_await line.Write(bytes);
      if (error) co_return false;
      bytes.remove_prefix(count);
    }
    const bool isSent = bytes.empty();
    co_return isSent;
  }

  asio::awaitable<HttpAnswer> Hand(http::request<http::string_body>& read, const Asker& stranger,
                                   const HttpServer::Handler& handler, const std::shared_ptr<Door>& door) {
    alarm.cancel();
    const std::string path = PathOf(read.target());
    const bool isListening = path == listening;
    isListening ? visit.LetListen() : visit.Serve();
    Mailbox box{{}, asio::steady_timer(line.socket.get_executor(), asio::steady_timer::time_point::max())};
    const uint64_t ticket = ++door->lastTicket;
    door->waiting[ticket] = awaited = &box;
    if (isListening) NoticeLeaving(ticket);
    HttpRequest request{std::string(read.method_string()),
                        path,
                        std::string(read["Authorization"]),
                        std::string(read["Player"]),
                        std::move(read.body()),
                        stranger.address,
                        stranger.household,
                        weak_from_this()};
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
    awaited = nullptr;
    // Empty when he had to leave.
    if (!box.answer) door->waiting.erase(ticket);
    visit.WaitForHim();
    co_return std::move(box.answer).value_or(HttpAnswer());
  }

  // Closing on unread bytes would reset the connection, and the client would lose the answer.
  asio::awaitable<void> Linger() {
    boost::system::error_code error;
    std::ignore = line.socket.shutdown(Socket::shutdown_send, error);
    GiveUpAfter(kLinger);
    buffer.clear();
    while (!error && !isLate)
      error = std::get<0>(co_await line.socket.async_read_some(buffer.prepare(16 * kReadAtOnce), kAwait));
    if (CountUnread() > 0) ForgetWhatIsUnread();
  }

  ClientLine line;
  asio::steady_timer alarm;
  asio::steady_timer rest;
  boost::beast::flat_buffer buffer;
  const Span patience;
  const std::function<DateTime()> clock;
  const decltype(HttpServer::Options::largestBody)* const largestBody;
  const decltype(HttpServer::Options::identify)* const identify;
  const std::string listening;
  const std::optional<ClientAddress::Ip> caller;
  // Where his answer will arrive.
  Mailbox* awaited = nullptr;
  uint64_t awaitedTicket = 0;
  int smallPieces = 0;
  bool isRefused = false;
  bool isLate = false;
  bool hasLeft = false;
  Guests::Visit visit;
  // With whom his next request takes turns: it costs the thread so little that each household can have its own. Before
  // the first through a proxy that is all that is new there.
  std::string crowd;
  bool isCrowdKnown = false;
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
  SSL_CTX* const native = tls.native_handle();
  SSL_CTX_set_min_proto_version(native, TLS1_2_VERSION);
  SSL_CTX_set_mode(native,
                   SSL_MODE_RELEASE_BUFFERS | SSL_MODE_ENABLE_PARTIAL_WRITE | SSL_MODE_ACCEPT_MOVING_WRITE_BUFFER);
  // Or whoever changes his keys again and again would keep the thread for himself.
  SSL_CTX_clear_mode(native, SSL_MODE_AUTO_RETRY);
  // Clients keep their own, sealed.
  SSL_CTX_set_session_cache_mode(native, SSL_SESS_CACHE_OFF);
  SSL_CTX_set_options(native, SSL_OP_NO_RENEGOTIATION);
  tls.use_certificate_chain_file(options.certificate);
  tls.use_private_key_file(options.privateKey.empty() ? options.certificate : options.privateKey,
                           asio::ssl::context::pem);
} catch (const boost::system::system_error& error) {
  throw std::runtime_error(Concat("The certificate ", options.certificate, " cannot be used",
                                  options.privateKey.empty() ? "" : " with the key " + options.privateKey, ": ",
                                  PlainReason(error), "."));
}

size_t MostOpen() {
  rlimit limit{};
  getrlimit(RLIMIT_NOFILE, &limit);
  return std::min<size_t>(kMostOpen, limit.rlim_cur - std::min<size_t>(limit.rlim_cur / 2, kOtherDescriptors));
}

}  // namespace

class HttpServer::Listener {
 public:
  Listener(const Options& given, Handler handler)
      : handler(std::move(handler)), options(given), acceptor(ListenAt(context, given)) {
    if (!options.certificate.empty()) {
      UseCertificate(tls.emplace(asio::ssl::context::tls_server), options);
      greeters.emplace();
    }
    for (const std::string& proxy : options.proxies) {
      const std::optional<ClientAddress::Ip> parsed = ClientAddress::Parse(Strings::Trim(proxy));
      if (!parsed) throw std::runtime_error(Concat("A proxy is named by its address, not as \"", proxy, "\"."));
      door->proxies.insert(*parsed);
    }
    const asio::ip::tcp::endpoint local = acceptor.local_endpoint();
    const std::string host = local.address().is_v6() ? Concat("[", options.host, "]") : options.host;
    address = Concat(tls ? "https://" : "http://", host, ":", local.port(), "/");
    door->context = &context;
    door->turns = &turns;
    for (int i = 0; i < kAcceptedAtOnce; ++i) asio::co_spawn(context, Accept(), asio::detached);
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
      if (error || door->guests->Count() >= mostOpen) door->guests->MakeRoom();
      if (error) {
        // Out of sockets.
        asio::steady_timer pause(context, Ticks(kAcceptPause));
        co_await pause.async_wait(kAwait);
        continue;
      }
      boost::system::error_code gone;
      const auto caller = ClientAddress::Parse(socket.remote_endpoint(gone).address().to_string());
      if (gone) continue;
      const bool isCrowded = IsCrowded(*caller);
      auto connection = std::make_shared<Connection>(std::move(socket), caller, options, door);
      if (isCrowded) connection->Refuse();
      asio::co_spawn(context,
                     Connection::Serve(std::move(connection), greeters ? &*greeters : nullptr,
                                       tls ? tls->native_handle() : nullptr, handler, door),
                     asio::detached);
    }
  }

  // Whether his address has as many as it may, all of them at work.
  bool IsCrowded(const ClientAddress::Ip& caller) const {
    const std::string network = ClientAddress::NetworkOf(caller);
    return options.connectionsEach > 0 && !door->proxies.contains(caller) && !IsOwnMachine(network) &&
           !door->guests->MakeRoomAt(network, size_t(options.connectionsEach));
  }

  const Handler handler;
  const Options options;
  const size_t mostOpen = MostOpen();
  const std::shared_ptr<Door> door = std::make_shared<Door>(options.connectionsEach);
  std::optional<asio::ssl::context> tls;
  asio::io_context context{1};
  ThreadTurns turns{context};
  asio::ip::tcp::acceptor acceptor;
  std::thread thread;
  std::optional<Greeters> greeters;
};

bool HttpServer::IsLoopback(const std::string& host) {
  boost::system::error_code error;
  const asio::ip::address parsed = asio::ip::make_address(host, error);
  return !error && parsed.is_loopback();
}

HttpServer::HttpServer(const Options& options, Handler handler)
    : listener(std::make_unique<Listener>(options, std::move(handler))), address(listener->address) {}

HttpServer::~HttpServer() = default;
