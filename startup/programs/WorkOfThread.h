#pragma once

#include <signal.h>
#include <sys/syscall.h>
#include <unistd.h>

#include <algorithm>
#include <ctime>

namespace startup {

// Milliseconds that the processor has worked for the thread that made this; one in the program.
//
// A virtual machine whose processors are taken away for a while counts that as work of whoever was running: up to
// 100 ms in a loop that does nothing. So a signal looks at the clock in each millisecond, and between two looks no more
// counts than the longest call of the system takes.
class WorkOfThread {
 public:
  WorkOfThread() {
    struct sigaction action = {};
    action.sa_handler = [](int) { Look(); };
    action.sa_flags = SA_RESTART;
    ::sigaction(SIGRTMIN, &action, nullptr);
    sigevent event = {};
    event.sigev_notify = SIGEV_THREAD_ID;
    event.sigev_signo = SIGRTMIN;
    event._sigev_un._tid = pid_t(::syscall(SYS_gettid));
    ::timer_create(CLOCK_MONOTONIC, &event, &timer);
    constexpr timespec Millisecond = {.tv_sec = 0, .tv_nsec = 1'000'000};
    const itimerspec period = {.it_interval = Millisecond, .it_value = Millisecond};
    lastLook = Clock();
    ::timer_settime(timer, 0, &period, nullptr);
  }
  ~WorkOfThread() { ::timer_delete(timer); }
  WorkOfThread(const WorkOfThread&) = delete;
  WorkOfThread& operator=(const WorkOfThread&) = delete;

  double Milliseconds() const {
    sigset_t look = {}, before = {};
    ::sigaddset(&look, SIGRTMIN);
    ::pthread_sigmask(SIG_BLOCK, &look, &before);
    Look();
    const double result = worked;
    ::pthread_sigmask(SIG_SETMASK, &before, nullptr);
    return result;
  }

 private:
  static double Clock() {
    timespec time = {};
    ::clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return double(time.tv_sec) * 1000 + double(time.tv_nsec) / 1'000'000;
  }
  static void Look() {
    constexpr double Longest = 4;
    const double now = Clock();
    worked += std::min(now - lastLook, Longest);
    lastLook = now;
  }

  static inline double worked = 0, lastLook = 0;
  timer_t timer = {};
};

}  // namespace startup
