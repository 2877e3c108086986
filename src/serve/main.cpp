#include <csignal>
#include <cstdio>

#include "services/Services.h"

namespace {

constexpr const char* help = R"(./serve [ADDRESS[:PORT]]     runs the services of the game until Ctrl+C

  Without an address only games on this machine reach them: ./play --services localhost
  On 0.0.0.0 friends on other machines join with ./play --services HOST
)";

}  // namespace

int main(int count, char** arguments) {
  const std::string argument = count > 1 ? arguments[1] : "127.0.0.1";
  const std::optional<ServiceAddress> address = ServiceAddress::Read(argument);
  if (count > 2 || !address || argument.starts_with('-')) {
    const bool isAsked = argument == "--help";
    std::fputs(help, isAsked ? stdout : stderr);
    return isAsked ? 0 : 2;
  }
  sigset_t ends;
  sigemptyset(&ends);
  sigaddset(&ends, SIGINT);
  sigaddset(&ends, SIGTERM);
  pthread_sigmask(SIG_BLOCK, &ends, nullptr);  // before any thread starts

  try {
    const Services services(*address);
    std::printf("The services are running on %s:%d\n", address->host.c_str(), services.Address().port);
    std::fflush(stdout);
    int signal = 0;
    sigwait(&ends, &signal);
    return 0;
  } catch (const std::exception& failure) {
    std::fprintf(stderr, "The services cannot run: %s\n", failure.what());
    return 1;
  }
}
