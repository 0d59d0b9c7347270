// What the network library would otherwise bring into every source that talks to a socket.
#include <boost/asio/impl/src.hpp>
#include <boost/beast/src.hpp>
