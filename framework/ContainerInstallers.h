#pragma once

#include "engine/core/GameObject.h"
#include "engine/di/Container.h"
#include "framework/LogOperation.h"

#include <any>
#include <string>

// Small sets of services that any container can take in.

struct FrameworkLogInstaller {
    static void Install(Container& container) { container.bind<ILogService, DebugLogService>(); }
};

// A value for whoever asks, unlike SharedValue without a type.
class ValueSlot {
  public:
    std::any Value;
};
struct ValueSlotInstaller {
    static void Install(Container& container) { container.bind<ValueSlot>().single(); }
};

// Hands a value on together with a text that somebody else provides.
class IPairSink {
  public:
    virtual ~IPairSink() = default;
    virtual void Accept(const std::any& value, const std::string& text) = 0;
};
class ISinkText {
  public:
    virtual ~ISinkText() = default;
    virtual std::string Text() const = 0;
};
struct FixedTextProvider : ISinkText {
    std::string Fixed;
    std::string Text() const override { return Fixed; }
};
class ICombinedSink {
  public:
    virtual ~ICombinedSink() = default;
    virtual void Accept(const std::any& value) = 0;
};
class CombinedSink : public ICombinedSink {
  public:
    CombinedSink(IPairSink& sink, ISinkText& text) : sink_(sink), text_(text) {}
    void Accept(const std::any& value) override { sink_.Accept(value, text_.Text()); }

  private:
    IPairSink& sink_;
    ISinkText& text_;
};
struct CombinedSinkInstaller {
    static void Install(Container& container) { container.bind<ICombinedSink, CombinedSink>().single(); }
};

// One instance under each of its interfaces.
template <class... TContract, class T> void BindInstanceAs(Container& container, T& instance) {
    (container.bindInstance<TContract>(instance), ...);
}

// Gives its object to a visitor that knows only this handle.
class IGameObjectVisitor {
  public:
    virtual ~IGameObjectVisitor() = default;
    virtual std::any Visit(GameObject& object) = 0;
};
class GameObjectHandle : public Component {
  public:
    std::any Accept(IGameObjectVisitor& visitor) { return visitor.Visit(object()); }
};
