/*
 * Plays the toy puzzles with a simulated pointer and keyboard. A test opens a board from
 * data/puzzles, or loads a changed copy of one under a new name, and a Solve function then looks
 * at the state of the models and clicks, drags or turns them. Fixed points are in the coordinates
 * of the game panel and go through OnScreen before the pointer uses them. A move can win or close
 * the level, so IsDone is usually asked before the level is touched again.
 */
#include "minigames/ToyTest.h"

#include "core/App.h"
#include "core/math/Scalar.h"
#include "input/Mouse.h"
#include "support/LogProblems.h"
#include "ui/Functors.h"
#include "ui/PanelManager.h"

#include <filesystem>

namespace {
// A Solve function that needs more rounds than this is stuck.
constexpr int ROUNDS = 30;

std::vector<Model*> FindAll(const char* pattern)
{
    return GameManager::CurrentLevel()->GetGamePanel()->FindChildren<Model>(pattern);
}
} // namespace

// --- Opening ---

void ToyTest::SetUp()
{
    GetWidth() > 0 ? StartWithPictures(GetWidth(), GetWidth() * 9 / 16) : Start();
    EndFirstPause();
    // The messages up to here belong to the start. GetMistakes skips this many lines and looks
    // only at later ones.
    m_linesOfStart = std::ssize(GetLog());
    Functors::Instance().AddAction("email_minigame", mgEMail::OnAction);
    LoadData("data/puzzles/puzzles.xml");
    PanelManager::Instance().AddPanel("ToyBar");
}

void ToyTest::OpenToy(mgBase& puzzle, const std::string& name)
{
    puzzle.SetMenuZoneRoot(Find("ToyBar"));
    Open(puzzle, name, "Toys");
}

std::string ToyTest::ReadBoard(const std::string& name)
{
    for (const auto& file : std::filesystem::directory_iterator("data/puzzles")) {
        const std::string text = ReadFile(file.path());
        const std::string end = "</Panel>";
        // The quotation mark after the name keeps a board "box" from matching "boxes". The first
        // </Panel> ends the description, so a board can't contain another panel.
        if (const std::size_t start = text.find("<Panel name=\"Toys_" + name + '"'); start != text.npos)
            return text.substr(start, text.find(end, start) + end.size() - start);
    }
    ADD_FAILURE() << "There is no board " << name;
    return "";
}

std::string ToyTest::LoadBoard(std::string description)
{
    const std::string name = "changed" + std::to_string(++m_changedBoards);
    // Replaces everything before the first '>' with a new start tag, so other attributes of the
    // panel are lost. The counter keeps the names apart: changed1, changed2 and so on.
    description.replace(0, description.find('>'), "<Panel name=\"Toys_" + name + '"');
    EXPECT_TRUE(LoadXml("<Panels>" + description + "</Panels>")) << description;
    return name;
}

std::string ToyTest::ChangeBoard(const std::string& name, const std::string& text,
                                 const std::string& replacement)
{
    std::string description = ReadBoard(name);
    // If the text doesn't occur, find returns npos and replace throws std::out_of_range, so the
    // test fails instead of playing an unchanged board.
    return LoadBoard(description.replace(description.find(text), text.size(), replacement));
}

// --- State and messages ---

math::vector2 ToyTest::OnScreen(math::vector2 point)
{
    return ConvertPoint(point, CurrentLevel()->GetGamePanel(), nullptr);
}

math::vector2 ToyTest::PlaceOf(const std::string& name)
{
    return FindModel(name)->GetPositionIn(CurrentLevel()->GetGamePanel());
}

float ToyTest::DegreesOf(const std::string& name)
{
    return RadToDeg(FindModel(name)->GetRotation());
}

void ToyTest::Store(const std::string& board, const std::string& key, int value)
{
    Profile::Instance().SetLocalInt(key, value, "Toys_" + board);
}

std::vector<std::string> ToyTest::GetMistakes() const
{
    const std::vector<std::string> log = GetLog();
    return GetLogProblems({log.begin() + m_linesOfStart, log.end()});
}

// --- Moves ---

void ToyTest::PauseAndResume()
{
    App::SetPause(true);
    App::SetPause(false);
}

void ToyTest::DoubleClickOn(Place first, Place second)
{
    ClickOn(first);
    PointAt(second);
    PressAgain();
    Release();
}

void ToyTest::SlideFigure(const std::string& figure, const std::string& slot)
{
    Grab(figure);
    // A figure travels by way of slot_cross, unless it and its slot both lie beyond x = 800. In
    // that case both stops are the slot itself.
    const bool staysEast = PlaceOf(figure).x > 800 && PlaceOf(slot).x > 800;
    for (const std::string& stop : {staysEast ? slot : "slot_cross", slot}) {
        CarryTo(stop);
        RunSeconds(1);
    }
    Release();
    RunSeconds(1);
}

// Takes the piece 40 to the right of its position and carries the pointer to a point 160 away, in
// the direction given by the angle. Seen from the piece, the pointer turns by just that angle. The
// caller has to release the button.
void ToyTest::TurnBy(const std::string& piece, float degrees)
{
    Grab(OnScreen(PlaceOf(piece) + math::vector2(40, 0)));
    CarryTo(OnScreen(PlaceOf(piece) + math::vector2(160, 0).Rotate(DegToRad(degrees))));
}

void ToyTest::LogIn(const std::u16string& name, const std::u16string& surname)
{
    for (const auto& [box, text] : {std::pair("editbox_name", name), std::pair("editbox_surname", surname)}) {
        ClickOn(box);
        Type(text);
    }
    PressButton("btn_ok");
}

void ToyTest::PressButton(const std::string& name)
{
    ClickOn(name);
    RunSeconds(0.2f);
}

void ToyTest::Dab(const std::string& target)
{
    CarryTo(target);
    RunSeconds(0.5f);
    // After Grab the button is still down, so the first dab only releases it. Later dabs have to
    // press first.
    if (!Mouse::Instance().IsDown(0))
        Press();
    Release();
}

// --- Things that are dragged ---

void ToyTest::SolveJigsaw()
{
    for (int i = 0; i < ROUNDS && !IsDone() && !Current<mgPuzzle>().GetLoosePieces().empty(); ++i) {
        Model* top = Current<mgPuzzle>().GetLoosePieces().back();
        // Drops the piece 10 beside its place in both directions, so it has to snap in.
        DragTo(top, OnScreen(mgPuzzle::GetRightPosition(top) + math::vector2(10, -10)));
    }
}

void ToyTest::SolveTrash()
{
    for (int i = 0; i < ROUNDS && !IsDone(); ++i)
        DragTo("zone_key", OnScreen({800, 400}));
}

void ToyTest::SolveMechanism()
{
    SolveJigsaw();
    for (const char* name : {"switch_dial", "switch_flap"}) {
        const auto isSet = [node = FindModel(name)] {
            return node->GetAttributeInt("Value") == node->GetAttributeInt("RightValue");
        };
        for (int i = 0; i < ROUNDS && !IsDone() && !isSet(); ++i)
            ClickOn(name);
    }
    if (!IsDone())
        DragTo("controller_heat", OnScreen({1080, 440}));
}

void ToyTest::SolveLamps()
{
    for (const std::string number : {"1", "2", "3"}) {
        if (!IsDone() && !mgSwitches::IsOn(FindModel("object" + number)))
            ClickOn("switch_" + number);
    }
}

void ToyTest::SolveTracks()
{
    // Move the red figure out of the way, then the blue figure to its target, and then the red figure to its
    // own.
    const auto isAt = [](const char* figure, const char* slot) {
        return (PlaceOf(figure) - PlaceOf(slot)).Length() < 1;
    };
    const auto move = [&](const char* figure, const char* slot) {
        if (!IsDone() && !isAt(figure, slot))
            SlideFigure(figure, slot);
    };
    // With blue in the south and red in the west, red goes straight to the east. With blue in
    // neither slot, red first makes way to the south, unless it is at slot_far. For example, from
    // blue east and red west, the moves are red south, blue west, red east.
    if (isAt("dummy_blue", "slot_south") && isAt("dummy_red", "slot_west"))
        move("dummy_red", "slot_east");
    else if (!isAt("dummy_blue", "slot_south") && !isAt("dummy_blue", "slot_west") &&
             !isAt("dummy_red", "slot_far"))
        move("dummy_red", "slot_south");
    move("dummy_blue", "slot_west");
    move("dummy_red", "slot_east");
}

void ToyTest::SolveBoxes()
{
    for (int i = 0; i < ROUNDS && !IsDone(); ++i) {
        DragTo("zone_mark", OnScreen({630 + 60 * (i % 4), 230}));
        RunSeconds(1);
    }
}

void ToyTest::SolveRails()
{
    const std::map<std::string, math::vector2> cells{
        {"item_1", {130, 130}}, {"item_2", {190, 130}}, {"item_bridge", {160, 190}}};
    for (int i = 0; i < ROUNDS && !IsDone(); ++i) {
        // Grab each item in turn, or the item that lies on top of it. In the first three of every nine
        // rounds, move the items out of the way. In the other rounds, move them to their cells.
        Grab(std::next(cells.begin(), i % 3)->first);
        const std::string& name = CurrentLevel()->GetRunningDrag()->item->GetName();
        // Keeps the distance between the pointer and the item's centre, so that the centre and not
        // the pointer lands on the cell.
        const math::vector2 hold =
            Mouse::Instance().GetRawPosition() - FindModel(name)->GetWorldRect().GetCenter();
        // Rounds 0 to 2 put the items down at x = 200, 400 and 600, rounds 3 to 8 use the cells,
        // and round 9 clears the way again.
        CarryTo(OnScreen(i % 9 < 3 ? math::vector2(200 + 200 * (i % 3), 450) : cells.at(name)) + hold);
        RunSeconds(0.5f);
        Release();
        RunSeconds(1);
    }
}

void ToyTest::SolveBlocks()
{
    PushBlock("block_gate_y", {0, -20});
    for (int i = 0; i < 2 && !IsDone(); ++i)
        PushBlock("block_bolt_x", {20, 0});
}

// --- Things that are turned ---

void ToyTest::SolvePipes()
{
    for (Model* cell : FindAll("item_*")) {
        // Three clicks are enough if each is a quarter turn. The wait gives the cell time to turn
        // before its angle is compared again.
        for (int i = 0; i < 3 && !IsDone() && !IsSameAngle(cell->GetRotation(), 0); ++i) {
            ClickOn(cell);
            RunSeconds(0.25f);
        }
    }
}

void ToyTest::SolveRings()
{
    for (const char* ring : {"item_sun", "item_moon"}) {
        if (IsDone())
            return;
        TurnBy(ring, -DegreesOf(ring));
        Release();
    }
}

void ToyTest::SolvePose()
{
    for (const char* part : {"item_head", "item_arm", "item_wheel"}) {
        if (IsDone())
            return;
        // Goes 5 degrees too far, so the puzzle has to accept an angle near the target. From 30 to
        // a target of 90, the turn is 65.
        TurnBy(part,
               static_cast<float>(FindModel(part)->GetAttributeInt("TargetAngle")) - DegreesOf(part) + 5);
        Release();
    }
}

void ToyTest::SolveEmblems()
{
    // Goes through a copy, because a click can change the selection.
    for (const RotatePlace* selected : std::vector(Current<ToyEmblems>().m_selection.Get()))
        ClickOn(selected->GetNode());
    for (const std::string number : {"1", "2", "3"}) {
        if (IsDone())
            return;
        Model* item = FindModel("item_" + number);
        if (item->GetParent()->GetName() != "place_" + number) {
            ClickOn(item);
            ClickOn("place_" + number);
            RunSeconds(1);
        }
        for (int i = 0; i < 7 && !IsDone() && !IsSameAngle(item->GetRotation(), 0); ++i) {
            ClickOn("zone_rotate_clockwise_" + number);
            RunSeconds(0.3f);
        }
    }
}

// --- Things that are chosen ---

void ToyTest::SolveDifferences()
{
    for (Model* zone : FindAll("click_zone*")) {
        if (!IsDone() && zone->IsVisible())
            ClickOn(zone);
    }
}

void ToyTest::SolveLock()
{
    // Clicks a key that isn't part of the solution until the position is back at 0, so a
    // half-entered solution does no harm.
    for (int i = 0; i < ROUNDS && Current<ToyLock>().m_position > 0; ++i)
        ClickOn("zone_item_3");
    for (const char* key : {"zone_item_0", "zone_item_2", "zone_item_1"})
        ClickOn(key);
}

void ToyTest::SolveMelody()
{
    // IsDone comes first, because Current needs an open level.
    const auto waits = [] { return IsDone() || Current<ToyMelody>().m_state == ToyMelody::State::Waiting; };
    for (int i = 0; i < ROUNDS && RunUntil(waits) && !IsDone(); ++i)
        ClickOn(Current<ToyMelody>().GetNext());
}

void ToyTest::SolvePairs()
{
    for (int i = 0; i < ROUNDS && !IsDone(); ++i) {
        std::vector<Model*> items = FindAll("item_*");
        std::erase_if(items, [](const Model* item) { return item->GetTag() == 1; });
        // Sorting by name puts the two items of a pair next to each other, so the first two that
        // are left belong together.
        std::ranges::stable_sort(items, {}, &Model::GetName);
        const Place second(items.at(1)->GetParent());
        ClickOn(items.at(0)->GetParent());
        ClickOn(second);
        RunSeconds(0.6f);
    }
}

void ToyTest::SolveSwap()
{
    for (int i = 0; i < 2 && !IsDone(); ++i) {
        const std::string name = "item_" + std::to_string(i + 1);
        // The homes are at x = 400 and 500. Moving the first item can bring the second one home
        // too, so each is checked just before its drag.
        if (const math::vector2 home(400 + 100 * i, 300); (PlaceOf(name) - home).Length() > 1)
            DragTo(name, OnScreen(home));
    }
}

void ToyTest::SolveMail()
{
    // A player who is already logged in has a mailbox, and the boxes for the name are skipped.
    if (!Current<ToyMail>().GetCurrentMailbox())
        LogIn(u"Ann", u"Lee");
    PressButton("btn_letter_reply");
    PressButton("btn_send");
}

// --- Things that are painted ---

void ToyTest::SolvePaint()
{
    Grab("brush1");
    // Each paint is taken up before the white areas that get it: red for 1 and 3, blue for 2.
    for (const char* target : {"paint_red", "white_1", "white_3", "paint_blue", "white_2"}) {
        if (!IsDone())
            Dab(target);
    }
}

void ToyTest::SolveRubbing()
{
    Grab("item_pencil");
    // Makes three strokes, at y = 215, 250 and 285, and releases the button only after the last
    // one.
    for (int y = 215; y < 300 && !IsDone(); y += 35) {
        const math::vector2 left = OnScreen({405, y});
        const math::vector2 right = OnScreen({595, y});
        PointAt(left);
        CarryTo(right);
    }
    Release();
}
