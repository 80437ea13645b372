/*
 * Turns spreadsheet text into value ranges and finds the range for a value. PlaceOf does the
 * search for both list types, which differ in how they turn the place into a result.
 */
#include "game/services/analytics/reports/ValueBuckets.h"

#include "engine/json/Node.h"
#include "engine/objects/Description.h"
#include "engine/objects/Log.h"

namespace {

// Returns the size of the list if no bucket fits. Where buckets overlap, the first one wins.
size_t PlaceOf(const std::vector<ValueBucket>& buckets, int value) {
  return std::ranges::find_if(buckets, [value](const ValueBucket& bucket) { return bucket.IsValueInRange(value); }) -
         buckets.begin();
}

}  // namespace

int ValueBucketList::GetBucketList(int value) const {
  // With the buckets 0-5, 6-10 and 11-20, 7 gives 2. For 50 the place is 3, and the cap turns 4
  // into 3. An empty list gives 0.
  return int(std::min(PlaceOf(valueBucketLists, value) + 1, valueBucketLists.size()));
}

int DoubleValueBucketList::GetBucketList(int value) const {
  const size_t place = PlaceOf(valueBucketLists, value);
  return place < std::min(valueBucketLists.size(), returnValues.size()) ? returnValues[place] : returnValues.back();
}

void BucketRange::Describe(Description<BucketRange>& type) {
  type.Field("valueDataToExtract", &BucketRange::valueDataToExtract);
}

void BucketRange::ExtractValueData() {
  // A second call replaces the buckets instead of adding to them.
  valueBucketListGroup = {};
  for (const std::string& line : Strings::Split(valueDataToExtract, '\n')) {
    if (line.empty()) continue;
    const std::vector<std::string> fields = Strings::Split(line, '\t');
    const auto bound = [&](size_t field) {
      return field < fields.size() ? Json::Node(fields[field]).AsInteger() : std::nullopt;
    };
    if (!bound(0) || !bound(1)) return Log::Error("\"", line, "\" is no bucket");
    valueBucketListGroup.valueBucketLists.push_back({int(*bound(0)), int(*bound(1))});
  }
}
