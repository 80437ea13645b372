#pragma once

#include "engine/cloud/FieldValue.h"
#include "engine/json/Node.h"

// Converts the fields of documents to JSON and back: for databases, the server and seeds, and for the game's records.
//   Times    {"$time": "2026-03-01T12:00:00Z"}; in a seed also {"$ago": 600}, which is 600 seconds before `now`
//   Writes   {"$union": [..]}, {"$remove": [..]}, {"$increment": [n]}, {"$now": []}, {"$delete": []}
// A name that begins with "$" gets a second one in front, so "$price" becomes "$$price".
namespace FieldJson {

FieldValue Read(const Json::Node& node, DateTime now = {});
Json::Node Write(const FieldValue& value);

}  // namespace FieldJson
