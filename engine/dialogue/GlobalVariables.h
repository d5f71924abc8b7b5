#pragma once

#include "engine/dialogue/DynamicValue.h"
#include "engine/records/OrderedMap.h"
#include "engine/time/Event.h"

#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

namespace engine {

// The story's variables. Booleans and integers are counted apart, each from 0 in the order registered.
class GlobalVariables {
  public:
    virtual ~GlobalVariables();

    int addBool(std::string name, bool initial = false);
    int addInt(std::string name, int32_t initial = 0);
    int boolCount() const { return static_cast<int>(bools_.size()); }
    int intCount() const { return static_cast<int>(ints_.size()); }

    bool getBool(int index) const { return bools_[checked(index, bools_.size())].value; }
    int32_t getInt(int index) const { return ints_[checked(index, ints_.size())].value; }
    void setBool(int index, bool value);
    void setInt(int index, int32_t value);

    void initialise(bool force = false); // forced, it registers anew but keeps the current values
    void reset();                        // every variable to its initial value; reports nothing

    // Access by name, for saving: an unknown name reads as none and is ignored on writing.
    bool has(std::string_view name) const;
    DynamicValue get(std::string_view name) const;
    void set(std::string_view name, const DynamicValue& value);
    OrderedMap<std::string, DynamicValue> capture() const;

    // Every set, also to an equal value and also inside a trial: ask `inTrial` when that matters.
    Event<std::string_view, const DynamicValue&> changed;

    // While one lives, changes are only tried out; all values return when it ends. Trials nest.
    //     GlobalVariables::Trial trial(variables);
    class Trial {
      public:
        explicit Trial(GlobalVariables* variables);
        ~Trial();
        Trial(const Trial&) = delete;
        Trial& operator=(const Trial&) = delete;

      private:
        GlobalVariables* variables_;
        size_t undoFrom_ = 0;
    };
    bool inTrial() const { return trials_ > 0; }

  protected:
    virtual void registerAll() = 0; // adds every variable, always in the same order

  private:
    template <class T> struct Variable {
        std::string name;
        T initial, value;
    };
    struct Entry {
        bool isBool;
        int index;
    };
    struct Undo {
        Entry entry;
        int32_t value;
    };
    struct NameHash {
        using is_transparent = void;
        size_t operator()(std::string_view name) const { return std::hash<std::string_view>()(name); }
    };
    static size_t checked(int index, size_t count) {
        if (index < 0 || static_cast<size_t>(index) >= count) refuseIndex(index);
        return static_cast<size_t>(index);
    }
    [[noreturn]] static void refuseIndex(int index);
    void registerName(const std::string& name, Entry entry);

    std::vector<Variable<bool>> bools_;
    std::vector<Variable<int32_t>> ints_;
    std::unordered_map<std::string, Entry, NameHash, std::equal_to<>> byName_;
    std::vector<Undo> undo_; // what the open trials have overwritten, oldest first
    int trials_ = 0;
    bool registered_ = false;
};

}
