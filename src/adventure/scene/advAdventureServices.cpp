// Smaller functions of a scene.
#include "adventure/scene/advAdventure.h"

#include "adventure/scene/RandomChoice.h"
#include "adventure/search/advHintParticle.h"
#include "scene/Stage.h"
#include "scene/particles/ParticleManager.h"
#include "scene/sprites/SpriteAnim.h"
#include "tutorial/TutorialManager.h"
#include "ui/PanelManager.h"
#include "ui/controls/PanelControl.h"

namespace {
// Bundles small services of a scene, many of which only forward: search calls go to m_search,
// highlights to m_highlights and ambient sounds to m_sounds. The darkness is one model in the
// stage's overlay, found again by its name, and its tag owner records the scene that set it last.
// A dialog locks the scene with m_dialogLock, from ShowDialog until its tutorial is no longer
// active or CancelDrags is called.
constexpr char DARKNESS[] = "Black_Screen";

Model* FindDarkness()
{
    return Stage::IsAlive() ? Stage::Instance().GetOverlayRoot()->FindDirectChild<Model>(DARKNESS) : nullptr;
}

bool IsTutorialRunning(const std::string& name)
{
    const Tutorial* tutorial = TutorialManager::Instance().GetTutorial(name);
    return tutorial && tutorial->IsActive();
}
} // namespace

// --- For a search ---

bool advAdventure::OnHOItemClicked(Model* node, SearchMode mode, bool byPlayer, bool forced)
{
    return m_search.Take(node, mode, byPlayer, forced);
}

void advAdventure::FlyFoundItem(Model* node, math::vector2 target, NodeCallback effect)
{
    m_search.Fly(node, target, std::move(effect));
}

void advAdventure::SetItemLabelColor(const advHOEntry& entry, Model* label)
{
    m_search.list.ColorLabel(entry, label, m_offScreenLabels);
}

// Returns 0 on success. Returns -1 if UpdateItemLabel finds no entry for the node, and then leaves
// the hint targets alone.
int advAdventure::SetItemLock(Model* node, bool locked, const std::string& hintTarget,
                              const std::string& secondHintTarget)
{
    const int entry = UpdateItemLabel(node, locked);
    if (entry < 0)
        return -1;
    m_search.list.SetHintTargets(entry, {FindObject(hintTarget), FindObject(secondHintTarget)});
    return 0;
}

void advAdventure::LockItemsInPanel(bool locked, const std::string& panel, const std::string& hintTarget,
                                    const std::string& secondHintTarget)
{
    for (const ref<Model>& node : m_search.objects.Get()) {
        // Objects that are no longer pending get a null owner here, so the check below skips them
        // together with objects outside any pane.
        const PaneObject* owner = IsPending(node) ? PanelControl::FindPane(node.Get()) : nullptr;
        if (owner && owner->GetName() == panel)
            SetItemLock(node.Get(), locked, hintTarget, secondHintTarget);
    }
}

void advAdventure::ShowHintParticle(Model* node)
{
    if (node)
        advHintParticle::Show(*node, "flow", 1);
}

// Returns null if there is no game panel or the panel can't be added, so callers must check the
// result.
PaneObject* advAdventure::OpenScenePanel(const std::string& name)
{
    PaneObject* panel = GetGamePanel() ? PanelManager::Instance().AddPanel(name) : nullptr;
    if (panel)
        panel->AttachTo(GetGamePanel());
    return panel;
}

// --- Highlights ---

void advAdventure::AddZoneHighlight(Model* node, const std::string& effect, bool follow, int priority,
                                    bool skipIfUsed, bool)
{
    m_highlights.Add(node, effect, follow, priority, skipIfUsed);
}

// Here the priority comes last, but AddZoneHighlight takes it before skipIfUsed. Keep the order in
// mind when editing these calls: bool and int convert to each other, so swapped arguments would
// still compile.
void advAdventure::AddHighlight(Model* node, bool follow, bool skipIfUsed, bool spare, int priority)
{
    AddZoneHighlight(node, "Highlight_object", follow, priority, skipIfUsed, spare);
}

void advAdventure::AddMiddleHighlight(Model* node, bool follow, bool skipIfUsed, bool spare, int priority)
{
    AddZoneHighlight(node, "Middle_Highlight_object", follow, priority, skipIfUsed, spare);
}

void advAdventure::AddStrongHighlight(Model* node, bool follow, bool skipIfUsed, bool spare, int priority)
{
    AddZoneHighlight(node, "Strong_Highlight_object", follow, priority, skipIfUsed, spare);
}

// --- Sounds ---

void advAdventure::AddAmbientSound(const std::string& name, float shortest, float longest, bool once,
                                   float volume)
{
    m_sounds.AddAmbient({name, shortest, longest, once, volume});
}

void advAdventure::AddAmbientSoundPeriodic(const std::string& name, float period, bool once, float volume)
{
    // Spreads the period by 20 percent either way, so a period of 10 gives pauses between 8 and
    // 12.
    AddAmbientSound(name, 0.8f * period, 1.2f * period, once, volume);
}

// --- Darkness ---

void advAdventure::SetLightOff(bool dark, bool torch)
{
    Model* darkness = FindDarkness();
    if (!dark) {
        // This removes the darkness even if another scene has set it, unlike RemoveOwnDarkness.
        if (darkness)
            darkness->Release();
        return;
    }
    if (!darkness) {
        darkness = Model::Create(Stage::Instance().GetOverlayRoot());
        darkness->SetName(DARKNESS);
    }
    // An existing model is reused, so a second call can switch between the two looks without
    // stacking another model on top.
    darkness->SetModelByName(torch ? "Cursor_bscreen_fonarik" : "Cursor_bscreen");
    // The latest caller becomes the owner, even if another scene created the model.
    // RemoveOwnDarkness of that other scene then leaves it in place.
    darkness->SetTagOwner(this);
}

void advAdventure::RemoveOwnDarkness()
{
    // A close-up must not remove the darkness of the scene below it.
    if (Model* darkness = FindDarkness(); darkness && darkness->GetTagOwner() == this)
        darkness->Release();
}

// --- Dialogs ---

PaneObject* advAdventure::ShowQuestion(const std::string& text)
{
    PaneObject* panel = PanelManager::Instance().AddPanel("Question");
    // If the panel has no "Text" model, it still opens, but without the question. If the panel
    // itself is missing, the result is null.
    if (Model* line = panel ? panel->FindChild<Model>("Text") : nullptr)
        line->SetText(text);
    return panel;
}

void advAdventure::ShowDialog(const std::string& tutorial)
{
    if (IsBonusReplay())
        return;
    HideTutorialText();
    AddTutorial(tutorial);
    // Lock only if the tutorial has really started. Otherwise, there would be no end of a tutorial
    // to release the lock.
    if (!IsTutorialRunning(tutorial))
        return;
    m_dialog = tutorial;
    m_dialogLock.emplace(this);
    m_dialogSlot.Connect(SIGNAL_TUTORIAL_ACTIVE, this, &advAdventure::OnTutorialActive);
    // Show the pointer, which the lock has hidden: the player needs it to close the dialog.
    ResetCursor();
    // CancelDrags turns the highlights on again. OnTutorialActive only releases the lock.
    EnableHighlights(false);
}

void advAdventure::OnTutorialActive(SignalArgument)
{
    // The state of the remembered tutorial decides, not the signal's argument, so a signal that
    // arrives while the dialog is still active keeps the lock.
    if (!IsTutorialRunning(m_dialog))
        m_dialogLock.reset();
}

void advAdventure::OnTutorialAdded(const std::string& name)
{
    ResetCursor();
    GameLevel::OnTutorialAdded(name);
}

// Also releases the lock of a dialog, even if its tutorial is still active.
void advAdventure::CancelDrags()
{
    m_dialogLock.reset();
    GameLevel::CancelDrags();
    EnableHighlights(true);
}

// --- Particles and flip-books ---

void advAdventure::StartEmitterAtPosition(TransformNode* node, const std::string& point,
                                          const std::string& effect)
{
    if (!node || !node->GetPositions().Has(point.c_str()))
        return;
    // The point is relative to the node, which is passed along as the emitter's parent.
    const math::vector2 place = node->GetPositions().Get(point.c_str());
    ParticleManager::Instance().CreateEmitter(node, effect, place.x, place.y);
}

void advAdventure::RandomizeSpritePhases(const TransformNode* parent, const std::string& pattern)
{
    if (!parent)
        return;
    math::Random random = MakeRandom();
    for (const Model* model : parent->FindChildren<Model>(pattern.c_str())) {
        // Gives each flip-book its own start time, so that equal animations don't run in step. A
        // draw of 250 becomes 0.25. Without the cast, the integer division would turn 250 into 0.
        for (SpriteAnim* flipBook : model->CollectSpriteAnims())
            flipBook->SetTime(static_cast<float>(random.NextInt(0, 1000)) / 1000);
    }
}
