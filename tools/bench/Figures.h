#pragma once

#include <optional>
#include <string>
#include <vector>

// A measured value and its upper limit.
struct Figure {
  bool IsMet() const { return value && *value <= limit; }

  std::string name;
  // Empty if the value could not be measured. `note` may then say why.
  std::optional<double> value;
  double limit = 0;
  std::string unit;
  std::string note;
};

using Figures = std::vector<Figure>;

Figures MeasureStart();
Figures MeasureEvents();
Figures MeasureSprites();
Figures MeasureBoardUpdate();
Figures MeasurePlay();
Figures MeasurePowerUps();
Figures MeasureTemplate();
Figures MeasurePopup();
Figures MeasurePreferences();
Figures MeasureServer();
Figures MeasureCommits();
Figures MeasureRoom();
Figures MeasureCommunity();
Figures MeasureDrawing();
Figures MeasureSound();
