#pragma once

#include <gmock/gmock.h>

#include <thread>

#include "engine/cloud/Cloud.h"
#include "engine/cloud/FakeCloud.h"
#include "engine/cloud/FieldJson.h"
#include "engine/objects/Strings.h"
#include "tests/support/EngineTest.h"

inline void PrintTo(CloudResult result, std::ostream* out) { *out << EnumName(result); }

// Starts an App with its cloud, but without the game's own content.
class CloudTest : public EngineTest, public Tracked {
 protected:
  CloudTest() { setup.content = {content.Path()}; }
  void SetUp() override { StartAnew(); }

  void StartAnew() {
    Restart();
    ASSERT_EQ(Await(Cloud::Start()), CloudResult::Done);
  }

  static FakeCloud& Fake() { return FakeCloud::Current(); }

  void StepUntil(const std::function<bool()>& holds) {
    const auto limit = std::chrono::steady_clock::now() + std::chrono::seconds(20);
    while (!holds()) {
      if (std::chrono::steady_clock::now() > limit) throw std::runtime_error("waited in vain");
      Step();
      std::this_thread::yield();
    }
  }

  template <class T>
  T Await(const Promise<T>& promise) {
    EXPECT_TRUE(promise.IsPending());
    StepUntil([&] { return promise.IsResolved(); });
    return *promise.Value();
  }

  // Returns the stored document as JSON, with ' instead of ". Returns "null" if the document is missing.
  static std::string Stored(const std::string& path) {
    return Strings::Replace(FieldJson::Write(Fake().Peek(path).content).ToText(), "\"", "'");
  }

  static std::string Ids(const std::vector<Document>& documents) {
    std::string ids;
    for (const Document& document : documents) ids += document.Id();
    return ids;
  }
};
