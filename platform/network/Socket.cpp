/*
 * Makes calls that wait out of system handles that don't. A call that has to wait polls its socket
 * together with an event handle, which Close makes readable, so one poll ends for either reason.
 * Calls that may run while another thread closes hold a Use, which counts them under the lock;
 * whichever comes last, Close or the last such call, gives the handles back. Listeners build on
 * the same parts and turn accepted handles into sockets.
 */
#include "platform/network/Socket.h"

#include <netinet/in.h>
#include <netinet/tcp.h>
#include <poll.h>
#include <sys/eventfd.h>
#include <sys/socket.h>
#include <unistd.h>

#include <cerrno>
#include <cstring>

#include "base/Exception.h"

namespace platform {
namespace {

// The system never waits by itself, as nothing could end that without a race.
constexpr int Flags = SOCK_CLOEXEC | SOCK_NONBLOCK;

// The pause before accepting again while the system is short of handles or memory.
constexpr int RetryMilliseconds = 50;

// An address in the system's layout. The storage has room for both versions, and the length tells
// how much of it counts. Bind also lets the system write its answer here.
struct SystemAddress {
  SystemAddress(const IpAddress& address, uint16_t port) {
    if (address.isV6) {
      auto& v6 = reinterpret_cast<sockaddr_in6&>(storage);
      v6.sin6_family = AF_INET6;
      v6.sin6_port = htons(port);
      v6.sin6_scope_id = address.scope;
      std::memcpy(&v6.sin6_addr, address.bytes.data(), 16);
      length = sizeof(v6);
    } else {
      auto& v4 = reinterpret_cast<sockaddr_in&>(storage);
      v4.sin_family = AF_INET;
      v4.sin_port = htons(port);
      std::memcpy(&v4.sin_addr, address.bytes.data(), 4);
      length = sizeof(v4);
    }
  }
  const sockaddr* Get() const { return reinterpret_cast<const sockaddr*>(&storage); }

  sockaddr_storage storage = {};
  socklen_t length = 0;
};

// The value's own size goes to the system, so its type must be the one the option expects. That is
// why SetNoDelay turns its bool, a single byte, into an int.
template <class Value>
void SetOption(int handle, int level, int option, Value value) {
  if (setsockopt(handle, level, option, &value, sizeof(value)) != 0)
    throw base::IOException(std::string("Can't set up a socket: ") + std::strerror(errno));
}

// An interrupted call counts too: its loop polls again, and that poll returns at once if the
// socket is ready.
bool MustWait(int error) { return error == EAGAIN || error == EWOULDBLOCK || error == EINTR; }

}  // namespace

// Keeps the handle valid during a call.
class Socket::Use {
 public:
  // Checking and counting happen under the lock that Close takes. So either Close sees this call
  // among the users and leaves the handles open, or this call sees isClosed and throws.
  explicit Use(Socket& socket) : socket(socket) {
    const std::lock_guard guard(socket.lock);
    if (socket.isClosed) throw base::IOException("The socket is closed");
    ++socket.users;
  }
  ~Use() {
    const std::lock_guard guard(socket.lock);
    // Close found this call still inside and left the handles to it.
    if (--socket.users == 0 && socket.isClosed) socket.Release();
  }

 private:
  Socket& socket;
};

Socket::Socket(bool isV6, Kind kind)
    : Socket(socket(isV6 ? AF_INET6 : AF_INET, (kind == Kind::Stream ? SOCK_STREAM : SOCK_DGRAM) | Flags, 0)) {}

// Owns the given handle from here on, even when it throws: the destructor of an object whose
// constructor failed doesn't run, so Release closes whichever of the two handles exists.
Socket::Socket(int handle) : handle(handle), wake(eventfd(0, EFD_CLOEXEC | EFD_NONBLOCK)) {
  if (handle >= 0 && wake >= 0) return;
  // Kept before Release, as close may change errno.
  const int error = errno;
  Release();
  throw base::IOException(std::string("No socket: ") + std::strerror(error));
}

Socket::~Socket() { Close(); }

void Socket::Release() {
  if (handle >= 0) close(handle);
  if (wake >= 0) close(wake);
  handle = wake = -1;
}

// Further calls do nothing. The event is written once and not read by anyone, so it stays readable
// and ends each later wait as well.
void Socket::Close() {
  const std::lock_guard guard(lock);
  if (isClosed) return;
  isClosed = true;
  eventfd_write(wake, 1);  // first, or a waiting call would take the shutdown for the peer's
  // Tells the peer at once, even while a call inside still keeps the handle open.
  if (isConnected.exchange(false)) shutdown(handle, SHUT_RDWR);
  if (users == 0) Release();
}

// Waits without a time limit. The result depends on the wake handle alone, so Close wins even when
// the socket is ready too. poll also returns for errors and hang-ups that weren't asked for; the
// caller's next system call then reports them.
bool Socket::WaitFor(short events) {
  pollfd watched[] = {{.fd = handle, .events = events, .revents = 0}, {.fd = wake, .events = POLLIN, .revents = 0}};
  while (poll(watched, 2, -1) < 0)
    if (errno != EINTR) Fail("wait for", errno);
  return watched[1].revents == 0;
}

// A pause that Close cuts short.
void Socket::WaitForClose(int milliseconds) {
  pollfd watched = {.fd = wake, .events = POLLIN, .revents = 0};
  poll(&watched, 1, milliseconds);
}

// Calls that Close has ended come here with ECANCELED, so they throw the same type as real
// failures.
void Socket::Fail(const char* what, int error) {
  isConnected = false;
  throw base::IOException(std::string("Can't ") + what + ": " + std::strerror(error));
}

void Socket::SetNoDelay(bool value) { SetOption(handle, IPPROTO_TCP, TCP_NODELAY, int(value)); }
void Socket::AcknowledgeAtOnce() {
  const Use use(*this);
  // Linux may go back to delayed acknowledgements by itself, so one call doesn't last for the
  // whole connection.
  SetOption(handle, IPPROTO_TCP, TCP_QUICKACK, 1);
}
void Socket::SetLinger(int seconds) { SetOption(handle, SOL_SOCKET, SO_LINGER, linger{1, seconds}); }
void Socket::SetReceiveBufferSize(int32_t size) { SetOption(handle, SOL_SOCKET, SO_RCVBUF, size); }
void Socket::SetDontFragment() { SetOption(handle, IPPROTO_IP, IP_MTU_DISCOVER, int(IP_PMTUDISC_DO)); }

int32_t Socket::ReceiveBufferSize() {
  const Use use(*this);
  int size = 0;
  socklen_t length = sizeof(size);
  // Linux answers with twice the size that was set, as it counts its own bookkeeping.
  getsockopt(handle, SOL_SOCKET, SO_RCVBUF, &size, &length);
  return size;
}

void Socket::Connect(const IpAddress& address, uint16_t port) {
  const Use use(*this);
  const SystemAddress target(address, port);
  if (connect(handle, target.Get(), target.length) != 0) {
    // The usual answer of a handle that doesn't wait: connecting goes on in the background.
    if (errno != EINPROGRESS) Fail("connect", errno);
    if (!WaitFor(POLLOUT)) Fail("connect", ECANCELED);
    int error = 0;
    socklen_t length = sizeof(error);
    // The socket becomes writable on success and on failure alike; SO_ERROR tells which it was.
    getsockopt(handle, SOL_SOCKET, SO_ERROR, &error, &length);
    if (error != 0) Fail("connect", error);
  }
  isConnected = true;
}

void Socket::SendAll(std::span<const std::byte> bytes) {
  const Use use(*this);
  while (!bytes.empty()) {
    // The system may take a part: of 1000 bytes with room for 600, the last 400 go in the next
    // round. MSG_NOSIGNAL turns a broken connection into an error; otherwise SIGPIPE could end the
    // process.
    const ssize_t count = send(handle, bytes.data(), bytes.size(), MSG_NOSIGNAL);
    if (count >= 0)
      bytes = bytes.subspan(size_t(count));
    else if (!MustWait(errno))
      Fail("send", errno);
    else if (!WaitFor(POLLOUT))
      Fail("send", ECANCELED);
  }
}

size_t Socket::SendNow(std::span<const std::byte> bytes) {
  const Use use(*this);
  size_t sent = 0;
  while (sent < bytes.size()) {
    const ssize_t count = send(handle, bytes.data() + sent, bytes.size() - sent, MSG_NOSIGNAL);
    if (count >= 0)
      sent += size_t(count);
    else if (errno == EAGAIN || errno == EWOULDBLOCK)
      break;
    else if (errno != EINTR)
      Fail("send", errno);
  }
  return sent;
}

size_t Socket::Receive(std::span<std::byte> into) {
  const Use use(*this);
  for (;;) {
    // Waiting comes first, so after Close no more bytes are handed out, even if some have arrived.
    if (!WaitFor(POLLIN)) Fail("receive", ECANCELED);
    const ssize_t count = recv(handle, into.data(), into.size(), 0);
    if (count > 0) return size_t(count);
    if (count == 0) {
      isConnected = false;
      return 0;
    }
    // Readiness can be gone by the time of recv; then it waits again.
    if (!MustWait(errno)) Fail("receive", errno);
  }
}

// Binding needs the finished socket, which the class therefore declares before the port.
Listener::Listener(const IpAddress& address, uint16_t port)
    : socket(address.isV6, Socket::Kind::Stream), port(Bind(socket, address, port)) {
  if (listen(socket.handle, SOMAXCONN) != 0) socket.Fail("listen", errno);
}

uint16_t Listener::Bind(Socket& socket, const IpAddress& address, uint16_t port) {
  // Must come before bind. It lets a port be taken again while old connections on it are still
  // running out.
  SetOption(socket.handle, SOL_SOCKET, SO_REUSEADDR, 1);
  SystemAddress own(address, port);
  if (bind(socket.handle, own.Get(), own.length) != 0) socket.Fail("listen", errno);
  // For port 0 the system has chosen one, and this is how to learn it.
  getsockname(socket.handle, reinterpret_cast<sockaddr*>(&own.storage), &own.length);
  return ntohs(reinterpret_cast<sockaddr_in&>(own.storage).sin_port);  // lies there in both versions
}

// The system lets a listener share the port, as this one never listens.
ReservedPort::ReservedPort() : number(Listener::Bind(socket, IpAddress::Loopback(), 0)) {}

// None where the system has no handle left for what a connection needs besides its own. The peer is told by its end.
std::shared_ptr<Socket> Listener::Welcome(int peer) {
  try {
    // If this throws, the constructor has already closed the peer's handle.
    std::shared_ptr<Socket> connection(new Socket(peer));
    connection->isConnected = true;
    return connection;
  } catch (const base::IOException&) {
    return nullptr;
  }
}

std::shared_ptr<Socket> Listener::Accept() {
  try {
    const Socket::Use use(socket);
    // Other failures, such as a peer that left before it was accepted, and a connection that
    // Welcome had to drop lead back to waiting. The loop ends when Close is called or polling
    // fails.
    while (socket.WaitFor(POLLIN)) {
      const int peer = accept4(socket.handle, nullptr, nullptr, Flags);
      if (peer >= 0) {
        if (auto connection = Welcome(peer)) return connection;
      } else if (errno == EMFILE || errno == ENFILE || errno == ENOBUFS || errno == ENOMEM) {
        socket.WaitForClose(RetryMilliseconds);  // the peer waits until the system can give it a handle
      }
    }
  } catch (const base::IOException&) {
    // closed before the call
  }
  return nullptr;
}

}  // namespace platform
