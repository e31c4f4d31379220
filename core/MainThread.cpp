/*
 * Remembers one thread's id and runs callbacks there: directly if the caller is on it, otherwise
 * by handing them to AppEvents.
 */
#include "core/MainThread.h"

#include <thread>

#include "core/ActionExtensions.h"
#include "core/QvLog.h"

namespace core {
namespace {

constinit std::optional<std::thread::id> mainThreadId;

}  // namespace

void MainThread::Init() { mainThreadId = std::this_thread::get_id(); }
void MainThread::Reset() { mainThreadId.reset(); }

bool MainThread::AmIOnMainThread() { return !mainThreadId || *mainThreadId == std::this_thread::get_id(); }

void MainThread::Invoke(base::Callback<void()> callback, bool wrapStackTrace) {
  if (AmIOnMainThread()) return callback();
  // This has to happen before the hand-over, while the caller's stack is still there.
  if (wrapStackTrace) callback = WrapWithExternalStackTrace(std::move(callback), 1);
  AppEvents::InvokeAfterFrames(1, std::move(callback), false);
}

// Call it inside a catch block, as it reports the exception being handled.
void MainThread::ReportFailure() { QvLog::FatalError(base::Exception::Current()); }

}  // namespace core
