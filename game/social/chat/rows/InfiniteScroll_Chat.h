#pragma once

#include <memory>
#include <vector>

#include "engine/objects/Component.h"
#include "game/social/chat/MessageTypesClass.h"

class List;

// What one row of a chat shows; each chat derives its own.
struct InfiniteScrollData {
  virtual ~InfiniteScrollData() = default;
};
using ScrollDataPtr = std::shared_ptr<InfiniteScrollData>;

struct ChatInifiniteScrollData final : InfiniteScrollData {
  explicit ChatInifiniteScrollData(MessagePtr message = {}) : messageType(std::move(message)) {}

  MessagePtr messageType;
};

// The rows of a chat, each as high as it is told. It drives the List of its object, whose cells have a MainMessage.
// All changes of a frame reach the screen together, so a row may ask for one while it is being drawn.
class InfiniteScroll_Chat final : public Component {
 public:
  static void Describe(Description<InfiniteScroll_Chat>&) {}

  void InsertData(ScrollDataPtr data, float itemSize);
  void Clear();
  const std::vector<ScrollDataPtr>& GetDataList() const { return dataList; }
  // The rows in sight draw their data again.
  void UpdateAllData();

  void GoToBottom() { goesToBottom = true; }
  // Who reads at the end stays there as rows come and grow. Who has scrolled up keeps what he reads.
  void CheckForGoToBottom();
  // Goes on as CheckForGoToBottom for something new at the end, of which the way back then tells the reader.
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
  // What the List knows of.
  std::vector<Row> shownRows;
  bool changed = false;
  bool stale = false;
  bool goesToBottom = false;
};
