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

// The functions that data calls by name: what buttons do, and what happens when a panel is created, destroyed
// or has ended its animation. Descriptions keep the index that the Find operations give.
class Functors : public Singleton<Functors>
{
public:
    using Action = std::function<void(PanelControl*)>;
    using PanelFunction = std::function<void(PaneObject*)>;
    using MorphFactory = std::function<std::unique_ptr<MorphControl>()>;
    using MorphData = std::function<void()>;

    // The built-in actions hold the first indices, whoever registers first.
    Functors();
    // From here on pressed buttons and panels reach their functions.
    void RegisterBuiltins();

    // The first registration of a name wins.
    void AddAction(const std::string& name, Action function);
    void AddPanelCreate(const std::string& name, PanelFunction function);
    void AddPanelDestroy(const std::string& name, PanelFunction function);
    void AddPanelAnimComplete(const std::string& name, PanelFunction function);
    void AddMorphClass(const std::string& name, MorphFactory factory);
    void AddMorphData(const std::string& name, MorphData function); // nothing calls it

    // -1, with a line in the log, for an unknown name; a panel without a function has no name: -1 in silence.
    // The line also tells where the name was read.
    int FindAction(const char* name, const char* where = nullptr) const;
    int FindPanelCreate(const char* name, const char* where = nullptr) const;
    int FindPanelDestroy(const char* name, const char* where = nullptr) const;
    int FindPanelAnimComplete(const char* name, const char* where = nullptr) const;

    // By the hash of the name, as data caches hold it.
    int FindActionByKey(std::uint32_t key) const;
    int FindPanelCreateByKey(std::uint32_t key) const;
    int FindPanelDestroyByKey(std::uint32_t key) const;
    int FindPanelAnimCompleteByKey(std::uint32_t key) const;
    // The way back; the hash of no name for an index without a function.
    std::uint32_t GetActionKey(int index) const;
    std::uint32_t GetPanelCreateKey(int index) const;
    std::uint32_t GetPanelDestroyKey(int index) const;
    std::uint32_t GetPanelAnimCompleteKey(int index) const;

    // Null for an index without an action.
    const char* GetActionName(int index) const;

    // A simulation that bends a picture; null, with a line in the log, for an unknown class.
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
