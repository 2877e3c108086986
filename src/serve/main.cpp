#include <csignal>
#include <cstdio>
#include <filesystem>

#include "engine/store/Secrets.h"
#include "services/Services.h"

namespace {

constexpr const char* help = R"(./serve [--store DIR] [ADDRESS[:PORT]]     runs the services of the game until Ctrl+C

  --store DIR   where the players are kept, and the file "services" with the keys; without it in .play
  Without an address only games on this machine reach them: ./play --services localhost
  On 0.0.0.0 friends on other machines join with ./play --services HOST, once they have a copy of .play/services
)";

}  // namespace

int main(int count, char** arguments) {
  std::string store;
  for (; count > 2 && std::string_view(arguments[1]) == "--store"; count -= 2, arguments += 2) store = arguments[2];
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
    if (!store.empty()) std::filesystem::create_directories(store);
    Secrets::Open(store.empty() ? "" : store + "/services");
    const Services services(*address, store);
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
