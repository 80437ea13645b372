#pragma once

#include "engine/cloud/FieldValue.h"
#include "engine/json/Node.h"

// Field values as JSON: for the store, for seeds, and between described records and documents.
// A time is {"$time": "2026-03-01T12:00:00Z"}; in a seed also {"$ago": seconds before `now`}.
// What stands in writes only is {"$union": [..]}, {"$remove": [..]}, {"$increment": [n]}, {"$now": []} or {"$delete":
// []}. A name that begins with "$" has another one put before it.
namespace FieldJson {

FieldValue Read(const Json::Node& node, DateTime now = {});
Json::Node Write(const FieldValue& value);

}  // namespace FieldJson
