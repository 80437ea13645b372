#pragma once

#include <string>
#include <vector>

template <class T>
class Description;

// A range of values. Both bounds belong to it.
struct ValueBucket {
  bool IsValueInRange(int value) const { return lowerRange <= value && value <= upperRange; }

  int lowerRange = 0;
  int upperRange = 0;
};

struct ValueBucketList {
  // Returns the number of the first bucket that contains the value, counted from 1. If there is none, returns the
  // number of the last bucket.
  int GetBucketList(int value) const;

  std::vector<ValueBucket> valueBucketLists;
};

struct DoubleValueBucketList {
  // Returns the entry in `returnValues` for the first bucket that contains the value. If there is none, returns the
  // last entry, so the list must not be empty.
  int GetBucketList(int value) const;

  std::vector<ValueBucket> valueBucketLists;
  std::vector<int> returnValues;
};

// A table of buckets as it is copied from a spreadsheet: one line for each bucket, with a tab between its bounds.
struct BucketRange {
  static void Describe(Description<BucketRange>& type);

  // Reads `valueDataToExtract`. Logs an error and stops at the first line that doesn't begin with two numbers.
  void ExtractValueData();

  std::string valueDataToExtract;
  ValueBucketList valueBucketListGroup;
};
