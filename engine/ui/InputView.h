#pragma once

#include <string_view>

#include "engine/draw/Drawable.h"

class Text;
class TextEdit;

// The inside of an InputField: a cropped window with the text, the placeholder, the selection and the caret. It scrolls
// the text so that the caret stays visible. The field makes it, so templates don't name it.
// A "place" is a position of the caret: the number of characters before it.
class InputView final : public Drawable {
 public:
  // Returns the view in that field, and makes it if there is none.
  static InputView& Of(GameObject& field);

  Text& Label() const;
  Text& Placeholder() const;

  // Shows the text, with the caret and selection of `edit`. That is null while nobody edits the text. The caret starts
  // to blink from the beginning.
  void Show(std::string_view text, const TextEdit* edit);
  // Returns the place that is nearest to a point on the screen.
  int PlaceAt(Vec2 screenPoint) const;
  // Returns the next place to the left (-1) or right (1). Skips places inside a letter, such as between a letter and
  // its accent.
  int PlaceBeside(int place, int direction) const;
  int PlaceInLine(int place, int linesDown) const;
  int LineEdge(int place, int direction) const;

  Box LocalBounds() const override;
  void Draw(Painter& painter) override;
  void OnResized() override { FollowCaret(); }

 private:
  void FollowCaret();

  bool editing = false;
  int caret = 0;
  int selectionBegin = 0;
  int selectionEnd = 0;
  double shownAt = 0;
};
