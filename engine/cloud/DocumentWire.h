#pragma once

#include <stdexcept>

#include "engine/cloud/Deed.h"
#include "engine/cloud/DocumentNews.h"
#include "engine/cloud/DocumentWrite.h"
#include "engine/json/Node.h"

// What the game and the document server send each other. A GET request returns a file. All others are POST requests
// with JSON:
//   documents/read     returns the documents of a place
//   documents/news     returns those that have changed since a cursor. Also takes several such questions at once, as
//                      {"questions": [..]}, and returns {"answers": [..]}. An answer is a number, the HTTP status, if
//                      its question has failed. The last answers can be missing; the game then asks again
//   documents/changes  returns the places in which something has changed; waits up to 25 s for a change. The answer's
//                      "list" is a name for the list of places in the question. Later questions can send this name, and
//                      as "differing" only the places that were added to the list or removed from it. If the server
//                      doesn't know the name, it answers with 400, and the game sends the whole list again
//   documents/commit   stores writes, if the documents still have the expected versions
//   documents/deed     runs a deed, by its name and arguments
//   players/new        registers a player for these accounts and this device, and returns the id. If an account has a
//                      player already, returns that one's id
//   accounts/..        see AccountKeeper.h
// Commits and deeds have a sender's name and a number. If an answer is lost, the game sends the same call again, and it
// takes effect only once.
// A refused request gets a status and a sentence: 403 if the rules forbid it, 409 if a version is out of date, 429 if
// there were too many requests.
// The functions that read check everything, and throw Malformed if something is wrong.
namespace DocumentWire {

// Thrown if a message cannot be read. The text is a sentence for the sender of the message.
struct Malformed : std::runtime_error {
  using std::runtime_error::runtime_error;
};

Json::Node Write(const DocumentSelection& selection);
DocumentSelection ReadSelection(const Json::Node& node);

// Leaves out the user and the time. The server sets them itself.
Json::Node Write(const DocumentCommit& commit);
DocumentCommit ReadCommit(const Json::Node& node);

Json::Node Write(const NewPlayer& player);
NewPlayer ReadNewPlayer(const Json::Node& node);
// Leaves out the player and the time. The server sets them itself.
Json::Node Write(const DeedCall& call);
DeedCall ReadDeed(const Json::Node& node);

Json::Node Write(const DocumentNews& news);
// The first writes a document for the list in DocumentNews. The second joins such texts to the whole news, with
// `isWhole` set.
Json::Node Write(const Document& document);
std::string WriteWhole(const std::vector<std::string>& documents, const std::string& cursor);
DocumentNews ReadNews(const Json::Node& node);

// `name` is the member with the list of places.
Json::Node Write(const ChangedPlaces& changed, std::string_view name = "places");
ChangedPlaces ReadPlaces(const Json::Node& node, std::string_view name = "places");

}  // namespace DocumentWire
