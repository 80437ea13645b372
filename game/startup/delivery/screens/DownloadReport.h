#pragma once

#include <string>

#include "engine/objects/Enum.h"

NAMED_ENUM(DownloadStatus, None, Complete, Fail, Quit, NotDownload);

// What a download screen tells the analytics, as the event "Download".
class DownloadReport {
 public:
  // How long the download has taken, in coarse steps; "0" when none has begun.
  std::string GetDownloadMin() const;

  DownloadStatus CurrentDownloadStatus = DownloadStatus::None;
  bool isDownloadRunning = false;
  // Game time at its beginning; 0 for none.
  double currentDownloadTime = 0;

  void BeginDownload();
  void EndDownload(DownloadStatus status);
  void ReportClose();
  // The status that is reported when the game quits.
  std::string QuitStatus();

 private:
  double endTime = 0;
};
