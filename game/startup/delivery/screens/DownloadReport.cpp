/*
 * Times a download and turns its outcome into texts for the analytics. BeginDownload starts the
 * clock and EndDownload stops it, after which ReportClose or QuitStatus can be used. A start time
 * of 0 means that no download has begun, and both then report NotDownload whatever the status was.
 */
#include "game/startup/delivery/screens/DownloadReport.h"

#include "engine/time/Clock.h"
#include "game/ports/AnalyticsPort.h"

namespace {

struct TimeBucket {
  double aboveSeconds;
  const char* name;
};

// Keep the longest time first, because the first match wins. 300 seconds fail the first test and
// match the second. Exactly 120 match none and get `kShortBucket`.
constexpr TimeBucket kLongBuckets[] = {
    {360, "Download_6+ min"}, {240, "Download_4.5-6 min"}, {120, "Download_2.5-4 min"}};
constexpr char kShortBucket[] = "Download_1-2 min";

}  // namespace

std::string DownloadReport::GetDownloadMin() const {
  if (currentDownloadTime == 0) return "0";
  const double end = isDownloadRunning ? Clock::SinceStart() : endTime;
  for (const TimeBucket& bucket : kLongBuckets) {
    if (end - currentDownloadTime > bucket.aboveSeconds) return bucket.name;
  }
  return kShortBucket;
}

void DownloadReport::BeginDownload() {
  currentDownloadTime = Clock::SinceStart();
  isDownloadRunning = true;
}

void DownloadReport::EndDownload(DownloadStatus status) {
  CurrentDownloadStatus = status;
  // Only the first call after BeginDownload sets the end time. A later one changes just the
  // status.
  if (std::exchange(isDownloadRunning, false)) endTime = Clock::SinceStart();
}

void DownloadReport::ReportClose() {
  if (currentDownloadTime == 0) CurrentDownloadStatus = DownloadStatus::NotDownload;
  AnalyticsPort::Get().DownloadEvent({{"Pop-up", "Close"},
                                      {"Download", std::string(EnumName(CurrentDownloadStatus))},
                                      {"DownloadMin", GetDownloadMin()}});
}

std::string DownloadReport::QuitStatus() {
  // A download that has already ended keeps its status.
  if (isDownloadRunning) CurrentDownloadStatus = DownloadStatus::Quit;
  if (currentDownloadTime == 0) CurrentDownloadStatus = DownloadStatus::NotDownload;
  return std::string(EnumName(CurrentDownloadStatus));
}
