/*
 * Checks how a container builds, shares and ends services. Small structs that need one another
 * through their constructors are bound in a root container or its child, resolved, and compared by
 * address or by a number such as barrels(). The failing cases search the error text for class
 * names, and a string filled by destructors shows the order in which services end. The last test
 * boots the app and injects into a small object tree.
 */
#include "engine/di/Container.h"
#include "engine/core/Types.h"
#include "engine/test/TestApp.h"

#include "engine/core/Transform.h"

namespace engine {
namespace {

struct ICellar {
    virtual ~ICellar() = default;
    virtual int barrels() = 0;
};
struct Cellar : ICellar {
    int barrels() override { return 3; }
};
struct DeepCellar : ICellar {
    int barrels() override { return 30; }
};
struct Prices {
    int beer = 4;
};
struct Bar {
    Bar(ICellar& cellar, const Prices& prices) : cellar(cellar), prices(prices) {}
    ICellar& cellar;
    const Prices& prices;
};
// Egg's constructor names Hen and Hen's names Egg, so neither can be built first.
struct Hen;
struct Egg {
    explicit Egg(Hen&) {}
};
struct Hen {
    explicit Hen(Egg&) {}
};

TEST(Container, ConstructorsAreServed) {
    auto container = Container::root();
    container->bind<ICellar, Cellar>().cached();
    container->bind<Prices>().cached();
    auto bar = container->make<Bar>();
    EXPECT_EQ(bar->cellar.barrels(), 3);
    EXPECT_EQ(&bar->cellar, &container->resolve<ICellar>());
    EXPECT_EQ(&bar->prices, &container->resolve<Prices>());
}

TEST(Container, TransientServicesAreNewEachTime) {
    auto container = Container::root();
    container->bind<Prices>();
    EXPECT_NE(&container->resolve<Prices>(), &container->resolve<Prices>());
}

TEST(Container, TheNearestBindingWinsAndServesFromItsOwnContainer) {
    auto parent = Container::root();
    parent->bind<ICellar, Cellar>().cached();
    parent->bind<Prices>().cached();
    parent->bind<Bar>().cached();
    auto child = parent->child();
    child->bind<ICellar, DeepCellar>().cached();
    EXPECT_EQ(child->resolve<ICellar>().barrels(), 30);
    EXPECT_EQ(parent->resolve<ICellar>().barrels(), 3);
    // Bar is bound in the parent, so its cellar comes from there too: 3 barrels, not the child's
    // 30.
    EXPECT_EQ(child->resolve<Bar>().cellar.barrels(), 3);
    EXPECT_EQ(&child->resolve<Container>(), child.get());

    // rebind replaces the child's DeepCellar; a second plain bind would make resolve throw.
    child->rebind<ICellar, Cellar>();
    EXPECT_EQ(child->resolve<ICellar>().barrels(), 3);
}

// Lets other exceptions pass. The text for no exception holds none of the words the tests look
// for, so a call that succeeds fails them too.
std::string failure(const std::function<void()>& call) {
    try {
        call();
    } catch (const InvalidOperation& error) {
        return error.what();
    }
    return "nothing was thrown";
}

TEST(Container, WhatCannotBeServedIsNamedWithWhoAsked) {
    auto container = Container::root();
    EXPECT_EQ(container->tryResolve<Bar>(), nullptr);
    container->bind<Bar>();
    container->bind<ICellar, Cellar>();
    const std::string missing = failure([&] { container->resolve<Bar>(); });
    EXPECT_NE(missing.find("Prices"), std::string::npos) << missing;
    EXPECT_NE(missing.find("Bar"), std::string::npos) << missing;
    // Null meant that Bar was unbound; now that it is bound, a missing argument throws even here.
    EXPECT_THROW(container->tryResolve<Bar>(), InvalidOperation);
    const std::string unbound = failure([&] { Container::root()->make<Bar>(); });
    EXPECT_NE(unbound.find("Bar"), std::string::npos) << unbound;

    container->bind<Hen>();
    container->bind<Egg>();
    const std::string circle = failure([&] { container->resolve<Hen>(); });
    EXPECT_NE(circle.find("circle"), std::string::npos) << circle;

    container->bind<ICellar, DeepCellar>();
    EXPECT_THROW(container->resolve<ICellar>(), InvalidOperation);
}

TEST(Container, ASecondSingleOfOneClassIsRefused) {
    auto container = Container::root();
    container->bind<Cellar>().single();
    // The inner parentheses keep the comma between the template arguments from splitting the
    // macro's argument.
    EXPECT_THROW((container->bind<ICellar, Cellar>().single()), InvalidOperation);
    EXPECT_NO_THROW((container->child()->bind<ICellar, Cellar>().single()));
}

std::string ended;
struct First {
    First() = default;
    First(const First&) = delete;
    ~First() { ended += '1'; }
};
struct Second {
    explicit Second(First&) {}
    ~Second() { ended += '2'; }
};

TEST(Container, ServicesEndInReverseOrder) {
    ended.clear();
    First outside;
    {
        auto container = Container::root();
        // Second is bound first but needs First, so First is finished before it and ends after it:
        // "21".
        container->bind<Second>().cached();
        container->bind<First>().cached();
        container->resolve<Second>();
        auto child = container->child();
        // The bound instance is not the child's to end, else a further '1' would show below.
        child->bindInstance(outside);
        EXPECT_EQ(&child->resolve<First>(), &outside);
    }
    EXPECT_EQ(ended, "21");
}

struct Till : Component {
    const Prices* prices = nullptr;
    void inject(const Prices& prices) { this->prices = &prices; }
};

struct InjectionTest : TestApp {};

TEST_F(InjectionTest, ComponentsGetWhatTheirInjectAsksFor) {
    registerTypes<Till>();
    boot();
    GameObject& counter = GameObject::create("Counter");
    GameObject& drawer = GameObject::create("Drawer", &counter.transform());
    // An inactive object below the root must be reached as well.
    drawer.setActive(false);
    Till& till = drawer.add<Till>();
    auto container = Container::root();
    container->bind<Prices>().cached();
    container->injectTree(counter);
    EXPECT_EQ(till.prices, &container->resolve<Prices>());
}

}
}
