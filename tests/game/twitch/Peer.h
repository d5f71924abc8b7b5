/*
 * Starts a program with pipes on its standard input and output and keeps what it prints in one
 * growing string. A command is written as a line and counts as done when the program echoes it
 * after the word done. The pipe blocks at first, which firstLine relies on, and no longer does
 * after the first call of said or tell.
 */
#pragma once

#include "engine/core/Errors.h"

#include <csignal>
#include <cstring>
#include <fcntl.h>
#include <poll.h>
#include <spawn.h>
#include <string>
#include <sys/wait.h>
#include <unistd.h>
#include <vector>

// Another program that the test speaks with by lines.
class Peer {
  public:
    explicit Peer(std::vector<std::string> command) {
        int toPeer[2], fromPeer[2];
        // Close-on-exec leaves the child only the two copies made below; otherwise it would hold
        // the far end of its own input and never see it close.
        if (pipe2(toPeer, O_CLOEXEC) || pipe2(fromPeer, O_CLOEXEC)) throw engine::InvalidOperation("no pipe");
        posix_spawn_file_actions_t actions;
        posix_spawn_file_actions_init(&actions);
        posix_spawn_file_actions_adddup2(&actions, toPeer[0], 0);
        posix_spawn_file_actions_adddup2(&actions, fromPeer[1], 1);
        std::vector<char*> arguments;
        for (std::string& part : command) arguments.push_back(part.data());
        arguments.push_back(nullptr);
        const int error = posix_spawnp(&process_, arguments[0], &actions, nullptr, arguments.data(), environ);
        posix_spawn_file_actions_destroy(&actions);
        // The parent's copies must go, or reading would not end when the peer does.
        close(toPeer[0]);
        close(fromPeer[1]);
        in_ = toPeer[1];
        out_ = fromPeer[0];
        if (error) throw engine::InvalidOperation(command[0] + ": " + std::strerror(error));
    }
    ~Peer() {
        close(in_);
        close(out_);
        kill(process_, SIGTERM);
        waitpid(process_, nullptr, 0);
    }
    Peer(const Peer&) = delete;

    void tell(const std::string& line) { // returns once it is done
        // Answers are sought from here on, so that the same command told twice is not satisfied by
        // its first answer.
        const size_t before = said().size();
        if (write(in_, (line + "\n").data(), line.size() + 1) < 0) throw engine::InvalidOperation("the peer is gone");
        while (said().find("done " + line + "\n", before) == std::string::npos) {
            pollfd answer{out_, POLLIN, 0};
            // A hang-up with data still waiting is read first; only one with nothing left is an
            // error.
            if (poll(&answer, 1, -1) > 0 && !(answer.revents & POLLIN))
                throw engine::InvalidOperation("the peer is gone");
        }
    }
    std::string firstLine() { // waits for it
        while (said_.find('\n') == std::string::npos)
            if (!listen()) throw engine::InvalidOperation("the peer says nothing");
        return said_.substr(0, said_.find('\n'));
    }
    const std::string& said() { // everything so far
        fcntl(out_, F_SETFL, O_NONBLOCK);
        while (listen()) {
        }
        return said_;
    }

  private:
    bool listen() {
        char part[4096];
        const ssize_t size = read(out_, part, sizeof part);
        if (size > 0) said_.append(part, size);
        return size > 0;
    }

    pid_t process_ = 0;
    int in_ = -1, out_ = -1;
    std::string said_;
};
