/*
 * Describes the results of attempts under short names, and converts the list of results to JSON
 * texts and back.
 */
#include "game/core/records/KovrinMatch3ResultsData.h"

#include "game/core/records/JsonItems.h"

void KovrinMatch3ResultData::Describe(Description<KovrinMatch3ResultData>& type) {
  type.Field("isw", &KovrinMatch3ResultData::isWin)
      .Field("rle", &KovrinMatch3ResultData::resultLevel)
      .Field("rmo", &KovrinMatch3ResultData::remaningMoves)
      .Field("tmo", &KovrinMatch3ResultData::totalMoves);
}

// `results` isn't described, just its texts are. A new result therefore needs serialize() before
// the record is written.
void KovrinMatch3ResultsData::Describe(Description<KovrinMatch3ResultsData>& type) {
  type.Field("mre", &KovrinMatch3ResultsData::resultsWithString)
      .Field("mrt", &KovrinMatch3ResultsData::tryCount)
      .Field("mrlw", &KovrinMatch3ResultsData::lastWinTime)
      .Field("mrir", &KovrinMatch3ResultsData::isRandomMode);
}

void KovrinMatch3ResultsData::serialize() { JsonItems::Write(results, resultsWithString); }
// If one of five texts can't be read, `results` gets the other four, and this returns false.
bool KovrinMatch3ResultsData::parse() { return JsonItems::Read(resultsWithString, results); }
