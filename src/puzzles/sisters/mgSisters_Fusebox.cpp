/*
 * Runs a fuse box in which a burnt fuse has to give way to a new one before the switches can win.
 * A click on the slot, or the insertion of the new fuse, takes the burnt one out and records this
 * in a level flag. Until the new fuse is in, clicks on switches only show a hint and CheckWin does
 * nothing. Changes of a fuse's state reach ShowIndicator, which keeps one lamp panel per lit fuse
 * in m_indicators.
 */
#include "minigames/moving/mgSwitches.h"
#include "puzzles/FramedPuzzle.h"
#include "puzzles/sisters/SistersShared.h"
#include "ui/CloseAndReset.h"

#include <map>

namespace {
constexpr char NEW_FUSE[] = "object2";
constexpr char SLOT[] = "zone_fuse_slot";
constexpr PuzzleFlag NO_BURNT_FUSE = {PuzzleFlag::Level, BURNT_FUSE_REMOVED};

const PuzzleTable TABLE = {
    .items = {{.name = "sisters_fuse",
               .added = {PuzzleFlag::Level, NEW_FUSE_ADDED},
               .mirror = {PuzzleFlag::Global, "sisters_fusebox_fuse_inserted"},
               .node = NEW_FUSE,
               .slot = SLOT,
               .hint = "$ID_HINT_SISTERS_FUSEBOX_SLOT",
               .sound = "lamp_zoom_PutWire"}},
    .cheatAllowsSkip = true,
    .missingItemText = "$ID_HINT_SISTERS_FUSEBOX_LACKING",
    .itemsAtHandText = "$ID_HINT_SISTERS_FUSEBOX_AT_HAND",
    .finished = {PuzzleFlag::Global, "sisters_fusebox_finished"},
    .winSound = "corridor_02_AttachSwitch",
    .lockTime = 3,
    .returnTo = "corridor_02",
};

// A box with four fuses, one of which is burnt. Each switch toggles several fuses. For each fuse that is on,
// a lamp is lit.
class mgSisters_Fusebox : public FramedPuzzle<mgSwitches>
{
public:
    mgSisters_Fusebox() : FramedPuzzle(TABLE) {}

    bool OnZoneClick(Model* zone, int touch) override
    {
        // Once the burnt fuse is out, HasBurntFuse is false, so later clicks on the slot fall
        // through to the base class.
        if (zone->GetName() == SLOT && HasBurntFuse())
            RemoveBurntFuse();
        else if (NameContains(*zone, "switch_sw") && !m_items.AreAllIn())
            ShowTutorialText("$ID_HINT_SISTERS_FUSEBOX_SWITCH");
        else
            return FramedPuzzle::OnZoneClick(zone, touch);
        return true;
    }

    void OnWin() override
    {
        // If the puzzle is skipped, show the box as if the player had solved it.
        HideBurntFuse(0);
        NO_BURNT_FUSE.Set(*this);
        for (Model* fuse : FindNodes("object*")) {
            fuse->SetVisible(true);
            SetSwitch(fuse, true, false);
        }
        FramedPuzzle::OnWin();
    }

protected:
    void InitBoard() override
    {
        FramedPuzzle::InitBoard();
        // The base class may have closed the puzzle by now, and then the board must not be
        // touched.
        if (IsClosed())
            return;
        if (HasBurntFuse())
            SetSlotCursor(CURSOR_TAKE);
        else
            HideBurntFuse(0);
        // The new fuse must not count as on before the player has inserted it.
        if (!m_items.AreAllIn())
            SetSwitchIfVisible(FindNode(NEW_FUSE), false);
        // Show the lamps only now. Otherwise, the lamps of the initial state would flash before the saved
        // state is restored.
        for (Model* fuse : FindNodes("object*"))
            ShowIndicator(*fuse, IsOn(fuse));
    }

    void OnItemInserted(const NeededItem&, Model*) override
    {
        // The player can insert the new fuse without first clicking the burnt one away, so remove
        // it here.
        if (HasBurntFuse())
            RemoveBurntFuse();
        Show(FindNode(NEW_FUSE));
        // CheckWin was blocked until this fuse was in, so look again now.
        CheckWin();
    }

    void ShowSwitch(Model* state, bool visible, bool animate) override
    {
        // Sounds only when a state appears, and not while the board is being set up.
        if (visible && m_initialised)
            PlaySoundEffect(SOUND_SWITCH);
        FramedPuzzle::ShowSwitch(state, visible, animate);
    }

    void OnSwitchChanged(Model* fuse, bool on, bool initial) override
    {
        if (!initial)
            ShowIndicator(*fuse, on);
    }

    void CheckWin() override
    {
        if (m_items.AreAllIn())
            FramedPuzzle::CheckWin();
    }

private:
    // A bonus replay has no burnt fuse, whatever the flag says.
    bool HasBurntFuse() const { return !IsBonusReplay() && !NO_BURNT_FUSE.IsSet(*this); }

    void RemoveBurntFuse()
    {
        HideBurntFuse(0.3f);
        NO_BURNT_FUSE.Set(*this);
        SetSlotCursor(CURSOR_QUESTION);
        PlaySoundEffect(SOUND_FITS);
    }

    void SetSlotCursor(int cursor)
    {
        if (Model* slot = FindNode(SLOT))
            slot->SetAttributeInt("Cursor", cursor);
    }

    void HideBurntFuse(float seconds) { FadeOut(FindNode("fuse_crash"), seconds); }

    void SetSwitchIfVisible(Model* fuse, bool on)
    {
        if (fuse && fuse->IsVisible(false))
            SetSwitch(fuse, on, false);
    }

    void ShowIndicator(const Model& fuse, bool on)
    {
        // The lookup adds an empty entry for a new fuse. A fuse that is already lit keeps its
        // panel, so repeated calls don't stack lamps.
        ref<PaneObject>& indicator = m_indicators[&fuse];
        if (on && !indicator) {
            // The rest of the name picks the lamp: "object2" gives "2", and so the panel
            // "Main_Sisters_Corridor-02 zoom_fuse2".
            const std::string number = fuse.GetName().substr(std::string_view("object").size());
            indicator = AddAnimationPanel("Main_Sisters_Corridor-02 zoom_fuse" + number);
        } else if (!on) {
            CloseAndReset(indicator);
        }
    }

    std::map<const Model*, ref<PaneObject>> m_indicators;
};

const RegisterLevel<mgSisters_Fusebox> registration("Fusebox", "Sisters");
} // namespace
