#pragma once

#include <string>
#include <vector>

template <class T>
class Description;

// Both bounds belong to it.
struct ValueBucket {
  bool IsValueInRange(int value) const { return lowerRange <= value && value <= upperRange; }

  int lowerRange = 0;
  int upperRange = 0;
};

struct ValueBucketList {
  // The first bucket that holds the value, counted from 1; else the last.
  int GetBucketList(int value) const;

  std::vector<ValueBucket> valueBucketLists;
};

struct DoubleValueBucketList {
  // The return value of the first bucket that holds the value; else the last one, of which there must be one.
  int GetBucketList(int value) const;

  std::vector<ValueBucket> valueBucketLists;
  std::vector<int> returnValues;
};

// Buckets as an author pastes them from a sheet: a line for each, with a tab between its bounds.
struct BucketRange {
  static void Describe(Description<BucketRange>& type);

  // Stops, with an error, at a line that does not fit.
  void ExtractValueData();

  std::string valueDataToExtract;
  ValueBucketList valueBucketListGroup;
};
