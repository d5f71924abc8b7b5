#pragma once

#include <csignal>
#include <sys/resource.h>

// Until there is room again, writing past `limit` bytes of a file fails as on a full disk.
struct FullDisk {
    rlimit before;
    explicit FullDisk(rlim_t limit) {
        std::signal(SIGXFSZ, SIG_IGN);
        getrlimit(RLIMIT_FSIZE, &before);
        const rlimit low{limit, before.rlim_max};
        setrlimit(RLIMIT_FSIZE, &low);
    }
    ~FullDisk() { makeRoom(); }
    void makeRoom() const { setrlimit(RLIMIT_FSIZE, &before); }
};
