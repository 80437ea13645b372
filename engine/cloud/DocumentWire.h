#pragma once

#include <stdexcept>

#include "engine/cloud/Deed.h"
#include "engine/cloud/DocumentNews.h"
#include "engine/cloud/DocumentWrite.h"
#include "engine/json/Node.h"

// What the game and the document server say to each other. GET answers with a file, all else is a POST with JSON:
//   documents/read, news    the documents of a place; those that have changed since a cursor
//   documents/changes       which of these places have changed; waits up to 25 s for one
//   documents/commit, deed  writes with the versions that they rest on; a deed's name and arguments. Both have a sender
//                           and his running number, so that a call whose answer was lost can come again
//   players/new             enters the player of these accounts and this device, and gives his id; who has one keeps it
//   accounts/..             AccountKeeper.h
// A refusal is a status and a sentence: 403 is the rules' no, 409 an outdated version, 429 too much.
// Reading trusts nothing: what is not as it should be throws Malformed.
namespace DocumentWire {

// What cannot be read of a message. The text is a sentence for whoever sent it.
struct Malformed : std::runtime_error {
  using std::runtime_error::runtime_error;
};

Json::Node Write(const DocumentSelection& selection);
DocumentSelection ReadSelection(const Json::Node& node);

// Without its user and time, which are the server's to say.
Json::Node Write(const DocumentCommit& commit);
DocumentCommit ReadCommit(const Json::Node& node);

Json::Node Write(const NewPlayer& player);
NewPlayer ReadNewPlayer(const Json::Node& node);
// Without its player and time, likewise.
Json::Node Write(const DeedCall& call);
DeedCall ReadDeed(const Json::Node& node);

Json::Node Write(const DocumentNews& news);
// Of one that is there, as it stands in news; and whole news from the texts of such ones.
Json::Node Write(const Document& document);
std::string WriteWhole(const std::vector<std::string>& documents, const std::string& cursor);
DocumentNews ReadNews(const Json::Node& node);

Json::Node Write(const ChangedPlaces& changed);
ChangedPlaces ReadPlaces(const Json::Node& node);

}  // namespace DocumentWire
