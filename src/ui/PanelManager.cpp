/*
 * Builds panels from their descriptions, tracks them until they are destroyed, and runs their
 * frame. AddPanel, CreatePanel and NewPanel all end in BuildPanel, which makes the node, its
 * components and, through ApplyDescription, its controls. Only then do the callers add the panel
 * to m_open and choose its transition and music. Signals sent on the way can close or destroy
 * panels, so the code keeps weak references, tests them again after each step, and often loops
 * over a copy of m_open. Closing works in stages: a panel moves from m_shown to m_closing, its
 * entries are emptied when it goes, and Update erases the empty entries.
 */
#include "ui/PanelManager.h"

#include "anim/AnimationManager.h"
#include "audio/MusicManager.h"
#include "audio/MusicThemePlayer.h"
#include "core/App.h"
#include "core/Signal.h"
#include "input/Mouse.h"
#include "render/Gfx.h"
#include "scene/particles/ParticleEmitter.h"
#include "scene/particles/ParticleManager.h"
#include "text/LocalizedText.h"
#include "ui/LogoObject.h"
#include "ui/PanelComponentCreator.h"
#include "ui/controls/PanelControlCheckBox.h"
#include "ui/controls/PanelControlEditBox.h"
#include "ui/controls/PanelControlProgress.h"
#include "ui/controls/PanelControlSliderHor.h"

#include <algorithm>

namespace {
// Returns null for particles, which CreateControls handles itself, and for unknown types. The
// caller then skips the description together with the controls inside it.
TransformNode* CreateControl(const std::shared_ptr<const CONTROL_DESCRIPTOR>& description,
                             TransformNode* parent)
{
    switch (description->type) {
    case CONTROL_PLAIN:
        return PanelControl::Create(parent, description);
    case CONTROL_BUTTON:
        return PanelControlButton::Create(parent, description);
    case CONTROL_CHECKBOX:
        return PanelControlCheckBox::Create(parent, description);
    case CONTROL_EDITBOX:
        return PanelControlEditBox::Create(parent, description);
    case CONTROL_PROGRESS:
        return PanelControlProgress::Create(parent, description);
    case CONTROL_SLIDER:
        return PanelControlSliderHor::Create(parent, description);
    default:
        return nullptr;
    }
}

TransformNode* CreateEmitter(const PANEL_DESCRIPTOR& panel, const CONTROL_DESCRIPTOR& description,
                             TransformNode* parent)
{
    const math::vector2 position = description.position;
    TransformNode* emitter =
        ParticleManager::Instance().CreateEmitter(parent, description.model, position.x, position.y);
    if (!emitter) {
        Log("no particles %s for <PanelControl> %s of %s", description.model.c_str(),
            description.name.c_str(), panel.GetWhere().c_str());
        return nullptr;
    }
    emitter->SetName(description.name);
    // An absolute position is in world coordinates, so it must replace the placement below the
    // parent.
    if (description.absolute)
        emitter->SetWorldPosition(position);
    if (description.hidden)
        emitter->SetVisible(false);
    return emitter;
}

void PlayTheme(const PANEL_DESCRIPTOR& panel)
{
    MusicThemePlayer& themes = MusicThemePlayer::Instance();
    // A missing theme is only logged. PlayTheme is called in either case.
    if (!themes.HasTheme(panel.music))
        LogOnce(panel.music, "no music %s for %s", panel.music.c_str(), panel.GetWhere().c_str());
    themes.PlayTheme(panel.music);
}

// True if a panel was closed or released while it was being built. After a release, only the reference that
// ApplyDescription has added is left.
bool WasClosedOrReleased(const PaneObject& panel)
{
    // The test for 1 is meaningful only between AddRef and Release in ApplyDescription. Elsewhere,
    // a count of 1 can belong to a live panel with a single owner.
    return panel.IsClosing() || panel.GetReferenceCount() == 1;
}

// True if a press starts or ends in this frame. Otherwise, a panel that closes now isn't closed by a click,
// but for example by a key or a timer.
bool IsPressOrRelease()
{
    // The mouse may not exist, so ask for the instance only after IsAlive. EndModalState relies on
    // this test before it uses the mouse.
    return Mouse::IsAlive() && (Mouse::Instance().WentUp(0) || Mouse::Instance().IsPress(0));
}

void StartAnimation(const PANEL_DESCRIPTOR& panel, const CONTROL_DESCRIPTOR& description, TransformNode& node)
{
    if (description.animation.empty())
        return;
    AnimationManager& animations = AnimationManager::Instance();
    const int index = animations.FindAnimation(description.animation.c_str());
    if (index < 0) {
        Log("no animation %s for <PanelControl> %s of %s", description.animation.c_str(),
            description.name.c_str(), panel.GetWhere().c_str());
        return;
    }
    Animation* animation = animations.GetAnimation(index);
    // A positive animTime stretches or shortens the animation to that duration. Otherwise, it runs
    // for its own length.
    node.StartAnimation(animation,
                        description.animTime > 0 ? description.animTime : animation->GetDuration());
    // An offset takes precedence, and the delay is then ignored. A delay works through a negative
    // start time: with 0.5, the animation starts at -0.5 and reaches its beginning when that time
    // has passed.
    if (description.animOffset != 0)
        node.SetProgress(description.animOffset);
    else if (description.animDelay != 0)
        node.SetTime(-description.animDelay);
}
} // namespace

PanelManager::PanelManager()
{
    // The function can be called when the manager no longer exists, hence the test. The pointer
    // leads into m_texts and stays valid as long as the entry does. Null means that there is no
    // text for the key.
    SetLocalizedTexts([](const std::string& key) -> const std::u16string* {
        if (!IsAlive())
            return nullptr;
        const auto& texts = Instance().m_texts;
        const auto found = texts.find(key);
        return found != texts.end() ? &found->second : nullptr;
    });
}

PanelManager::~PanelManager()
{
    // Release the panels now, while the lists and the music stack still exist, instead of starting
    // fade-outs that would outlast the manager.
    CloseAllPanels(false);
    SetLocalizedTexts(nullptr);
}

// --- Opening and finding panels ---

PaneObject* PanelManager::AddPanel(const std::string& name, CustomData* level)
{
    // A closing panel doesn't count, so a new one can open while its namesake fades out. If an
    // open panel is returned, it keeps its own data, and `level` is ignored.
    for (const ref<PaneObject>& panel : m_open) {
        if (panel && !panel->IsClosing() && panel->GetName() == name)
            return panel.Get();
    }
    return CreatePanel(name, level);
}

PaneObject* PanelManager::CreatePanel(const std::string& name, CustomData* level)
{
    DebugOutput(("Add panel:" + name + "\n").c_str());
    std::shared_ptr<const PANEL_DESCRIPTOR> description = FindDescription(name.c_str());
    if (!description) {
        Log("No such panel:%s", name.c_str());
        return nullptr;
    }
    const ref<PaneObject> panel(BuildPanel(name, description, level));
    if (!panel)
        return nullptr;
    // Do this before the new panel joins m_open. Otherwise, it would be among the others and block
    // itself.
    if (description->modal) {
        const PanelList others = m_open;
        for (const ref<PaneObject>& other : others) {
            if (other)
                other->AddModal(panel.Get());
        }
    }
    // Check the panel after each step, because listeners may have destroyed it.
    m_open.push_back(panel);
    if (panel)
        OpenTransition(*panel.Get(), false);
    if (panel)
        PlayMusic(*panel.Get());
    ResetControls(nullptr);
    if (panel)
        EmitSignal(SIGNAL_PANEL_CREATED, panel.Get());
    // Null if a listener has destroyed the panel, because the weak reference is then empty.
    return panel.Get();
}

PaneObject* PanelManager::NewPanel(const std::string& name, CustomData* level)
{
    DebugOutput(("New panel:" + name + "\n").c_str());
    const PanelList before = m_open;
    // Destroy namesakes that are still fading out, so that they don't overlap with the new panel.
    // Their entries in `before` become empty, and the loop below skips them.
    for (const ref<PaneObject>& panel : before) {
        if (panel && panel->IsClosing() && WildcardMask(name.c_str()).Match(panel->GetName().c_str()))
            panel->Release();
    }
    std::shared_ptr<const PANEL_DESCRIPTOR> description = FindDescription(name.c_str());
    if (!description) {
        Log("No such panel:%s", name.c_str());
        return nullptr;
    }
    const ref<PaneObject> panel(BuildPanel(name, description, level));
    if (!panel)
        return nullptr;
    // Close the others only after the new panel has been built, so that a failed build leaves them
    // open. The list was copied before the build, so it doesn't contain the new panel. Close
    // doesn't animate here, which leaves the fade-outs to OpenTransition.
    for (const ref<PaneObject>& other : before) {
        if (other)
            other->Close(true, false);
    }
    m_open.push_back(panel);
    if (panel)
        OpenTransition(*panel.Get(), true);
    // Unlike PlayMusic, this doesn't restart a theme that is already playing, and it saves no
    // earlier music, even for a modal panel. It reads the description, not the panel, which may be
    // gone by now.
    if (!description->music.empty() && description->music != MusicManager::Instance().GetCurrentName())
        PlayTheme(*description);
    if (panel)
        EmitSignal(SIGNAL_PANEL_CREATED, panel.Get());
    return panel.Get();
}

PaneObject* PanelManager::BuildPanel(const std::string& name,
                                     std::shared_ptr<const PANEL_DESCRIPTOR> description, CustomData* level)
{
    // Take the capture away from whichever control has it, so that an old control doesn't hold on
    // to the input while the new panel opens.
    PanelControl::SetCaptured(nullptr);
    PaneObject* panel = PaneObject::Create(nullptr);
    panel->SetName(name);
    // Custom data and components come before the controls, so that they are in place when the
    // controls send signals during their creation.
    if (level)
        panel->SetCustomData(level);
    PanelComponentCreator::Instance().CreateComponents(name, *panel);
    if (!ApplyDescription(panel, std::move(description)))
        return nullptr;
    // The panel is entered only in m_shown here. The callers add it to m_open after they have
    // dealt with the other panels.
    m_shown.push_back(panel);
    return panel;
}

void PanelManager::PlayMusic(PaneObject& panel)
{
    const PANEL_DESCRIPTOR& description = *panel.GetDescription();
    if (description.music.empty())
        return;
    // Only a modal panel saves the current music. If A is playing and a modal panel with music B
    // opens, A goes on the stack, and EndModalState plays it again. An empty name is saved too,
    // and stands for silence.
    if (description.modal) {
        m_musicBefore.push_back(MusicManager::Instance().GetCurrentName());
        panel.m_pushedMusic = true;
    }
    PlayTheme(description);
}

LogoObject* PanelManager::AddLogo(const std::string& source, float total, float hold, int rotation,
                                  float scale, bool skippable, math::vector2 position)
{
    // Both times must be negative: with -1 and -1, `source` names a panel, but with -1 and 2 it is
    // still a picture. A panel goes through NewPanel, which closes the others, while a picture
    // leaves them open.
    const bool isPanel = total < 0 && hold < 0;
    PaneObject* panel = isPanel ? NewPanel(source) : nullptr;
    if (isPanel && !panel)
        return nullptr;
    auto* logo = new LogoObject;
    logo->AttachTo(nullptr);
    if (isPanel) {
        logo->SetupPanel(panel);
        // The arguments are negative in this case, so a panel gets fixed times.
        logo->SetTimes(5.0f, 3.0f);
    } else if (logo->SetupPicture(source, rotation, scale)) {
        logo->SetTimes(total, hold);
    } else {
        logo->Release();
        return nullptr;
    }
    logo->SetSkippable(skippable);
    logo->SetPosition(position);
    // A logo is updated and found like other panels, but it isn't entered in m_shown.
    m_open.push_back(logo);
    return logo;
}

PaneObject* PanelManager::FindPanel(const char* pattern) const
{
    const WildcardMask mask(pattern);
    for (const ref<PaneObject>& panel : m_open) {
        if (panel && !panel->IsClosing() && mask.Match(panel->GetName().c_str()))
            return panel.Get();
    }
    return nullptr;
}

std::vector<PaneObject*> PanelManager::FindPanels(const char* pattern) const
{
    const WildcardMask mask(pattern);
    std::vector<PaneObject*> found;
    for (const ref<PaneObject>& panel : m_open) {
        if (panel && mask.Match(panel->GetName().c_str()))
            found.push_back(panel.Get());
    }
    return found;
}

std::vector<ref<PaneObject>> PanelManager::FindPanelRefs(const char* pattern) const
{
    const std::vector<PaneObject*> found = FindPanels(pattern);
    return {found.begin(), found.end()};
}

void PanelManager::CloseAllPanels(bool animate)
{
    // Loop over a copy, because closing a panel can open or destroy others. An entry whose panel
    // has been destroyed is empty and is skipped.
    const PanelList panels = m_open;
    for (const ref<PaneObject>& panel : panels) {
        if (panel && animate)
            panel->Close();
        else if (panel)
            panel->Release();
    }
}

void PanelManager::ResetControls(PaneObject* panel)
{
    if (panel) {
        panel->ResetControlStates();
        return;
    }
    const PanelList panels = m_open;
    for (const ref<PaneObject>& open : panels) {
        if (open && !open->IsClosing())
            open->ResetControlStates();
    }
}

void PanelManager::SetAllEnabled(bool enabled)
{
    // This reaches only the panels that exist now, including those that are closing. A panel that
    // is opened later starts enabled.
    for (const ref<PaneObject>& panel : m_open) {
        if (panel)
            panel->SetEnabled(enabled);
    }
}

// --- Building a panel ---

bool PanelManager::ApplyDescription(PaneObject* panel, std::shared_ptr<const PANEL_DESCRIPTOR> description)
{
    panel->SetName(description->name);
    // CreateControls reads the description from the panel, so set it before the controls are
    // created.
    panel->SetDescription(description);
    panel->SetPosition(description->position);
    panel->m_exposure = description->exposure;
    panel->SetLayer(description->layer, true);
    // The description is shared by all panels made from it, so each panel gets its own copy of the
    // attributes.
    if (description->attributes)
        panel->SetAttributes(CopyAttributes(description->attributes));

    // Each control adds its bounds to this area in Setup. Start empty, or the controls of the
    // previous panel would count towards the drag area of this one.
    m_controlBounds.SetEmpty();
    // Hold the panel: controls send signals while they are created, and a listener may release the panel.
    panel->AddRef();
    CreateControls(std::shared_ptr<const CONTROL_DESCRIPTOR>(description, description->controls.get()), panel,
                   *panel);
    // Ask before the release: if the reference held here is the last one, Release destroys the
    // panel.
    const bool wasClosed = WasClosedOrReleased(*panel);
    panel->Release();
    if (wasClosed)
        return false;
    panel->m_dragArea = m_controlBounds;

    // Pause only once the build has succeeded, so that a panel closed during its creation doesn't
    // raise the pause count. The flag records that this panel has a share in the count.
    if (panel->GetAttributeInt("SetPause") > 0) {
        panel->m_pausedApplication = true;
        App::SetPause(true);
        Log("%s Create", panel->GetName().c_str());
    }
    return true;
}

void PanelManager::CreateControls(const std::shared_ptr<const CONTROL_DESCRIPTOR>& first,
                                  TransformNode* parent, const PaneObject& pane)
{
    const PANEL_DESCRIPTOR& panel = *pane.GetDescription();
    // The list is in reverse order. Each new node becomes the first child, so the nodes end up in the order
    // of the document.
    for (const CONTROL_DESCRIPTOR* head = first.get(); head && !WasClosedOrReleased(pane);
         head = head->nextSibling.get()) {
        // Null means that there is nothing to create for the current language. The controls inside
        // are then left out too.
        const CONTROL_DESCRIPTOR* variant = head->GetLocalized();
        if (!variant)
            continue;
        // This pointer shares ownership of the whole list, because the list contains the description.
        const std::shared_ptr<const CONTROL_DESCRIPTOR> description(first, variant);
        TransformNode* node = nullptr;
        if (variant->type == CONTROL_PARTICLE) {
            node = CreateEmitter(panel, *variant, parent);
        } else if ((node = CreateControl(description, parent))) {
            auto* control = static_cast<PanelControl*>(node);
            control->SetFadeable(panel.fadeable);
            control->Setup();
            // Make the control fadeable again: Setup may have replaced the value by that of the control's
            // model.
            if (panel.fadeable)
                control->SetFadeable(true);
        }
        if (!node)
            continue;
        CreateControls(std::shared_ptr<const CONTROL_DESCRIPTOR>(first, variant->GetFirstChild(*head)), node,
                       pane);
        // Creating the children may have closed or released the panel, and the node may be gone
        // with it. Test before touching the node. The loops at all levels then end by the same
        // test.
        if (!WasClosedOrReleased(pane))
            StartAnimation(panel, *variant, *node);
    }
}

PanelControl* PanelManager::CloneControl(PanelControl* control, bool recursive)
{
    // The cast gives null if the clone isn't a PanelControl.
    auto* copy = dynamic_cast<PanelControl*>(control->Clone());
    if (!copy || !recursive)
        return copy;
    // Copy from last to first, because each copy becomes the first child.
    std::vector<PanelControl*> children = control->FindChildren<PanelControl>("*", false);
    // For the children A and B, B is attached first and A then goes in front of it, so the copy
    // has A, B again. Children that aren't a PanelControl are not copied.
    for (auto child = children.rbegin(); child != children.rend(); ++child) {
        if (PanelControl* childCopy = CloneControl(*child, true))
            childCopy->AttachTo(copy);
    }
    return copy;
}

// --- Closing a panel ---

void PanelManager::EndModalState(PaneObject& panel)
{
    // The list of open panels also holds logos, which don't pass through ApplyDescription, so the
    // description can be null.
    if (!panel.GetDescription() || !panel.GetDescription()->modal)
        return;
    if (panel.m_pushedMusic && !m_musicBefore.empty()) {
        // Clear the flag, so that a second call for this panel doesn't take an entry that belongs
        // to another one.
        panel.m_pushedMusic = false;
        const std::string music = std::move(m_musicBefore.back());
        m_musicBefore.pop_back();
        if (music.empty())
            MusicManager::Instance().StopAll();
        else
            MusicThemePlayer::Instance().PlayTheme(music);
    }
    // Becomes true if at least one panel has lost its last blocker. If A and B both block a panel
    // and B closes, A still blocks it, and the value stays false.
    bool uncovers = false;
    for (const ref<PaneObject>& other : m_open) {
        if (!other || !other->IsUnderModalPanel())
            continue;
        other->RemoveBlocker(&panel);
        uncovers |= !other->IsUnderModalPanel();
    }
    // If the player closes the panel by a double click, the second press must not hit anything behind the
    // panel.
    if (uncovers && IsPressOrRelease())
        Mouse::Instance().DropSecondPress();
}

void PanelManager::MoveToClosing(PaneObject& panel)
{
    std::erase_if(m_shown, [&panel](const ref<PaneObject>& entry) { return entry.Get() == &panel; });
    // The panel stays in m_open, so Update still reaches it and FindPanels still returns it while
    // it fades out.
    m_closing.push_back(&panel);
}

void PanelManager::RemoveFromLists(const PaneObject* panel)
{
    // Only empty the entries, because a caller may be iterating over the lists. Update removes the empty
    // entries.
    for (PanelList* list : {&m_open, &m_shown, &m_closing}) {
        for (ref<PaneObject>& entry : *list) {
            if (entry.Get() == panel)
                entry.Reset();
        }
    }
}

// --- A frame ---

void PanelManager::Update()
{
    // The order matters: collect the touches first, let the buttons register as candidates during
    // their panels' updates, and only then pass each touch to the best candidate.
    CollectTouches();
    // Use indices and the old count: a panel that is opened in this loop waits until the next frame.
    const size_t count = m_open.size();
    for (size_t i = 0; i < count; ++i) {
        if (PaneObject* panel = m_open[i].Get())
            panel->Update();
    }
    DeliverTouches();
    // Erase the empty entries only after the loop above. Erasing within it would shift the
    // indices, and a panel would miss its update.
    for (PanelList* list : {&m_open, &m_shown, &m_closing})
        std::erase_if(*list, [](const ref<PaneObject>& panel) { return !panel; });
    for (const auto& [name, value] : m_debugValues) {
        Gfx& gfx = Gfx::Instance();
        if (const auto* text = std::get_if<std::string>(&value))
            gfx.AddDebugText("%s : %s\n", name.c_str(), text->c_str());
        else if (const int* number = std::get_if<int>(&value))
            gfx.AddDebugText("%s : %i\n", name.c_str(), *number);
        else
            gfx.AddDebugText("%s : %f\n", name.c_str(), static_cast<double>(std::get<float>(value)));
    }
    // Reset this last, so that the button released in this frame is still known while the panels
    // update and the touches are delivered.
    PanelControlButton::ResetLastReleased();
}

void PanelManager::SetDebugValue(const std::string& name, std::variant<std::string, int, float> value)
{
    // Replaces an earlier value of the same name, even one of another type. Update shows the entry
    // in every frame from then on.
    m_debugValues[name] = std::move(value);
}
