#pragma once

#include "core/Signal.h"
#include "core/Singleton.h"

#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <vector>

class MorphControl;
class PaneObject;
class PanelControl;

// The functions that documents call by name: mainly the actions of buttons, and functions that run when a
// panel is created, is destroyed or has ended its animation. Descriptions store the index that a Find
// function returns.
class Functors : public Singleton<Functors>
{
public:
    using Action = std::function<void(PanelControl*)>;
    using PanelFunction = std::function<void(PaneObject*)>;
    using MorphFactory = std::function<std::unique_ptr<MorphControl>()>;
    using MorphData = std::function<void()>;

    // Adds the built-in actions, so that they always have the first indices.
    Functors();
    // Connects the signals of buttons and panels. Until then, buttons and panels don't call their functions.
    void RegisterBuiltins();

    // Registers a function under a name. If the name is taken, keeps the old function and logs a message.
    void AddAction(const std::string& name, Action function);
    void AddPanelCreate(const std::string& name, PanelFunction function);
    void AddPanelDestroy(const std::string& name, PanelFunction function);
    void AddPanelAnimComplete(const std::string& name, PanelFunction function);
    void AddMorphClass(const std::string& name, MorphFactory factory);
    void AddMorphData(const std::string& name, MorphData function); // nothing calls it

    // Returns the index of a function. For an unknown name, returns -1 and logs a message that contains
    // `where`, the place of the name in the data. A null name means that a panel has no such function: the
    // FindPanel functions then return -1 without a message.
    int FindAction(const char* name, const char* where = nullptr) const;
    int FindPanelCreate(const char* name, const char* where = nullptr) const;
    int FindPanelDestroy(const char* name, const char* where = nullptr) const;
    int FindPanelAnimComplete(const char* name, const char* where = nullptr) const;

    // Finds a function by the hash of its name, as stored in data caches.
    int FindActionByKey(std::uint32_t key) const;
    int FindPanelCreateByKey(std::uint32_t key) const;
    int FindPanelDestroyByKey(std::uint32_t key) const;
    int FindPanelAnimCompleteByKey(std::uint32_t key) const;
    // Returns the hash for an index. If there is no function at that index, returns the hash of a null name.
    std::uint32_t GetActionKey(int index) const;
    std::uint32_t GetPanelCreateKey(int index) const;
    std::uint32_t GetPanelDestroyKey(int index) const;
    std::uint32_t GetPanelAnimCompleteKey(int index) const;

    // Null for an index without an action.
    const char* GetActionName(int index) const;

    // Creates a simulation that deforms a picture, for example as if it were cloth. For an unknown class,
    // logs a message and returns null.
    std::unique_ptr<MorphControl> CreateMorph(const char* className, const char* dataName);

private:
    template <class Function>
    struct Record {
        std::string name;
        Function function;
        std::uint32_t key;
    };
    template <class Function>
    using Table = std::vector<Record<Function>>;

    void OnButtonPressed(SignalArgument argument);
    void OnPanelCreated(SignalArgument argument);
    void OnPanelDestroyed(SignalArgument argument);
    void OnAnimationComplete(SignalArgument argument);

    SignalSlot m_buttonSlot;
    SignalSlot m_createdSlot;
    SignalSlot m_destroyedSlot;
    SignalSlot m_animationSlot;
    Table<Action> m_actions;
    Table<PanelFunction> m_panelCreate;
    Table<PanelFunction> m_panelDestroy;
    Table<PanelFunction> m_panelAnimComplete;
    Table<MorphFactory> m_morphClasses;
    Table<MorphData> m_morphData;
};
