#include <gtest/gtest.h>
#include <unistd.h>

#include <cstdlib>
#include <string_view>

/// Read by the address sanitizer, elsewhere by nobody. What it does by default is slow: it gives memory back and asks
/// for it again at once, lets the freed memory that it guards outgrow all caches, and keeps long lists of callers, of
/// which only the first is right.
extern "C" const char* __asan_default_options() {
  return "allocator_release_to_os_interval_ms=-1:quarantine_size_mb=64:malloc_context_size=2";
}

namespace {

/// Ends the process when a test hangs; whoever runs the tests then names it.
class Watchdog : public testing::EmptyTestEventListener {
  void OnTestStart(const testing::TestInfo& test) override {
    alarm(std::string_view(test.test_suite_name()) == "Tour" ? 1800 : 300);
  }
};

}  // namespace

int main(int count, char** arguments) {
  setenv("GALLIVM_PERF", "nopt", false);  // few pictures are drawn: to optimise how takes longer than to draw them
  setenv("LP_NUM_THREADS", "0", false);   // all cores have tests of their own
  testing::InitGoogleTest(&count, arguments);
  testing::UnitTest::GetInstance()->listeners().Append(new Watchdog);
  return RUN_ALL_TESTS();
}
