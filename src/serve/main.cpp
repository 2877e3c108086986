#include <csignal>
#include <cstdio>
#include <cstring>

#include "services/Services.h"

namespace {

constexpr const char* help = R"(./serve [ADDRESS]      runs the services of the game until Ctrl+C

  Without an address only games on this machine reach them: ./play --services localhost
  With 0.0.0.0 friends on other machines join with ./play --services HOST
)";

}  // namespace

int main(int count, char** arguments) {
  if (count > 2 || (count == 2 && arguments[1][0] == '-')) {
    const bool isAsked = std::strcmp(arguments[1], "--help") == 0;
    std::fputs(help, isAsked ? stdout : stderr);
    return isAsked ? 0 : 2;
  }
  sigset_t ends;
  sigemptyset(&ends);
  sigaddset(&ends, SIGINT);
  sigaddset(&ends, SIGTERM);
  pthread_sigmask(SIG_BLOCK, &ends, nullptr);  // before any thread starts

  try {
    const char* address = count == 2 ? arguments[1] : "127.0.0.1";
    const Services services(address);
    std::printf("The services are running on %s, port %d.\n", address, services.RoomPort());
    std::fflush(stdout);
    int signal = 0;
    sigwait(&ends, &signal);
    return 0;
  } catch (const std::exception& failure) {
    std::fprintf(stderr, "The services cannot run: %s\n", failure.what());
    return 1;
  }
}
