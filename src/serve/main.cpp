/*
 * Reads an optional store folder and an address, starts the services there and keeps them running
 * until a signal ends them. With a store, access to its files is checked and its lock taken before
 * the keys are opened and the services built. SIGINT and SIGTERM are blocked before that, so that
 * they wait for RunUntilEnded, which also has the players written back. A failure to start ends
 * the program with 1, wrong arguments with 2.
 */
#include <fcntl.h>
#include <pwd.h>
#include <sys/file.h>
#include <unistd.h>

#include <cerrno>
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
  Ctrl+C asks once more while somebody plays; SIGTERM ends all matches at once.

Memory     The first start builds all, which takes minutes and 2 GB. On a smaller machine install the packages of
           cmake/packages.txt, put copies of build/play/serve and build/play/content from another machine into a folder,
           and run that serve: FOLDER/serve --store DIR ADDRESS
Backup     Once: copy DIR/services*, as without these keys nobody gets in. Then each day, also while they run:
           sqlite3 DIR/players.db ".backup FILE"     (sqlite3 is a package of its own)
Restore    Stop them, and delete DIR/players.db*. Put services* into DIR, and FILE as DIR/players.db.
Update     Build it while the old ones run: cmake/make-ready play serve
           Then start them anew. All players have to update, too.
Log        On the standard error: each minute how many play, and whom the services dropped and why. Once a day it tells
           from which address each player comes: a firewall that refuses it keeps him out.
Unit       For systemd, so that they start with the machine, and again if they end:
           [Service]
           ExecStart=/PATH/TO/serve 0.0.0.0
           User=WHOEVER OWNS ITS FOLDER
           Restart=always
           [Install]
           WantedBy=multi-user.target
)";

/// Else they would begin without any players.
void CheckOwner(const std::string& store) {
  // The empty name stands for the folder itself. ENOENT passes, since a new store does not have
  // these files yet.
  for (const char* file : {"", "/players.db", "/players.db-wal", "/services.host"})
    if (const std::string path = store + file; access(path.c_str(), R_OK | W_OK) != 0 && errno != ENOENT) {
      // An id without an entry among the users gives null; then its number is shown, which chown
      // takes as well.
      const passwd* user = getpwuid(geteuid());
      const std::string name = user ? user->pw_name : ToText(geteuid());
      throw std::runtime_error(Join(path, " cannot be written; all there has to belong to ", name, ": sudo chown -R ",
                                    name, " '", store, "'"));
    }
}

/// They may have been left out of a backup.
void WarnOfLostKeys(const std::string& store) {
  if (std::filesystem::exists(store + "/players.db") && !std::filesystem::exists(store + "/services"))
    Log::Warning(store,
                 "/services is missing, and new keys are made: no game that has the old ones gets in. If there is a ",
                 "copy of that file, stop the services and put it back.");
}

/// Two on one store would not hear of each other's players. A game that serves others holds the same lock, and the file
/// tells the games of this machine where to go.
class StoreLock {
 public:
  explicit StoreLock(const std::string& store) : _note(store + "/services.host") {
    if (store.empty()) return;
    _file = open(_note.c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0600);
    // LOCK_NB fails at once instead of waiting for the other to end. The kernel drops the lock
    // when the process ends, even by a crash, so a file that was left behind locks nobody out.
    // Without a store there is no lock, and Tell does nothing.
    if (_file < 0 || flock(_file, LOCK_EX | LOCK_NB) != 0)
      throw std::runtime_error("a game or another ./serve uses " + store + "; close it, or name another --store");
  }
  void Tell(uint16_t port) const {
    // This opens the file a second time, but closing that stream does not release the lock, as
    // flock ties it to what _file has open.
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
    // After a minute without a signal this returns -1, which clears wasAsked. So with 3 players a
    // first Ctrl+C only asks, a second within the minute ends, and one that comes later asks
    // again.
    const int signal = sigtimedwait(&ends, nullptr, &minute);
    const int count = services.PlayerCount();
    if (signal == SIGTERM || (signal == SIGINT && (count == 0 || wasAsked))) return;
    wasAsked = signal == SIGINT;
    if (wasAsked) Log::Info("Players in matches, which end with this: ", count, ". Ctrl+C within a minute ends them.");
    else if (std::exchange(lastCount, count) != count) Log::Info("Players in matches: ", count);
    services.Players().WriteBack();
  }
}

}  // namespace

int main(int count, char** arguments) {
  std::string store;
  // Each turn drops two arguments, so the last --store counts. One without a folder after it
  // stays, and leads to the help because of its dash.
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
  // Threads inherit this mask. In one that did not block them, a signal would end the process
  // before sigtimedwait could take it.
  pthread_sigmask(SIG_BLOCK, &ends, nullptr);  // before any thread starts
  Log::ShowTimes();

  try {
    if (!store.empty()) std::filesystem::create_directories(store);
    if (!store.empty()) CheckOwner(store);
    const StoreLock lock(store);
    // Has to come before the keys are opened, as new ones would hide that the old file is gone.
    if (!store.empty()) WarnOfLostKeys(store);
    Secrets::Open(store.empty() ? "" : store + "/services");
    Services services(*address, store);
    // The port is asked of the services, as the one in the argument may be 0.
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
