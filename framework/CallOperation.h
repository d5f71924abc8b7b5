#pragma once

#include "framework/OneShotOperation.h"

#include <type_traits>

// One call of a service. Rules write it as the method itself:
//   On<sig::MenuOpened>().Then<&ISaveService::FlushProfile>();
//   On<sig::ScreenSignal>().Then<&IAppStateService::SetAppState>(AppStateId::None);
template <auto method> class CallOperation;

template <class TService, class R, class... A, R (TService::*method)(A...)>
requires(std::is_convertible_v<const std::decay_t<A>&, A>&&...) class CallOperation<method>
    : public Operation<std::decay_t<A>...> {
  public:
    explicit CallOperation(TService& service) : service_(service) {}

  protected:
    void OnExecute(std::decay_t<A>... arguments) override { (service_.*method)(arguments...); }

  private:
    TService& service_;
};

// One that takes another service gets it from the container too.
template <class TService, class R, class TOther, R (TService::*method)(TOther&)>
class CallOperation<method> : public Operation<> {
  public:
    CallOperation(TService& service, TOther& other) : service_(service), other_(other) {}

  protected:
    void OnExecute() override { (service_.*method)(other_); }

  private:
    TService& service_;
    TOther& other_;
};

// A function of the game says which services it needs:  On<sig::MenuOpened>().Then<&restoreMusic>();
template <class... TService, void (*function)(TService&...)> class CallOperation<function> : public Operation<> {
  public:
    explicit CallOperation(TService&... services) : services_(services...) {}

  protected:
    void OnExecute() override { std::apply(function, services_); }

  private:
    std::tuple<TService&...> services_;
};
