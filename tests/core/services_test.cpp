/*
 * Checks the services that the rest of the program builds on: singletons, weak references,
 * signals, callbacks and thread locks. Most tests are about lifetime, that is, what happens when
 * an object is destroyed while something still refers to it or is just calling it. Destructors and
 * handlers write to shared strings and vectors, and the tests compare those records with the
 * expected order. The records are global, so they are cleared before a test uses them.
 */
#include "core/Callback.h"
#include "core/Signal.h"
#include "core/Singleton.h"
#include "core/mtCriticalSection.h"
#include "core/mtEvent.h"
#include "core/ref.h"
#include "support/TempFolder.h"

#include <gmock/gmock.h>

#include <atomic>
#include <functional>
#include <memory>
#include <thread>

using testing::ElementsAre;
using testing::IsEmpty;

namespace {
// --- Singletons ---

std::string ended;
const ResetAfterServices reset([] { ended += '.'; });

// The letter makes each service a type of its own, and so a singleton of its own.
template <char NAME>
class Service : public Singleton<Service<NAME>>
{
public:
    ~Service()
    {
        // The instance already counts as gone while its destructor runs.
        EXPECT_FALSE(Service::IsAlive());
        ended += NAME;
        if (NAME == 'B')
            Service<'D'>::Instance();
    }
};

TEST(Singleton, ServicesEndInReverseOrder)
{
    ended.clear();
    EXPECT_FALSE(Service<'A'>::IsAlive());
    Service<'A'>::Instance();
    Service<'B'>::Instance();
    Service<'C'>::Instance();
    EXPECT_EQ(&Service<'A'>::Instance(), &Service<'A'>::Instance());
    EXPECT_TRUE(Service<'A'>::IsAlive());
    // A service destroyed early must not be destroyed again by DestroyAll, so C appears only once
    // in the final record.
    Service<'C'>::Destroy();
    EXPECT_EQ(ended, "C");
    SingletonRegistry::DestroyAll();
    // B's destructor creates D, which must be destroyed too. The function of ResetAfterServices runs last,
    // and adds the dot.
    EXPECT_EQ(ended, "CBDA.");
}

// --- Weak references ---

struct Target : ref_object {
    int number = 0;
};

TEST(Ref, AllReferencesToADestroyedTargetAreEmpty)
{
    auto target = std::make_unique<Target>();
    ref<Target> a(target.get());
    ref<Target> b = a;
    // This reference is on the heap so that it can end before the others. Its end must not disturb
    // the references that still point to the same target.
    auto c = std::make_unique<ref<Target>>(b);
    const ref<Target> empty = ref<Target>();
    c.reset();
    a = *&a;
    EXPECT_EQ(a.Get(), target.get());

    target.reset();
    EXPECT_FALSE(a.IsValid());
    EXPECT_EQ(b.Get(), nullptr);
    EXPECT_FALSE(empty);

    auto next = std::make_unique<Target>();
    // A reference whose target was destroyed can be given a new one, either from a pointer or, as
    // below, emptied with null.
    a = next.get();
    EXPECT_TRUE(a);
    a = nullptr;
    EXPECT_FALSE(a);
    b = next.get();
    next.reset();
    EXPECT_FALSE(b);
}

TEST(Ref, ACopiedTargetHasNoReferences)
{
    auto original = std::make_unique<Target>();
    const ref<Target> toOriginal(original.get());
    // The references belong to one object and are not copied with its contents. Neither this copy
    // nor the assignment below may attach toOriginal to the copy, or detach it from the original.
    auto copy = std::make_unique<Target>(*original);
    const ref<Target> toCopy(copy.get());
    *copy = *original;
    copy.reset();
    EXPECT_TRUE(toOriginal);
    EXPECT_FALSE(toCopy);
}

TEST(Ref, UsingAnEmptyReferenceIsLogged)
{
    const TempFolder folder;
    OpenLog(folder.Path("a.log"));
    EXPECT_EQ(ref<Target>().GetChecked(), nullptr);
    OpenLog("");
    EXPECT_THAT(folder.Read("a.log"), testing::EndsWith("# Null ptr from ref\n"));
}

// --- Signals ---

std::vector<std::string> calls;

// Records its calls and can run one action from within its handler. The slot is a member, so the
// connection ends together with the listener.
struct Listener : ref_object {
    explicit Listener(std::string listenerName, int channel = SIGNAL_PAUSE) : name(std::move(listenerName))
    {
        slot.Connect(channel, this, &Listener::OnSignal);
    }
    void OnSignal(SignalArgument argument)
    {
        calls.push_back(name + std::to_string(argument.AsInt()));
        // This is read before the action runs, because the action may destroy the target.
        object = argument.As<Target>();
        // The exchange empties the member first, so a nested emit does not run the action again.
        // It also moves the function into a temporary, which survives if the action destroys this
        // listener. Nothing may use a member after this call.
        if (action)
            std::exchange(action, nullptr)();
    }
    std::string name;
    SignalSlot slot;
    std::function<void()> action;
    Target* object = nullptr;
};

class SignalTest : public testing::Test
{
protected:
    SignalTest() { calls.clear(); }
    void EmitPause() { EmitSignal(SIGNAL_PAUSE, 1); }

    // The members are created in this order, so c has the newest connection and is called first.
    std::unique_ptr<Listener> a = std::make_unique<Listener>("a");
    std::unique_ptr<Listener> b = std::make_unique<Listener>("b");
    std::unique_ptr<Listener> c = std::make_unique<Listener>("c");
};

TEST_F(SignalTest, TheNewestConnectionIsCalledFirst)
{
    EmitPause();
    EXPECT_THAT(calls, ElementsAre("c1", "b1", "a1"));
    EXPECT_EQ(SignalManager::Instance().GetSignal(SIGNAL_COUNT), nullptr);
    EXPECT_EQ(SignalManager::Instance().GetSignal(~0u), nullptr);
    EXPECT_NE(SignalManager::Instance().GetSignal(SIGNAL_LOGO_STEP), nullptr);
}

TEST_F(SignalTest, ASlotIsConnectedToOnlyOneChannel)
{
    b->slot.Connect(SIGNAL_ACTIVATION, b.get(), &Listener::OnSignal);
    // A copy of a listener does not take over its connection. Otherwise "a1" would appear twice.
    const Listener copy = *a;
    EXPECT_FALSE(copy.slot.IsConnected());
    EmitPause();
    EmitSignal(SIGNAL_ACTIVATION, 2);
    EXPECT_THAT(calls, ElementsAre("c1", "a1", "b2"));
}

TEST_F(SignalTest, AHandlerMayDestroyTheNextListenerAndItself)
{
    // When c runs, b is the next in line. The emit has to step over both and still reach a.
    c->action = [&] {
        b.reset();
        c.reset();
    };
    EmitPause();
    EXPECT_THAT(calls, ElementsAre("c1", "a1"));
}

TEST_F(SignalTest, AHandlerMayMoveItsOwnSlot)
{
    b->action = [&] { b->slot.Connect(SIGNAL_ACTIVATION, b.get(), &Listener::OnSignal); };
    EmitPause();
    EmitPause();
    EXPECT_THAT(calls, ElementsAre("c1", "b1", "a1", "c1", "a1"));
}

TEST_F(SignalTest, NestedEmitsAndNewConnections)
{
    std::unique_ptr<Listener> late;
    // The outer emit calls c and b. Then b connects d and emits again: d, c and b are called, and
    // c destroys a. The action of b is already used up, so the nesting stops there. Back in the
    // outer emit, a is gone, and d is not called because it was connected after that emit began.
    b->action = [&] {
        late = std::make_unique<Listener>("d");
        // The nested emit destroys the listener that the outer emit would call next.
        c->action = [&] { a.reset(); };
        EmitPause();
    };
    EmitPause();
    EXPECT_THAT(calls, ElementsAre("c1", "b1", "d1", "c1", "b1"));
}

TEST_F(SignalTest, ADestroyedArgumentIsNullForTheRemainingListeners)
{
    auto target = std::make_unique<Target>();
    // Once the target is destroyed, this pointer serves only for comparisons and must not be
    // dereferenced.
    Target* const address = target.get();
    b->action = [&] { target.reset(); };
    EmitSignal(SIGNAL_PAUSE, address);
    EXPECT_EQ(c->object, address);
    EXPECT_EQ(b->object, address);
    EXPECT_EQ(a->object, nullptr);
}

TEST_F(SignalTest, GrowingDropsAllConnections)
{
    // Grow may be called even while a channel emits.
    c->action = [] { SignalManager::Instance().Grow(2); };
    EmitPause();
    EmitPause();
    // The first emit stops after c, because b and a have lost their connections, and the second
    // finds no listener at all.
    EXPECT_THAT(calls, ElementsAre("c1"));
    EXPECT_NE(SignalManager::Instance().GetSignal(SIGNAL_COUNT + 1), nullptr);
}

// --- Callbacks ---

struct Waiter : ref_object {
    explicit Waiter(int& called) : count(called) {}
    void OnDone(TransformNode*) { ++count; }
    int& count;
};

TEST(Callback, EachEntryIsCalledOnce)
{
    Callback callback;
    EXPECT_FALSE(callback.Invoke());

    int called = 0;
    Waiter alive(called);
    auto dead = std::make_unique<Waiter>(called);
    callback.Add(&alive, &Waiter::OnDone);
    callback.Add(dead.get(), &Waiter::OnDone);
    // An entry added during Invoke waits for the next Invoke. The first one therefore counts only
    // the living waiter, giving 1, and the second runs just the added entry, giving 2.
    callback.AddFunction([&](TransformNode*) { callback.Add(&alive, &Waiter::OnDone); });
    callback.AddFunction(nullptr);
    dead.reset();
    EXPECT_TRUE(callback.Invoke());
    EXPECT_EQ(called, 1);
    EXPECT_TRUE(callback.Invoke());
    EXPECT_EQ(called, 2);
}

// --- Threads ---

TEST(mtEvent, EachSetReleasesOneWaitingThread)
{
    auto event = std::make_unique<mtEvent>();
    std::atomic<int> started = 0;
    std::atomic<int> released = 0;
    std::vector<std::thread> threads;
    for (int i = 0; i < 3; ++i) {
        // The plain pointer is copied here because the main thread later resets the unique_ptr,
        // which the threads must not read at the same time.
        threads.emplace_back([&, waiting = event.get()] {
            ++started;
            waiting->Wait();
            ++released;
        });
    }
    // This may happen before any thread waits, so the event has to stay set until one of them
    // takes it.
    event->Set(true);
    while (started < 3 || released == 0)
        std::this_thread::yield();
    std::this_thread::sleep_for(std::chrono::milliseconds(200)); // until the other threads wait
    EXPECT_EQ(released, 1);
    // Destroying the event releases the other threads.
    event.reset();
    for (std::thread& thread : threads)
        thread.join();
    EXPECT_EQ(released, 3);

    // With false, the event stays set after a wait. Otherwise the second Wait below would block
    // forever.
    mtEvent lasting(false);
    lasting.Set(true);
    lasting.Wait();
    lasting.Wait();
}

TEST(mtCriticalSection, ItsThreadMayTakeItTwice)
{
    const auto lock = mtCriticalSection::Create();
    int count = 0;
    const auto countUp = [&] {
        for (int i = 0; i < 10000; ++i) {
            const std::lock_guard outer(*lock);
            // The same thread already holds the lock, so a lock that is not recursive would block
            // here.
            const std::lock_guard inner(*lock);
            ++count;
        }
    };
    std::thread other(countUp);
    countUp();
    other.join();
    EXPECT_EQ(count, 20000);
}
} // namespace
