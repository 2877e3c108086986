#pragma once

#include <sys/resource.h>

#include <csignal>

/// No file can grow while there is one.
class FullDisk {
 public:
  FullDisk() {
    std::signal(SIGXFSZ, SIG_IGN);
    getrlimit(RLIMIT_FSIZE, &_before);
    const rlimit none{.rlim_cur = 0, .rlim_max = _before.rlim_max};
    setrlimit(RLIMIT_FSIZE, &none);
  }
  ~FullDisk() { setrlimit(RLIMIT_FSIZE, &_before); }

 private:
  rlimit _before;
};
