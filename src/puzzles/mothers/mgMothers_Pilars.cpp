#include "core/math/Scalar.h"
#include "game/CheatNames.h"
#include "game/profile/Profile.h"
#include "minigames/PanelData.h"
#include "minigames/mgBase.h"
#include "puzzles/FramedPuzzle.h"
#include "scene/particles/ParticleEmitter.h"
#include "scene/particles/ParticleManager.h"
#include "shell/bonus/krCollectionOfFigures.h"
#include "ui/CloseAndReset.h"
#include "ui/PanelManager.h"

namespace {
constexpr char RISE_TIMER[] = "ArrowUp";
constexpr char INSTRUCTION[] = "instruction_bar";
constexpr char FIGURE[] = "chess_figure";
constexpr char FIGURINE[] = "figurka";
constexpr char FIGURINE_ZONE[] = "zone_figurka";
constexpr char ARROW_KEY[] = "ArrowValue";
constexpr float FADE_TIME = 0.2f;
constexpr float RISE_TIME = 1;

// The arrow has eight positions. Clockwise from the top, their values count down from 9 to 2.
constexpr int FIRST_VALUE = 9;
constexpr int LAST_VALUE = 2;
constexpr int NO_ARROW = -1;
// Distance from the arrow's pivot to the middle of its head.
constexpr float HEAD_DISTANCE = 120;

constexpr PuzzleFlag FINISHED = {PuzzleFlag::Chapter, "mothers_pilars_finished"};
constexpr PuzzleFlag FIGURINE_TAKEN = {PuzzleFlag::Chapter, "Mothers_Pilars_takefigure"};

// The player inserts the compass in only one of the four pillars. After that, all four have it.
constexpr NeededItem COMPASS = {.name = "Mothers_Compass",
                                .added = {PuzzleFlag::Chapter, "Compas_Added"},
                                .node = "compas",
                                .slot = "zone_compass",
                                .hint = "$ID_HINT_MOTHERS_PILLAR_DIAL",
                                .target = "zone_compass*",
                                .sound = "Mothers_Pilars_PutGlass"};

struct Pillar {
    const char* item;
    // The keys of two chapter flags. `added` is set once the pillar's figure is inserted, and `finished`
    // while its arrow points the right way.
    const char* added;
    const char* finished;
    // The names of the arrow's panels, without "START" or "UP" at the end.
    const char* panels;
};
enum { BISHOP, KING, KNIGHT, QUEEN };
constexpr Pillar PILLARS[] = {
    {"Mothers_Bishop", "Mothers_Bishop_Added", "PilarsBishop_finished",
     "Main_Mothers_Pilar_Bishop_Pilar_Bishop_arrow"},
    {"Mothers_King", "Mothers_King_Added", "PilarsKing_finished", "Main_Mothers_Pilar_King_Pilar_King_arrow"},
    {"Mothers_Knight", "Mothers_Knight_Added", "PilarsKnight_finished",
     "Main_Mothers_Pilar_Knight_Pilar_Knight_arrow"},
    {"Mothers_Queen", "Mothers_Queen_Added", "PilarsQueen_finished",
     "Main_Mothers_Pilar_Queen_Pilar_queen_arrow"},
};

PuzzleTable MakeTable(const Pillar& pillar)
{
    return {.kind = PuzzleTable::CloseUp,
            .items = {COMPASS,
                      {.name = pillar.item,
                       .added = {PuzzleFlag::Level, "ChessFigure_Added"},
                       .mirror = {PuzzleFlag::Chapter, pillar.added},
                       .node = FIGURE,
                       .slot = "zone_chess_figure",
                       .hint = "$ID_HINT_MOTHERS_PILLAR_NICHE",
                       .target = "zone_chess*",
                       .sound = "Mothers_Pilars_PutPeshka"}},
            .instructionComesLate = true,
            .finished = FINISHED,
            .lockTime = 3};
}

// The items that the player needs to skip the puzzle. A skip at one pillar solves all four, so these are the
// items of all four.
const std::vector<NeededItem> ALL_ITEMS = [] {
    std::vector<NeededItem> items = {COMPASS};
    for (const Pillar& pillar : PILLARS)
        items.push_back({.name = pillar.item, .added = {PuzzleFlag::Chapter, pillar.added}});
    return items;
}();

// One of the four pillars in the cemetery. An arrow rises when the player inserts the pillar's chess figure,
// and can be turned once the compass is also inserted. The arrow sparkles while it points the right way. The
// puzzle is won as soon as all four arrows point the right way.
class mgMothers_Pilars : public FramedPuzzle<mgBase>
{
public:
    mgMothers_Pilars(const Pillar& pillar, const PuzzleTable& table) : FramedPuzzle(table), m_pillar(pillar)
    {
    }

    bool Update(float time) override
    {
        if (!FramedPuzzle::Update(time))
            return false;
        // While an item is missing, the arrow can't turn. Leave the press to the empty slot under the arrow,
        // which shows a hint.
        if (IsArrowFree() && m_items.AreAllIn() && CapturePress(m_arrowZone.Get()) &&
            !IsOnCompass(Mouse::Instance().GetPosition()))
            TurnArrow();
        return true;
    }

    bool HasControlAt(math::vector2 point) override
    {
        return IsArrowFree() && m_arrowZone && m_arrowZone->HitTest(point) && !IsOnCompass(point);
    }

    bool OnZoneClick(Model* zone, int touch) override
    {
        if (zone->GetName() != FIGURINE_ZONE)
            return FramedPuzzle::OnZoneClick(zone, touch);
        TakeFigurine();
        return true;
    }

    void OnTimer(const std::string& name) override
    {
        if (name == RISE_TIMER)
            EndRise();
        else
            FramedPuzzle::OnTimer(name);
    }

    bool CanSkip() const override { return !FINISHED.IsSet(*this) && m_allItems.AreAllAtHand(); }

    bool Skip() override
    {
        if (CanSkip() && krGameManager::Instance().IsCheatActive(CHEAT_AUTO_PLAY))
            TakeFigurine();
        return FramedPuzzle::Skip();
    }

    void OnWin() override
    {
        m_allItems.InsertAll();
        FramedPuzzle::OnWin();
        if (m_arrowValue != ReadValue("RightValue"))
            ShowSolved();
    }

protected:
    void ExplainRefusal() override
    {
        if (FINISHED.IsSet(*this))
            return;
        if (m_items.AreAllIn() && !m_allItems.AreAllIn())
            ShowTutorialText("$ID_HINT_MOTHERS_PILLAR_OTHER");
        else
            FramedPuzzle::ExplainRefusal();
    }

    void InitBoard() override
    {
        SetScope(GetChapter() + GetLevelName());
        LoadSkipTimer();
        LoadTimeCount();

        StopAndShow(FindNode("glass"), false);
        if (m_items.IsIn(COMPASS))
            ShowNodes(COMPASS.node, true, 0.3f);
        if (FIGURINE_TAKEN.IsSet(*this))
            StopAndShow(FindNode(FIGURINE), false);
        else
            AddZone(FindNode(FIGURINE_ZONE));

        m_arrowZone = RequireNode("zone_arrow");
        if (m_items.IsIn(m_pillar.item)) {
            StopAndShow(FindNode(FIGURE), true);
            // A skip at one pillar solves all four, so the saved value may be wrong.
            const int saved = FINISHED.IsSet(*this) ? ReadValue("RightValue") : LoadValue(ARROW_KEY);
            SetArrowValue(saved > 0 ? saved : ReadValue("InitialValue"), true);
        } else {
            SetArrowValue(NO_ARROW, true);
            OpenArrowPanel("START");
        }
    }

    bool TakesItem(const NeededItem& item, Model* target) override
    {
        return FramedPuzzle::TakesItem(item, target) && RequireNode(item.node);
    }

    void OnItemInserted(const NeededItem& item, Model* target) override
    {
        FramedPuzzle::OnItemInserted(item, target);
        // Keep the instruction visible. Unlike in other puzzles, it is already shown before the items are
        // inserted, and a fade that PuzzleItems::Insert has started would make it blink.
        StopAndShow(FindNode(INSTRUCTION), true);
        if (std::string_view(item.name) != m_pillar.item) {
            ShowTutorialText("$ID_HINT_MOTHERS_PILLAR_COMPASS");
            return;
        }
        OpenArrowPanel("UP");
        SetTimer(RISE_TIMER, RISE_TIME);
    }

private:
    // --- The arrow ---

    // True if the chess figure is inserted, which raises the arrow, and the puzzle isn't finished.
    bool IsArrowFree() const { return m_items.IsIn(m_pillar.item) && !FINISHED.IsSet(*this); }

    int ReadValue(const char* name) const { return RequireInt(GetGamePanel(), name).value_or(FIRST_VALUE); }

    void EndRise()
    {
        SetTimer(RISE_TIMER, -1);
        CloseAndReset(m_arrowPanel);
        SetArrowValue(ReadValue("InitialValue"), false);
    }

    void TurnArrow()
    {
        if (m_arrowValue == NO_ARROW)
            EndRise();
        SetArrowValue(m_arrowValue > LAST_VALUE ? m_arrowValue - 1 : FIRST_VALUE, false);
    }

    // Returns true if the point is on the compass. The compass lies inside the arrow's ring, but a press on
    // it doesn't turn the arrow.
    bool IsOnCompass(math::vector2 point) const
    {
        Model* compass = FindNode(COMPASS.node);
        return compass && compass->IsVisible() && compass->HitTest(point);
    }

    void SetArrowValue(int value, bool instant)
    {
        ShowArrow(value, m_arrowValue, instant);
        m_arrowValue = value;
        SaveValue(ARROW_KEY, value);
        const bool isRight = value == ReadValue("RightValue");
        Profile::Instance().SetChapterInt(m_pillar.finished, isRight, GetChapter());
        Sparkle(isRight);
        if (isRight && !instant)
            PlaySoundEffect("Mothers_Pilars_Right");
        CheckAllPilars();
    }

    static std::string GetArrowName(int value) { return "arrow_" + std::to_string(value); }

    void Sparkle(bool isRight)
    {
        if (m_sparks)
            m_sparks->Stop();
        m_sparks = nullptr;
        if (Model* arrow = isRight ? FindNode(GetArrowName(m_arrowValue)) : nullptr) {
            // Place the sparks on the arrow's head. On the compass, they would suggest that the player can
            // take the compass.
            const auto degrees = static_cast<float>(45 * (FIRST_VALUE - m_arrowValue));
            const math::vector2 head = math::vector2(0.0f, -HEAD_DISTANCE).Rotate(DegToRad(degrees));
            m_sparks = ParticleManager::Instance().CreateEmitter(arrow, "Diary_event", head.x, head.y);
        }
    }

    void ShowArrow(int newValue, int oldValue, bool instant)
    {
        for (Model* arrow : FindNodes("arrow_*")) {
            if (arrow->GetName() == GetArrowName(newValue)) {
                PlaySoundEffect("Mothers_Pilars_Turn");
                FadeIn(arrow, FADE_TIME);
            } else if (instant || arrow->GetName() == GetArrowName(oldValue)) {
                Fade(arrow, false, instant ? 0 : FADE_TIME);
            }
        }
    }

    void CheckAllPilars()
    {
        const auto isRight = [this](const Pillar& pillar) {
            return PuzzleFlag{PuzzleFlag::Chapter, pillar.finished}.IsSet(*this);
        };
        // A player who returns to take the figurine must not win again.
        if (!FINISHED.IsSet(*this) && std::ranges::all_of(PILLARS, isRight))
            Win();
    }

    void OpenArrowPanel(const char* ending)
    {
        CloseAndReset(m_arrowPanel);
        m_arrowPanel = PanelManager::Instance().AddPanel(std::string(m_pillar.panels) + ending);
        if (m_arrowPanel)
            m_arrowPanel->AttachTo(GetGamePanel());
    }

    // --- The rest of the board ---

    // Shows the pillar as if the player had solved it. Called if the puzzle is skipped.
    void ShowSolved()
    {
        SetTimer(RISE_TIMER, -1);
        CloseAndReset(m_arrowPanel);
        for (const char* name : {FIGURE, COMPASS.node}) {
            if (Model* node = FindNode(name); node && !node->IsVisible())
                FadeIn(node, FADE_TIME);
        }
        SetArrowValue(ReadValue("RightValue"), false);
    }

    void TakeFigurine()
    {
        if (FIGURINE_TAKEN.IsSet(*this))
            return;
        FIGURINE_TAKEN.Set(*this);
        if (CollectionOfItems* figurines = krCollectionOfFigures::Find())
            figurines->AddItem("DarkDahlia");
        Play(FindNode(FIGURINE), "figureout");
        RemoveZone(FindNode(FIGURINE_ZONE));
    }

    const Pillar& m_pillar;
    PuzzleItems m_allItems{*this, ALL_ITEMS, FINISHED};
    int m_arrowValue = NO_ARROW;
    ref<Model> m_arrowZone;
    ref<ParticleEmitter> m_sparks;
    ref<PaneObject> m_arrowPanel;
};

template <int Index>
struct OnePillar : mgMothers_Pilars {
    static inline const PuzzleTable TABLE = MakeTable(PILLARS[Index]);
    OnePillar() : mgMothers_Pilars(PILLARS[Index], TABLE) {}
};

const RegisterLevel<OnePillar<BISHOP>> bishop("PilarsBishop", "Mothers");
const RegisterLevel<OnePillar<KING>> king("PilarsKing", "Mothers");
const RegisterLevel<OnePillar<KNIGHT>> knight("PilarsKnight", "Mothers");
const RegisterLevel<OnePillar<QUEEN>> queen("PilarsQueen", "Mothers");
} // namespace
