#pragma once
// While it lives, this process can write to no file: the disk is full.

#include <signal.h>
#include <sys/resource.h>

class FullDisk {
  public:
    FullDisk() {
        signal(SIGXFSZ, SIG_IGN);
        getrlimit(RLIMIT_FSIZE, &mBefore);
        rlimit none{0, mBefore.rlim_max};
        setrlimit(RLIMIT_FSIZE, &none);
    }
    ~FullDisk() { setrlimit(RLIMIT_FSIZE, &mBefore); }
    FullDisk(const FullDisk&) = delete;

  private:
    rlimit mBefore{};
};
