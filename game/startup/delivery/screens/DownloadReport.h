#pragma once

#include <string>

#include "engine/objects/Enum.h"

NAMED_ENUM(DownloadStatus, None, Complete, Fail, Quit, NotDownload);

// Reports to the analytics how a download went.
class DownloadReport {
 public:
  // Returns how long the download has taken, as a rough text such as "Download_1-2 min", or "0" if none has begun.
  std::string GetDownloadMin() const;

  DownloadStatus CurrentDownloadStatus = DownloadStatus::None;
  bool isDownloadRunning = false;
  // The game time when the download began, or 0.
  double currentDownloadTime = 0;

  void BeginDownload();
  void EndDownload(DownloadStatus status);
  void ReportClose();
  // Returns the status to report when the game quits.
  std::string QuitStatus();

 private:
  double endTime = 0;
};
