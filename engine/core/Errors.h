#pragma once

#include <stdexcept>

namespace engine {

// A broken invariant throws one of these; foreseeable trouble is logged and answered with null or false.
struct Error : std::runtime_error {
    using std::runtime_error::runtime_error;
};
struct NullReference : Error {
    using Error::Error;
};
struct InvalidCast : Error {
    using Error::Error;
};
struct InvalidOperation : Error {
    using Error::Error;
};
struct AlreadyOpen : Error { // by another program; the text is meant for the player
    using Error::Error;
};
struct ArgumentError : Error {
    using Error::Error;
};
struct RangeError : Error {
    using Error::Error;
};
struct FormatError : Error {
    using Error::Error;
};
struct OverflowError : Error {
    using Error::Error;
};
struct DecodeError : Error {
    using Error::Error;
};

}
