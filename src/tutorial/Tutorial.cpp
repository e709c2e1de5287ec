/*
 * Runs a tutorial from a table of rows and event columns. HandleEvent looks up the event's cell in
 * the current row, moves m_row to the cell's next row and has ShowStep show the cell's step.
 * ShowStep gets the text control from the derived class, replaces the text, places the models and
 * sets the areas that take clicks. The nodes of a step have names that begin with __delme and keep
 * their fade-out in their tag, so that ClearHints can find and remove them later. Saving and
 * loading must handle the same values in the same order.
 */
#include "tutorial/Tutorial.h"

#include "anim/AnimationManager.h"
#include "core/Log.h"
#include "core/Signal.h"
#include "input/Mouse.h"
#include "loading/cache/CacheText.h"
#include "scene/sprites/SpriteText.h"
#include "ui/PaneObject.h"
#include "ui/PanelManager.h"
#include "ui/controls/PanelControl.h"

#include <algorithm>

namespace {
// Each node that a step places stores its fade-out in its tag: the lower 12 bits are the index of the
// animation, the upper bits the delay in milliseconds.
constexpr int NO_ANIMATION = 0xFFF;

// Animation 5 with a delay of 0.25 seconds gives 5 | 250 << 12 = 1024005. A name that isn't found
// gives NO_ANIMATION, which makes FadeOutAndRelease remove the node at once, whatever the delay.
int MakeFadeTag(const std::string& animation, float delay)
{
    int index = AnimationManager::Instance().FindAnimation(animation.c_str());
    if (index >= NO_ANIMATION)
        Log("Tutorial: there are too many animations: the fade-out %s is left out", animation.c_str());
    // A negative index would set the upper bits too and spoil the delay. The index 4095 needs no
    // change, because it already equals NO_ANIMATION.
    if (index < 0 || index > NO_ANIMATION)
        index = NO_ANIMATION;
    // The limit keeps the shifted delay inside an int: 500000 * 4096 is 2048000000, just below the
    // maximum of 2147483647.
    constexpr float longest = 500000.0f;
    const float milliseconds = delay * 1000.0f;
    return index | static_cast<int>(milliseconds > 0.0f ? std::min(milliseconds, longest) : 0.0f) << 12;
}

void FadeOutAndRelease(TransformNode* node)
{
    const int index = node->GetTag() & NO_ANIMATION;
    if (index == NO_ANIMATION) {
        node->Release();
        return;
    }
    // Detach the node from its panel, so that it fades out even if the panel closes.
    math::vector2 scale(1.0f, 1.0f);
    // The detached node no longer inherits the scale of its parents, so multiply it into the
    // node's own scale. A node with scale 0.5 in a panel with scale 2 gets 1.
    for (const TransformNode* parent = node; parent; parent = parent->GetParent())
        scale = {scale.x * parent->GetScale().x, scale.y * parent->GetScale().y};
    const int layer = node->GetLayer();
    // Without its name, the node is no longer found by the search in ClearHints, so a running
    // fade-out isn't started a second time.
    node->SetName("");
    node->SetScale(scale);
    node->AttachTo(nullptr, true);
    node->SetLayer(layer, true);
    // The copy of a step's text has been hidden until now.
    node->SetVisible(true);

    const float delay = static_cast<float>(node->GetTag() >> 12) / 1000.0f;
    // Starting the animation can run other code, so check that the node still exists before its
    // time is set.
    const ref<TransformNode> alive(node);
    Animator* animator = node->PlayAnimationIndexThen(index, [](TransformNode* faded) {
        if (faded)
            faded->Release();
    });
    // The callback runs when an animation ends, but a looping animation never ends. So add the empty
    // animation, which ends after the first loop.
    if (animator && AnimationManager::Instance().GetAnimation(index)->IsLoop())
        animator->AddByIndex(-1);
    // A negative time holds the animation back: at -0.25 it takes 0.25 seconds to reach its start.
    if (alive)
        node->SetTime(-delay);
}

// Plays the animation for its own duration. False for an unknown name.
bool FadeIn(TransformNode& node, const std::string& animation)
{
    const int index = AnimationManager::Instance().FindAnimation(animation.c_str());
    return index != -1 && node.PlayAnimationIndex(index);
}
} // namespace

// --- Run ---

void Tutorial::Activate(TransformNode* panel)
{
    m_parent = panel;
}

void Tutorial::SetParentNode(TransformNode* node)
{
    // Clear the hints while m_parent is still the old node, because ClearHints searches there. The
    // reference is taken first, since removing hints can run code that destroys the new node.
    const ref<TransformNode> parent(node);
    ClearHints(nullptr);
    m_parent = parent;
}

// In a table, a cell {next 2, state 1} shows step 1 and makes row 2 handle the following event.
// Without a table, the cell keeps its default state -1, so ShowStep fails and the first event ends
// the tutorial.
void Tutorial::HandleEvent(int column)
{
    const char* name = GetEventName(column);
    DebugOutput(FormatString("state:%i ev:%s  %i\n", m_row, name ? name : "", column));
    if (m_row < 0)
        return;
    TutorialCell cell;
    if (GetRowCount() > 0) {
        const TutorialCell* found = GetCell(m_row, column);
        if (!found || found->next == -1 || found->state == -1)
            return;
        // Copy the cell, because a listener may rebuild the table, and a pointer into it would
        // then be invalid.
        cell = *found;
        // Change the row before other code runs. An event raised from there then uses the new row,
        // and the comparisons below can detect that the row has changed again.
        m_row = cell.next;
        EmitSignal(SIGNAL_TUTORIAL_STEP_TAKEN, cell.flag);
        // A listener of the signal may have stopped the tutorial.
        if (m_row != cell.next)
            return;
    }
    if (!ShowStep(cell.state)) {
        // End the tutorial. Otherwise, clicks would stay blocked, because only another step can allow them
        // again.
        Log("Tutorial has no step to show on panel %s, it ends", m_panelName.c_str());
        Deactivate();
        return;
    }
    // Showing the step also runs listeners. If one of them has stopped the tutorial, leave the
    // buttons and the mouse alone.
    if (m_row != cell.next)
        return;

    const TutorialState& state = m_states[static_cast<size_t>(cell.state)];
    // A step with `click` waits for the click button, so DisableMouse also discards the areas that
    // ShowStep has just added.
    if (state.click) {
        ShowClickArea(column);
        DisableMouse();
    } else {
        HideClickArea();
    }
    ShowOk(state.ok);
    ShowSkip(state.skip);
    // The last step stays on the screen, but the row -1 makes HandleEvent ignore later events.
    // OnFinished comes after ShowOk, so a derived class can show the button even if the step has
    // `ok` off.
    if (cell.next == -2) {
        m_row = -1;
        OnFinished();
    }
}

bool Tutorial::ShowStep(int index)
{
    if (index < 0 || static_cast<size_t>(index) >= m_states.size())
        return false;
    PanelControl* control = GetHintModel(m_fadeIn);
    if (!control)
        return false;
    const TutorialState& state = m_states[static_cast<size_t>(index)];
    // This must come before the models are placed: it calls ClearHints, which would remove the new
    // models together with the old ones.
    ShowText(*control, state);

    TransformNode* panel = m_parent.Get();
    for (const TutorialObject& object : state.objects)
        PlaceObject(object, panel ? panel : control->GetPane(), control->GetLayer());

    if (state.areas.empty()) {
        DisableMouse();
    } else {
        // Remove the areas of the previous step first, because AddInputArea adds to the existing
        // ones.
        EnableMouse();
        for (const math::rect& area : state.areas)
            Mouse::Instance().AddInputArea(panel ? area.Transform(panel->GetMatrix()) : area);
    }
    EmitSignal(SIGNAL_TUTORIAL_STEP_SHOWN, index);
    return true;
}

void Tutorial::ShowText(PanelControl& control, const TutorialState& state)
{
    const auto& description = control.GetDescription();
    math::vector2 textPosition = state.textOffset;
    if (description && description->text)
        textPosition += description->text->offset;

    // A step without a model name keeps the model that the control already has.
    if (!state.model.empty())
        control.SetModelByName(state.model.c_str());
    control.GetTextSprite()->SetPosition(textPosition);
    if (!state.text.empty())
        OnStepText(control.SetText(state.text));
    control.SetVisible(!state.text.empty());
    FadeIn(control, state.fadeIn);

    // Detach the old text's copy before the control moves, so that the old text fades out where it
    // was shown.
    ClearHints(control.GetPane());
    control.SetPosition(state.position);
    if (state.text.empty())
        return;

    // Create a hidden copy of the text. When the next step replaces the text, the copy appears in the same
    // place and fades out.
    PanelControl* copy = PanelControl::Create(&control, description);
    copy->Setup();
    // The copy is a child of the control, so a neutral position, scale and rotation put it exactly
    // over the original text.
    copy->SetPosition({});
    copy->SetScale({1.0f, 1.0f});
    copy->SetRotation(0.0f);
    copy->SetName("__delme_text");
    copy->SetVisible(false);
    copy->SetTag(MakeFadeTag(state.fadeOut, 0.0f));
    if (!state.model.empty())
        copy->SetModelByName(state.model.c_str());
    copy->GetTextSprite()->SetPosition(textPosition);
    copy->SetText(state.text);
}

// If the model isn't found, the node is still set up and named, so ClearHints removes it like the
// others.
void Tutorial::PlaceObject(const TutorialObject& object, TransformNode* parent, int layer)
{
    Model* model = Model::Create(parent);
    if (!model->SetModelByNameWithLayer(object.name.c_str(), layer))
        Log("Tutorial: model not found:%s", object.name.c_str());
    if (m_parent)
        model->SetPosition(object.position);
    else
        model->SetWorldPosition(object.position);
    model->SetRotation(object.rotation);
    model->SetTag(MakeFadeTag(object.fadeOut, object.delayOut));
    model->SetName("__delme_" + object.name);
    const ref<Model> alive(model);
    // The delay only applies if there is a fade-in animation. Without one, the model appears at
    // once.
    if (FadeIn(*model, object.fadeIn) && alive)
        model->SetTime(-object.delayIn);
}

// Collects the nodes before it releases the first one, because releasing changes the panels'
// children and can destroy other nodes in the list. Their references are then null and are
// skipped.
void Tutorial::ClearHints(const TransformNode* ownPanel)
{
    // The texts are in the tutorial's own panel. The models are in m_parent or, if that is null, also in the
    // tutorial's own panel.
    std::vector<ref<TransformNode>> hints;
    for (const TransformNode* panel : {static_cast<const TransformNode*>(m_parent.Get()), ownPanel}) {
        if (panel) {
            for (TransformNode* hint : panel->FindChildren("__delme*"))
                hints.emplace_back(hint);
        }
    }
    for (const ref<TransformNode>& hint : hints) {
        // If one panel contains the other, a node is in the list twice. Skip it the second time:
        // FadeOutAndRelease has cleared its name.
        if (hint && !hint->GetName().empty())
            FadeOutAndRelease(hint.Get());
    }
}

void Tutorial::DisableMouse()
{
    DebugOutput("DisableMouse\n");
    Mouse::Instance().ClearInputAreas();
    // Without areas, clicks aren't limited at all. To block them, one tiny area of size 1 at the
    // origin remains.
    Mouse::Instance().AddInputArea({0.0f, 0.0f, 1.0f, 1.0f});
}

void Tutorial::EnableMouse()
{
    DebugOutput("EnableMouse\n");
    Mouse::Instance().ClearInputAreas();
}

void Tutorial::PlayCloseAnimation()
{
    const std::vector<PaneObject*> panels = PanelManager::Instance().FindPanels(m_panelName.c_str());
    if (!panels.empty())
        panels.front()->FadeOut(m_fadeOut);
}

// --- Description ---

void Tutorial::CreateTable(int rows)
{
    // The number of columns is fixed here. An event that is registered later has no column, so
    // GetCell returns null and HandleEvent ignores it.
    m_columnCount = GetEventCount();
    m_table.assign(static_cast<size_t>(rows) * static_cast<size_t>(m_columnCount), {});
}

int Tutorial::GetRowCount() const
{
    return m_columnCount > 0 ? static_cast<int>(m_table.size()) / m_columnCount : 0;
}

// The cells are stored row by row: with 7 columns, row 2 and column 1 give index 15. The pointer
// becomes invalid when the table is created or loaded again.
TutorialCell* Tutorial::GetCell(int row, int column)
{
    if (row < 0 || row >= GetRowCount() || column < 0 || column >= m_columnCount)
        return nullptr;
    return &m_table[static_cast<size_t>(row) * static_cast<size_t>(m_columnCount) +
                    static_cast<size_t>(column)];
}

void Tutorial::SetFades(int fadeIn, int fadeOut)
{
    m_fadeIn = fadeIn;
    m_fadeOut = fadeOut;
}

// --- Data cache ---

namespace {
void SaveState(IFileMapperSaver& saver, const TutorialState& state)
{
    WriteText(saver, state.text);
    saver.WriteVector2(state.position);
    saver.WriteUInt(static_cast<std::uint32_t>(state.objects.size()));
    for (const TutorialObject& object : state.objects) {
        WriteText(saver, object.name);
        saver.WriteVector2(object.position);
        saver.WriteFloat(object.rotation);
        WriteText(saver, object.fadeIn);
        WriteText(saver, object.fadeOut);
        saver.WriteFloat(object.delayIn);
        saver.WriteFloat(object.delayOut);
    }
    saver.WriteUInt(static_cast<std::uint32_t>(state.areas.size()));
    for (const math::rect& area : state.areas) {
        saver.WriteVector2(area.GetMin());
        saver.WriteVector2(area.GetMax());
    }
    saver.WriteBool(state.click);
    saver.WriteBool(state.ok);
    saver.WriteBool(state.skip);
    saver.WriteVector2(state.textOffset);
    WriteText(saver, state.fadeIn);
    WriteText(saver, state.fadeOut);
    WriteText(saver, state.model);
}

void LoadState(IFileMapperLoader& loader, TutorialState& state)
{
    state.text = ReadText(loader);
    state.position = loader.ReadVector2();
    // The smallest object has 8 values of 4 bytes: three texts, two coordinates, the rotation and
    // two delays.
    state.objects.resize(static_cast<size_t>(loader.ReadCount(8 * 4)));
    for (TutorialObject& object : state.objects) {
        object.name = ReadText(loader);
        object.position = loader.ReadVector2();
        object.rotation = loader.ReadFloat();
        object.fadeIn = ReadText(loader);
        object.fadeOut = ReadText(loader);
        object.delayIn = loader.ReadFloat();
        object.delayOut = loader.ReadFloat();
    }
    state.areas.resize(static_cast<size_t>(loader.ReadCount(4 * 4)));
    for (math::rect& area : state.areas) {
        const math::vector2 min = loader.ReadVector2();
        area = {min, loader.ReadVector2()};
    }
    state.click = loader.ReadBool();
    state.ok = loader.ReadBool();
    state.skip = loader.ReadBool();
    state.textOffset = loader.ReadVector2();
    state.fadeIn = ReadText(loader);
    state.fadeOut = ReadText(loader);
    state.model = ReadText(loader);
}
} // namespace

void Tutorial::Save(IFileMapperSaver& saver)
{
    saver.WriteUInt(static_cast<std::uint32_t>(m_states.size()));
    for (const TutorialState& state : m_states)
        SaveState(saver, state);
    saver.WriteInt(GetRowCount());
    saver.WriteInt(m_columnCount);
    for (const TutorialCell& cell : m_table) {
        saver.WriteInt(cell.next);
        saver.WriteInt(cell.state);
        saver.WriteBool(cell.flag);
    }
    saver.WriteInt(m_row);
    saver.WriteBool(m_reserved[0]);
    saver.WriteBool(m_reserved[1]);
    saver.WriteUInt(saver.WriteStringRef(m_panelName.empty() ? nullptr : m_panelName.c_str()));
    saver.WriteInt(m_fadeIn);
    saver.WriteInt(m_fadeOut);
}

void Tutorial::Load(IFileMapperLoader& loader, IFileMapper&)
{
    // The 13 values are four texts, two positions of two floats, two counts and three flags. A new
    // field in SaveState and LoadState changes this number too.
    constexpr int smallestState = 13 * 4;
    constexpr int cellSize = 3 * 4;
    m_states.resize(static_cast<size_t>(loader.ReadCount(smallestState)));
    for (TutorialState& state : m_states)
        LoadState(loader, state);

    const int rows = loader.ReadInt();
    m_columnCount = loader.ReadCount(cellSize);
    m_table.clear();
    // Add the cells as they are read instead of sizing the table from `rows`, so that a wrong
    // count stops at the first loader error.
    for (int row = 0; row < rows && m_columnCount > 0 && !loader.HasError(); ++row) {
        for (int column = 0; column < m_columnCount; ++column) {
            TutorialCell& cell = m_table.emplace_back();
            cell.next = loader.ReadInt();
            cell.state = loader.ReadInt();
            cell.flag = loader.ReadBool();
        }
        // In a tutorial from the data cache, BACK returns to the previous step, whatever the tutorial's
        // document says.
        constexpr int click = 1;
        constexpr int back = 3;
        // For example, row 2 gets the click cell of row 0, which typically shows step 0 and leads
        // to row 1. The first two rows have no row to copy from. The current row must be complete,
        // because GetCell counts full rows only.
        if (row >= 2 && m_columnCount > back)
            *GetCell(row, back) = *GetCell(row - 2, click);
    }
    m_row = loader.ReadInt();
    m_reserved[0] = loader.ReadBool();
    m_reserved[1] = loader.ReadBool();
    m_panelName = ReadText(loader);
    m_fadeIn = loader.ReadInt();
    m_fadeOut = loader.ReadInt();
}
