/*
 * Runs the search through a heap of letters as a framed puzzle that is won by finding the gate's
 * key. The note is a side find: its zone, or a timer after the win, leads to FindFact, which
 * records it in the diary. KEY_FOUND and NOTE_FOUND track what has been found, and a bonus replay
 * brings the key back without giving the item a second time.
 */
#include "levels/gate/GateShared.h"
#include "minigames/moving/mgLookupInTrash.h"
#include "puzzles/Finds.h"
#include "puzzles/FramedPuzzle.h"
#include "puzzles/Glint.h"
#include "shell/diary/krDiary.h"

namespace {
constexpr char KEY_FOUND[] = "Gate_gate_key_found";
constexpr char NOTE_FOUND[] = "Gate_gate_letters_fact_found";
constexpr char KEY[] = "gate_gate_key";
constexpr char KEY_ZONE[] = "zone_gate_gate_key";
constexpr int NOTE_PAGE = 2;

// lockTime exceeds quitTime by 0.1 seconds, so input stays locked until the scene is left.
const PuzzleTable TABLE = {
    .exitInReplay = true,
    .finished = {PuzzleFlag::Global, KEY_FOUND},
    .winSound = SOUND_FOUND,
    .quitTime = 2,
    .lockTime = 2.1f,
    .returnTo = "gate",
};

// A heap of letters that have arrived in twenty years. The gate's key and a note are hidden under it.
class krGate_Letters : public FramedPuzzle<mgLookupInTrash>
{
public:
    krGate_Letters() : FramedPuzzle(TABLE) {}

    void Init(const std::string& level, const std::string& chapter, const std::string& previousLevel,
              const std::string& previousChapter) override
    {
        FramedPuzzle::Init(level, chapter, previousLevel, previousChapter);
        AddAnimationPanel("Main_Gate_letters");
        m_note = FindNode("note_fact");
        Show(m_note.Get(), !krDiary::IsPageOpened(GATE_DIARY, NOTE_PAGE, krDiary::STORY));
        Show(FindNode(KEY_ZONE), IsKeyThere());
        if (m_note && !IsSet(NOTE_FOUND))
            m_glint.Prepare(m_note.Get());
    }

    bool Update(float time) override
    {
        if (!FramedPuzzle::Update(time))
            return false;
        // The glint's clock advances even after the note is found, because Update is the left
        // operand; only the glint itself stops.
        if (m_glint.Update(time) && !IsSet(NOTE_FOUND))
            m_glint.Show(m_note.Get());
        return true;
    }

    void OnDragLift(TransformNode* node) override
    {
        FramedPuzzle::OnDragLift(node);
        Rustle(node);
    }

    bool OnDrop(TransformNode* node, Model* target) override
    {
        Rustle(node);
        return FramedPuzzle::OnDrop(node, target);
    }

    bool CanSkip() const override { return IsKeyThere(); }

    void OnWin() override
    {
        Model* key = FindNode(KEY_ZONE);
        Show(key, false);
        if (!IsBonusReplay())
            AddFoundItem(KEY, key);
        // One second falls before the table's quitTime of 2, so a player who wins without the note
        // still gets it before the scene closes.
        SetTimer("FindFact", 1);
        FramedPuzzle::OnWin();
    }

    void OnTimer(const std::string& name) override
    {
        if (name == "FindFact")
            FindFact();
        else
            FramedPuzzle::OnTimer(name);
    }

protected:
    void OnZoneFound(Model* zone) override
    {
        if (zone->GetName() == "zone_fact")
            FindFact();
        else if (zone->GetName() == KEY_ZONE && IsKeyThere())
            GameWin(false);
    }

private:
    // In a bonus replay the key is there even though KEY_FOUND is set.
    bool IsKeyThere() const { return IsBonusReplay() || !IsSet(KEY_FOUND); }

    static void Rustle(const TransformNode* node)
    {
        if (!IsFromInventory(node))
            PlaySoundEffect(SOUND_MOVED);
    }

    void FindFact()
    {
        // Both the note's zone and the timer can lead here. The second call finds the flag set, so
        // the fact is added once.
        if (IsSet(NOTE_FOUND))
            return;
        Show(m_note.Get(), false);
        SetValue(NOTE_FOUND);
        krDiary::Instance().AddFact(GATE_DIARY, NOTE_PAGE, FindNode("fact_animation"));
    }

    ref<Model> m_note;
    Glint m_glint;
};

const RegisterLevel<krGate_Letters> registration("letters", "Gate");
} // namespace
