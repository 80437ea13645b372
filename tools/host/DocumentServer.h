#pragma once

#include <filesystem>

#include "engine/cloud/DocumentWire.h"
#include "engine/objects/Strings.h"
#include "tools/host/AccountKeeper.h"
#include "tools/host/Allowances.h"
#include "tools/host/ChangeWatch.h"
#include "tools/host/FreshCopies.h"
#include "tools/host/Holdings.h"
#include "tools/host/HttpServer.h"
#include "tools/host/RecentCosts.h"
#include "tools/host/SharedBytes.h"
#include "tools/host/SharedList.h"
#include "tools/host/SharedNews.h"
#include "tools/host/StoreWorkers.h"

// Serves content and documents for as long as it lives. All that must last is in the store. It needs no App.
class DocumentServer {
 public:
  // How much one player and one address may ask and write; 0 sets no limit. The server's own machine has none.
  struct Limits {
    // A second, on average.
    int playerRequests = 0;
    int addressRequests = 0;
    // A day.
    int playerMegabytes = 0;
    int addressMegabytes = 0;
    // Deeds a minute, on average, in the first day of a player who is new with his device.
    int newDeeds = 0;
    // That one device may enter in a day.
    int newPlayers = 0;
    // A day, that come from one address for the first time.
    int newDevices = 0;
    // Changes a minute, on average, that all others hear of.
    int playerNews = 0;
    int addressNews = 0;
  };
  struct Options {
    HttpServer::Options http;
    // Each call gives another connection to the one database, which has the rules.
    StoreMaker makeStore;
    // Signs the players' passes. Empty: the key that the database has, and gets at its first start.
    std::string signingKey = {};
    // The collection in which a player's document holds the accounts and the device that are his. Only they can read
    // it, or put themselves into it. Without one a pass vouches for the player's name itself.
    std::string owners = {};
    // Its field for the device; the others name accounts.
    std::string deviceField = {};
    // What GET serves; nothing when it is empty.
    std::filesystem::path content = {};
    // For the time stamps; none is the machine's.
    std::function<DateTime()> clock = {};
    Limits limits = {};
  };

  // Throws a sentence when it cannot or must not listen there.
  explicit DocumentServer(Options options);

  const std::string& Address() const { return http.Address(); }

 private:
  struct Job {
    HttpRequest request;
    HttpServer::Reply reply;
    // What his pass says; null without one.
    Json::Node claims;
    Asker asker;
    // How much work it makes is not the asker's doing.
    bool isOthersDoing = false;
  };
  struct Caller {
    // Whom he says he is.
    std::string player;
    // The mark of the one that the pass was given to; empty without a pass.
    std::string device;
    std::set<std::string> marks;
  };
  struct PendingCommit {
    DocumentCommit commit;
    HttpServer::Reply reply;
    Asker asker;
    // For a deed, to work it out anew when something has changed meanwhile; with what it tells.
    std::shared_ptr<const DeedCall> deed = nullptr;
    Fields told = {};
    size_t excused = 0;
    int conflicts = 0;
    // Whose player he is may change while he waits.
    Caller caller = {};
    Json::Node claims = {};
  };
  struct PendingList {
    ListQuestion question;
    bool wantsCursor = false;
    std::string user;
    HttpServer::Reply reply;
    Asker asker;
  };
  enum class Names { Any, All };

  HttpServer::Options WithLimits(HttpServer::Options http) const;
  Json::Node ReadPass(const std::string& authorization) const;
  // In how many seconds he may ask again; 0: at once.
  int Charge(const HttpRequest& request, const Asker& asker);
  int ChargeForNews(const DocumentStore& store, const DocumentCommit& commit, const Asker& asker);
  void ChargeForDeed(const PendingCommit& done, size_t bytes);
  // Whoever moves much more than people do, or sends a large request, waits for others like him only.
  bool IsHeavy(const HttpRequest& request, const Asker& asker);
  void Admit(HttpRequest request, HttpServer::Reply reply);
  void Answer(DocumentStore& store, Job& job);
  void AnswerReading(DocumentStore& store, std::vector<Job>& jobs);
  void AnswerOrRefuse(DocumentStore& store, Job& job);
  HttpAnswer ServeFile(const std::string& asked);
  HttpAnswer ReadFile(const std::string& path);
  Caller Identify(DocumentStore& store, const Job& job);
  void Commit(PendingCommit pending, const Job& job, const Caller& caller);
  // Refuses the others.
  std::span<PendingCommit> StillAllowed(DocumentStore& store, std::span<PendingCommit> pending);
  std::string ProvenPlayer(DocumentStore& store, const Caller& caller);
  static bool IsPublic(const DocumentStore& store, const Json::Node& question);
  // Whether what these fields name is the caller.
  bool IsNamed(const Fields& owner, const Caller& caller, Names how) const;
  bool Owns(DocumentStore& store, const std::string& player, const Caller& caller);
  void Read(DocumentStore& store, const Json::Node& question, const Caller& caller, Job& job);
  void ReadLists(DocumentStore& store, std::span<PendingList> pending);
  void Guard(DocumentStore& store, DocumentCommit& commit, const Caller& caller) const;
  // An account in two entries would lead its next device to whichever comes first.
  bool HasOtherPlayer(DocumentStore& store, const DocumentWrite& write, const Document& entry) const;
  HttpAnswer AddPlayer(DocumentStore& store, const Json::Node& question, const Caller& caller);
  HttpAnswer AnswerAccounts(DocumentStore& store, Job& job, const Json::Node& question);
  void CommitAll(DocumentStore& store, std::span<PendingCommit> pending);
  void CommitTogether(DocumentStore& store, std::span<PendingCommit> pending);
  void CommitHeavy(DocumentStore& store, std::span<PendingCommit> pending);
  void Settle(PendingCommit& pending, const DocumentStore::Outcome& outcome);
  void DoAnew(DocumentStore& store, PendingCommit& pending);
  void DoAllAnew(DocumentStore& store, std::span<PendingCommit> pending);

  const Options options;
  AccountKeeper keeper;
  SharedAllowances requests;
  SharedAllowances writtenBytes;
  SharedAllowances storedBytes;
  SharedAllowances news;
  Allowances newDeeds;
  Allowances newPlayers;
  Allowances newDevices;
  Allowances lightWork;
  // On hearing what others do.
  Allowances heardWork;
  // Bytes by player: however little he sends, the whole document is read and written anew.
  RecentCosts stored;
  // Seconds of a processor by device, and by crowd.
  RecentCosts readings;
  FreshCopies copies;
  SharedBytes files;
  std::mutex servingFiles;
  // By path, with the moment until which it counts as fresh.
  StringMap<std::pair<std::chrono::steady_clock::time_point, HttpAnswer>> servedFiles;
  ChangeWatch watch;
  SharedNews sharedNews{watch.Log()};
  StoreWorkers<PendingCommit> committers;
  // Or small saves would wait for what they write.
  StoreWorkers<PendingCommit> largeCommitters;
  StoreWorkers<PendingCommit> deedCommitters;
  // Once something has changed meanwhile: a crowd around one document would hold up all others.
  StoreWorkers<PendingCommit> deedRepeaters;
  StoreWorkers<PendingCommit> heavyCommitters;
  StoreWorkers<Job> workers;
  // For what takes long to read only because it is long.
  StoreWorkers<Job> longWorkers;
  StoreWorkers<Job> deedWorkers;
  StoreWorkers<Job> readWorkers;
  // For what many ask: those who come together share the work.
  StoreWorkers<PendingList> listWorkers;
  // For several documents by their ids, which nobody else asks for.
  StoreWorkers<PendingList> choiceWorkers;
  // For followers, who may have to wait for each other.
  StoreWorkers<Job> newsWorkers;
  StoreWorkers<Job> heavyWorkers;
  StoreWorkers<Job> fileWorkers;
  // Alone, as each new player needs the next id.
  StoreWorkers<Job> registrar;
  StoreWorkers<Job> doormen;
  // Places, by device and by crowd. The rest is left to those who have played for a day.
  Holdings followed;
  Holdings followedByCrowds;
  Holdings followedByNew;
  HttpServer http;
};
