#include <fcntl.h>
#include <sys/file.h>

#include <csignal>
#include <cstdio>
#include <filesystem>
#include <fstream>

#include "engine/core/Log.h"
#include "engine/store/Secrets.h"
#include "services/Services.h"

namespace {

constexpr const char* help = R"(
./serve [--store DIR] [ADDRESS[:PORT]]     runs the services of the game until Ctrl+C

  --store DIR   where the players are kept, and the file "services" with the keys; without it in .play
  Without an address only games on this machine reach them: ./play --services localhost
  On 0.0.0.0 friends on other machines join with ./play --services HOST, once they have a copy of .play/services.
  What they buy counts with a copy of .play/services.receipts, too; whoever has that can make receipts.

  The port, 22055 unless given, has to be open for UDP and TCP: matches need the one, all else the other.
  For a backup stop them and copy DIR, or let them run: sqlite3 DIR/players.db ".backup FILE"
  The log, on the standard error, tells each minute how many play, and whom the services dropped and why.
  Ctrl+C asks once more while somebody plays; SIGTERM ends all matches at once.
)";

/// Two on one store would not hear of each other's players. A game that serves others holds the same lock, and the file
/// tells the games of this machine where to go.
class StoreLock {
 public:
  explicit StoreLock(const std::string& store) : _note(store + "/services.host") {
    if (store.empty()) return;
    _file = open(_note.c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0600);
    if (_file < 0 || flock(_file, LOCK_EX | LOCK_NB) != 0)
      throw std::runtime_error("a game or another ./serve uses " + store + "; close it, or name another --store");
  }
  void Tell(uint16_t port) const {
    if (_file >= 0) std::ofstream(_note, std::ios::trunc) << port;
  }

 private:
  std::string _note;
  int _file = -1;  // until the program ends
};

void RunUntilEnded(Services& services, const sigset_t& ends) {
  constexpr timespec minute{60, 0};
  int lastCount = 0;
  for (bool wasAsked = false;;) {
    const int signal = sigtimedwait(&ends, nullptr, &minute);
    const int count = services.PlayerCount();
    if (signal == SIGTERM || (signal == SIGINT && (count == 0 || wasAsked))) return;
    wasAsked = signal == SIGINT;
    if (wasAsked) Log::Info(count, " players are in matches, which end with this. Ctrl+C within a minute ends them.");
    else if (std::exchange(lastCount, count) != count) Log::Info(count, " players are in matches");
    services.Players().WriteBack();
  }
}

}  // namespace

int main(int count, char** arguments) {
  std::string store;
  for (; count > 2 && std::string_view(arguments[1]) == "--store"; count -= 2, arguments += 2) store = arguments[2];
  const std::string argument = count > 1 ? arguments[1] : "127.0.0.1";
  const std::optional<ServiceAddress> address = ServiceAddress::Read(argument);
  if (count > 2 || !address || argument.starts_with('-')) {
    const bool isAsked = argument == "--help";
    std::fputs(help + 1, isAsked ? stdout : stderr);
    return isAsked ? 0 : 2;
  }
  sigset_t ends;
  sigemptyset(&ends);
  sigaddset(&ends, SIGINT);
  sigaddset(&ends, SIGTERM);
  pthread_sigmask(SIG_BLOCK, &ends, nullptr);  // before any thread starts
  Log::ShowTimes();

  try {
    if (!store.empty()) std::filesystem::create_directories(store);
    const StoreLock lock(store);
    Secrets::Open(store.empty() ? "" : store + "/services");
    Services services(*address, store);
    lock.Tell(services.Address().port);
    std::printf("The services are running, for UDP and TCP, on %s:%d\n", address->host.c_str(),
                services.Address().port);
    std::fflush(stdout);
    RunUntilEnded(services, ends);
    return 0;
  } catch (const std::exception& failure) {
    std::fprintf(stderr, "The services cannot run: %s\n", failure.what());
    return 1;
  }
}
