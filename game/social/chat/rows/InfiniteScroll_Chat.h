#pragma once

#include <memory>
#include <vector>

#include "engine/objects/Component.h"
#include "game/social/chat/MessageTypesClass.h"

class List;

// What one row of a chat shows. Each chat derives its own type.
struct InfiniteScrollData {
  virtual ~InfiniteScrollData() = default;
};
using ScrollDataPtr = std::shared_ptr<InfiniteScrollData>;

struct ChatInifiniteScrollData final : InfiniteScrollData {
  explicit ChatInifiniteScrollData(MessagePtr message = {}) : messageType(std::move(message)) {}

  MessagePtr messageType;
};

// The rows of a chat. Needs a List on the same object, whose cells have a MainMessage. All changes become visible at
// the end of the frame, so a row can change the list even while it is being drawn.
class InfiniteScroll_Chat final : public Component {
 public:
  static void Describe(Description<InfiniteScroll_Chat>&) {}

  void InsertData(ScrollDataPtr data, float itemSize);
  void Clear();
  const std::vector<ScrollDataPtr>& GetDataList() const { return dataList; }
  // Draws all visible rows again.
  void UpdateAllData();

  void GoToBottom() { goesToBottom = true; }
  // Call this when rows were added or have grown. If the player reads at the end of the chat, the view stays at the
  // end. If the player has scrolled up, the view does not move.
  void CheckForGoToBottom();
  // Call this for a new message at the end. Does the same as CheckForGoToBottom. If the player has scrolled up, also
  // counts the message on the button that leads back to the end.
  void TellOfNews();

  void OnCreated() override;
  void OnLateUpdate() override;

 private:
  void IgnoreDoubleTap();
  bool IsAtBottom() const;

  struct Row {
    ScrollDataPtr data;
    float size = 0;
  };

  Ref<List> list;
  std::vector<ScrollDataPtr> dataList;
  std::vector<Row> rows;
  // The rows that the List shows now. At the end of the frame they are replaced by `rows`.
  std::vector<Row> shownRows;
  bool changed = false;
  bool stale = false;
  bool goesToBottom = false;
};
