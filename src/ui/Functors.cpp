#include "ui/Functors.h"

#include "core/App.h"
#include "core/IApplication.h"
#include "input/Mouse.h"
#include "loading/HashName.h"
#include "render/Gfx.h"
#include "scene/Stage.h"
#include "scene/sprites/ClothMC.h"
#include "ui/PaneObject.h"
#include "ui/PanelManager.h"
#include "ui/controls/PanelControlCheckBox.h"

#include <string_view>

namespace {
const char* GetText(const char* name)
{
    return name ? name : "";
}

template <class Record>
int Find(const std::vector<Record>& table, std::string_view name)
{
    for (size_t i = 0; i < table.size(); ++i) {
        if (table[i].name == name)
            return static_cast<int>(i);
    }
    return -1;
}

template <class Record>
int FindByKey(const std::vector<Record>& table, std::uint32_t key)
{
    for (size_t i = 0; i < table.size(); ++i) {
        if (table[i].key == key)
            return static_cast<int>(i);
    }
    return -1;
}

template <class Record>
const Record* At(const std::vector<Record>& table, int index)
{
    return index >= 0 && static_cast<size_t>(index) < table.size() ? &table[static_cast<size_t>(index)]
                                                                   : nullptr;
}

template <class Record>
std::uint32_t GetKey(const std::vector<Record>& table, int index)
{
    const Record* record = At(table, index);
    return record ? record->key : HashName(nullptr);
}

template <class Record, class Function>
void Add(std::vector<Record>& table, const char* kind, const std::string& name, Function function)
{
    if (Find(table, name) >= 0)
        Log("%s exist:%s", kind, name.c_str());
    else
        table.push_back({name, std::move(function), HashName(name.c_str())});
}

template <class Record>
int FindOrLog(const std::vector<Record>& table, const char* kind, const char* name, const char* where)
{
    const int index = Find(table, GetText(name));
    if (index < 0)
        Log("Functor %s:%s not found%s%s", kind, GetText(name), where ? ": " : "", GetText(where));
    return index;
}

// Calls the function at this index. Copies it first, because it may register other functions, which can move
// the table in memory.
template <class Record, class Object>
void Call(const std::vector<Record>& table, int index, Object* object)
{
    if (const Record* record = At(table, index)) {
        const auto function = record->function;
        function(object);
    }
}

void ClosePanel(PanelControl* control)
{
    if (PaneObject* panel = control->GetPane())
        panel->Close();
}

// Runs the action "addpanel" or "newpanel": opens the panel whose name is the action's parameter. If the
// button has this action twice, the second parameter is ignored.
void OpenPanel(PanelControl* control, const char* action,
               PaneObject* (PanelManager::*open)(const std::string&, CustomData*))
{
    const auto* button = dynamic_cast<const BUTTON_DESCRIPTOR*>(control->GetDescription().get());
    if (!button)
        return;
    const int index = Functors::Instance().FindAction(action);
    for (const BUTTON_DESCRIPTOR::Action& entry : button->actions) {
        if (entry.index != index)
            continue;
        control->SetOpenedPanel(true);
        // Check the name here, because the panel manager can't report which control contains the mistake.
        if (PanelManager::Instance().FindDescription(entry.param.c_str()))
            (PanelManager::Instance().*open)(entry.param, nullptr);
        else
            Log("no panel %s for <Action> %s in %s", entry.param.c_str(), action,
                control->GetWhere().c_str());
        return;
    }
}

void SwitchFullScreen(PanelControl* control)
{
    const ref<PanelControlCheckBox> box(dynamic_cast<PanelControlCheckBox*>(control));
    if (!box)
        return;
    Gfx::Instance().SetFullScreen(box->IsChecked());
    // Show the window's actual mode, because changing the mode may have failed.
    if (box)
        box->SetChecked(!Gfx::Instance().IsWindowed());
}

// Updates the check boxes that show the window's mode, because a key can also switch the mode.
void ShowWindowMode(bool fullScreen)
{
    TransformNode* root = Stage::Instance().GetRoot();
    for (const char* name : {"fullscreen", "cb_fullscreen"}) {
        for (PanelControlCheckBox* box : root->FindChildren<PanelControlCheckBox>(name))
            box->SetChecked(fullScreen);
    }
}
} // namespace

Functors::Functors()
{
    AddAction("close", ClosePanel);
    AddAction("addpanel",
              [](PanelControl* control) { OpenPanel(control, "addpanel", &PanelManager::AddPanel); });
    AddAction("newpanel",
              [](PanelControl* control) { OpenPanel(control, "newpanel", &PanelManager::NewPanel); });
    AddAction("pause", [](PanelControl*) { App::SetPause(true); });
    AddAction("resume", [](PanelControl*) { App::SetPause(false); });
    AddAction("forceresume", [](PanelControl*) { App::SetPause(false); });
    AddAction("fadein", [](PanelControl*) { EmitSignal(SIGNAL_FADE_SCREEN, 1); });
    AddAction("fadeout", [](PanelControl*) { EmitSignal(SIGNAL_FADE_SCREEN, 0); });
    AddAction("exit", [](PanelControl*) { IApplication::Current()->Quit(); });
    AddAction("fullscreen", SwitchFullScreen);
    AddAction("tut_close", [](PanelControl* control) {
        PaneObject* panel = control->GetPane();
        if (!panel || !panel->GetCustomData())
            return;
        Mouse::Instance().DropSecondPress();
        panel->GetCustomData()->EndTutorial();
    });
    AddAction("tut_click", [](PanelControl*) { EmitSignal(SIGNAL_TUTORIAL_EVENT, 1); });

    AddMorphClass("cloth", []() -> std::unique_ptr<MorphControl> { return std::make_unique<ClothMC>(); });
    AddMorphClass("tug", []() -> std::unique_ptr<MorphControl> { return std::make_unique<TugMC>(); });
    MorphControl::SetFactory([](const char* className, const char* dataName) {
        return Functors::Instance().CreateMorph(className, dataName);
    });
    MorphControl::SetPointer([](math::vector2& position) {
        position = Mouse::Instance().GetRawPosition();
        return Mouse::Instance().IsDown(0);
    });
}

void Functors::RegisterBuiltins()
{
    m_buttonSlot.Connect(SIGNAL_BUTTON_PRESSED, this, &Functors::OnButtonPressed);
    m_createdSlot.Connect(SIGNAL_PANEL_CREATED, this, &Functors::OnPanelCreated);
    m_destroyedSlot.Connect(SIGNAL_PANEL_DESTROYED, this, &Functors::OnPanelDestroyed);
    m_animationSlot.Connect(SIGNAL_ANIMATION_COMPLETE, this, &Functors::OnAnimationComplete);
    Gfx::SetWindowModeCallback(ShowWindowMode);
}

void Functors::AddAction(const std::string& name, Action function)
{
    Add(m_actions, "Functor action", name, std::move(function));
}

void Functors::AddPanelCreate(const std::string& name, PanelFunction function)
{
    Add(m_panelCreate, "Functor panel_create", name, std::move(function));
}

void Functors::AddPanelDestroy(const std::string& name, PanelFunction function)
{
    Add(m_panelDestroy, "Functor panel_destroy", name, std::move(function));
}

void Functors::AddPanelAnimComplete(const std::string& name, PanelFunction function)
{
    Add(m_panelAnimComplete, "Functor panel_animcomplete", name, std::move(function));
}

void Functors::AddMorphClass(const std::string& name, MorphFactory factory)
{
    Add(m_morphClasses, "Morph class", name, std::move(factory));
}

void Functors::AddMorphData(const std::string& name, MorphData function)
{
    Add(m_morphData, "Morph data", name, std::move(function));
}

int Functors::FindAction(const char* name, const char* where) const
{
    return FindOrLog(m_actions, "action", name, where);
}

int Functors::FindPanelCreate(const char* name, const char* where) const
{
    return name ? FindOrLog(m_panelCreate, "panel_create", name, where) : -1;
}

int Functors::FindPanelDestroy(const char* name, const char* where) const
{
    return name ? FindOrLog(m_panelDestroy, "panel_destroy", name, where) : -1;
}

int Functors::FindPanelAnimComplete(const char* name, const char* where) const
{
    return name ? FindOrLog(m_panelAnimComplete, "panel_animcomplete", name, where) : -1;
}

int Functors::FindActionByKey(std::uint32_t key) const
{
    return FindByKey(m_actions, key);
}

int Functors::FindPanelCreateByKey(std::uint32_t key) const
{
    return FindByKey(m_panelCreate, key);
}

int Functors::FindPanelDestroyByKey(std::uint32_t key) const
{
    return FindByKey(m_panelDestroy, key);
}

int Functors::FindPanelAnimCompleteByKey(std::uint32_t key) const
{
    return FindByKey(m_panelAnimComplete, key);
}

std::uint32_t Functors::GetActionKey(int index) const
{
    return GetKey(m_actions, index);
}

std::uint32_t Functors::GetPanelCreateKey(int index) const
{
    return GetKey(m_panelCreate, index);
}

std::uint32_t Functors::GetPanelDestroyKey(int index) const
{
    return GetKey(m_panelDestroy, index);
}

std::uint32_t Functors::GetPanelAnimCompleteKey(int index) const
{
    return GetKey(m_panelAnimComplete, index);
}

const char* Functors::GetActionName(int index) const
{
    const auto* action = At(m_actions, index);
    return action ? action->name.c_str() : nullptr;
}

std::unique_ptr<MorphControl> Functors::CreateMorph(const char* className, const char*)
{
    const int index = className ? Find(m_morphClasses, className) : -1;
    std::unique_ptr<MorphControl> morph =
        index >= 0 ? m_morphClasses[static_cast<size_t>(index)].function() : nullptr;
    if (!morph)
        Log("Can't create morph_class:%s", GetText(className));
    return morph;
}

void Functors::OnButtonPressed(SignalArgument argument)
{
    auto* control = argument.As<PanelControl>();
    if (!control)
        return;
    const ref<PanelControl> alive(control);
    // Hold the panel: an action such as "newpanel" may close it at once, but the button's other actions must
    // still run.
    PaneObject* panel = control->GetPane();
    const ref<PaneObject> panelAlive(panel);
    if (panel) {
        panel->AddRef();
        panel->FindPanelBaseComponent()->DispatchButtonPressed(control);
    }
    auto* button = dynamic_cast<PanelControlButton*>(alive.Get());
    const std::shared_ptr<const CONTROL_DESCRIPTOR> description = button ? button->GetDescription() : nullptr;
    if (const auto* record = dynamic_cast<const BUTTON_DESCRIPTOR*>(description.get())) {
        for (const BUTTON_DESCRIPTOR::Action& action : record->actions) {
            if (!alive)
                break;
            button->SetActionParam(action.param);
            Call(m_actions, action.index, control);
        }
    }
    if (panelAlive)
        panel->Release();
}

void Functors::OnPanelCreated(SignalArgument argument)
{
    const ref<PaneObject> panel(argument.As<PaneObject>());
    if (panel)
        panel->Attach();
    if (panel)
        panel->FindPanelBaseComponent()->DispatchPanelCreated(panel.Get());
    if (panel && panel->GetDescription())
        Call(m_panelCreate, panel->GetDescription()->createFunc, panel.Get());
    if (panel)
        EmitSignal(SIGNAL_PANEL_SET_UP, panel.Get());
}

void Functors::OnPanelDestroyed(SignalArgument argument)
{
    const ref<PaneObject> panel(argument.As<PaneObject>());
    if (panel)
        panel->FindPanelBaseComponent()->DispatchPanelDestroyed(panel.Get());
    if (panel && panel->GetDescription())
        Call(m_panelDestroy, panel->GetDescription()->destroyFunc, panel.Get());
}

void Functors::OnAnimationComplete(SignalArgument argument)
{
    const ref<PaneObject> panel(argument.As<PaneObject>());
    if (panel)
        panel->FindPanelBaseComponent()->DispatchAnimationComplete(panel.Get());
    if (panel && panel->GetDescription())
        Call(m_panelAnimComplete, panel->GetDescription()->animFunc, panel.Get());
}
