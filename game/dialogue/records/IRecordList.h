#pragma once

#include <cstdint>
#include <span>
#include <string>

// The story's things of one kind as plain records: read once, in the story's order, and shared by everybody.
// Names and descriptions are empty until somebody looks them up in the current language: a provider, or who shows them.
template <class T> class IRecordList {
  public:
    using Record = T;
    virtual ~IRecordList() = default;
    virtual std::span<Record> GetAll() = 0;
};
