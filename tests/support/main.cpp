#include <gtest/gtest.h>
#include <unistd.h>

#include <string_view>

namespace {

/// Ends the process when a test hangs; whoever runs the tests then names it.
class Watchdog : public testing::EmptyTestEventListener {
  void OnTestStart(const testing::TestInfo& test) override {
    alarm(std::string_view(test.test_suite_name()) == "Tour" ? 1800 : 300);
  }
};

}  // namespace

int main(int count, char** arguments) {
  testing::InitGoogleTest(&count, arguments);
  testing::UnitTest::GetInstance()->listeners().Append(new Watchdog);
  return RUN_ALL_TESTS();
}
