/*
 * Drives the engine as a player would: it opens a level, turns nodes or names into screen points,
 * and feeds these to the pointer functions, which run frames so that the game can react. Places
 * are worked out when a call receives its arguments, so a target doesn't follow nodes that move
 * afterwards. A drag is Grab, then CarryTo, then Release, and the offset of a held item can be
 * read only between the first and the last.
 */
#include "support/LevelTest.h"

#include "core/App.h"
#include "core/RunSettings.h"
#include "input/DragDistance.h"
#include "input/Mouse.h"
#include "loading/Documents.h"
#include "support/Allocations.h"

namespace {
// Returns a point where a click hits the model. Tries the model's centre first, then a grid of points around
// it. If none of them works, returns the model's position.
math::vector2 FindHit(Model& model)
{
    const math::rect box = model.GetWorldRect();
    const math::vector2 centre = box.GetCenter();
    constexpr int steps = 16;
    // The grid has 33 columns and rows, so its outermost points stay inside the box. A box 330
    // wide gives a step of 10, and the furthest point is 160 from the centre, while the edge is at
    // 165.
    const math::vector2 step(box.GetWidth() / (2 * steps + 1), box.GetHeight() / (2 * steps + 1));
    for (int ring = 0; ring <= steps; ++ring) {
        for (int y = -ring; y <= ring; ++y) {
            // Visits only the border of the ring, because the inner points were tried before. The
            // top and bottom rows take every x, the others just their two ends. Ring 0 counts as
            // such a row, so its step is 1 and not 0, which would never end the loop.
            for (int x = -ring; x <= ring; x += std::abs(y) == ring ? 1 : 2 * ring) {
                // The pointer's position is always in whole pixels.
                const math::vector2 point(std::round(centre.x + step.x * static_cast<float>(x)),
                                          std::round(centre.y + step.y * static_cast<float>(y)));
                if (model.HitTest(point))
                    return point;
            }
        }
    }
    return model.GetPositionIn(nullptr);
}
} // namespace

void LevelTest::SetUp()
{
    Start();
    EndFirstPause();
}

void LevelTest::EndFirstPause()
{
    App::SetPause(true);
    App::SetPause(false);
    MovePointer(1279, 0);
}

void LevelTest::LoadData(const std::string& path)
{
    ASSERT_TRUE(Documents::Load(path)) << path;
}

// --- Levels ---

GameLevel* LevelTest::OpenLevel(const std::string& name, const std::string& chapter, bool closeUp)
{
    // The reference holds the level while it is being opened. The caller gets a plain pointer,
    // which keeps nothing alive.
    const ref<GameLevel> level(Manager().CreateLevel(name, chapter));
    if (level)
        Open(*level.Get(), name, chapter, closeUp);
    else
        ADD_FAILURE() << "There is no level " << name << " in " << chapter;
    return level.Get();
}

void LevelTest::Open(GameLevel& level, const std::string& name, const std::string& chapter, bool closeUp)
{
    level.SetupRoot(closeUp, name, chapter, "", "");
    level.Init(name, chapter, "", "");
    level.OnStart();
    const ref<PaneObject> panel(level.GetGamePanel());
    // A level without a panel has nothing to wait for, so it counts as ready at once.
    RunUntil([&panel] { return !panel || panel->IsActive(); }, 2);
}

void LevelTest::CloseLevel()
{
    CurrentLevel()->Close(false);
    RunFrames();
}

// --- The pointer ---

LevelTest::Place::Place(TransformNode* node)
{
    // This records a failure but doesn't stop the test, so the code after it still runs.
    if (!node)
        ADD_FAILURE() << "The test points at a node that doesn't exist";
    else
        point = node->AsModel() ? FindHit(*node->AsModel()) : node->GetPositionIn(nullptr);
}

LevelTest::Place::Place(const char* name)
{
    // The constructor for nodes sees only a null pointer, so the trace adds the missing name to
    // its message.
    SCOPED_TRACE(name);
    point = Place(FindModel(name)).point;
}

void LevelTest::PointAt(Place place)
{
    MovePointer(place.point.x, place.point.y);
    RunFrames();
}

void LevelTest::ClickOn(Place place, int button)
{
    Click(place.point.x, place.point.y, button);
}

void LevelTest::PushBlock(const std::string& block, math::vector2 way)
{
    const Place start(block);
    Grab(start);
    PointAt(start.point + way);
    Release();
    RunSeconds(0.4f);
}

void LevelTest::DragTo(Place from, Place to)
{
    Grab(from);
    // The correction needs the running drag, so it must come after Grab.
    CarryTo(GetPointerForHeldItem(to.point));
    // If the pointer has moved only a little, hold the button longer, so that the press counts as a drag.
    if ((to.point - from.point).Length() <= GetGestureDragDistance())
        RunSeconds(GetRunSettings().dragTime + 0.05f);
    Release();
}

void LevelTest::Grab(Place place)
{
    PointAt(place);
    Press();
}

void LevelTest::CarryTo(Place place)
{
    constexpr int steps = 6;
    const math::vector2 start = Mouse::Instance().GetRawPosition();
    // The last step has the factor 1 and ends exactly on the target. From x = 100 to 160, the
    // stops are 110, 120 and so on up to 160.
    for (int i = 1; i <= steps; ++i)
        PointAt(start + (place.point - start) * (static_cast<float>(i) / steps));
}

math::vector2 LevelTest::GetPointerForHeldItem(math::vector2 point)
{
    const DragRecord* held = CurrentLevel() ? CurrentLevel()->GetRunningDrag() : nullptr;
    // With an offset of (0, -50), an item meant for (300, 200) needs the pointer at (300, 250).
    // Without a snapping drag, the point is returned unchanged.
    return held && held->snapToCursor ? point - held->cursorOffset : point;
}

// --- What is seen ---

Model* LevelTest::FindModel(const std::string& name)
{
    const PaneObject* panel = CurrentLevel() ? CurrentLevel()->GetGamePanel() : nullptr;
    if (Model* own = panel ? panel->FindChild<Model>(name.c_str()) : nullptr)
        return own;
    TransformNode* node = Find(name);
    return node ? node->AsModel() : nullptr;
}

long LevelTest::CountAllocationsOfFrames(int frames)
{
    const long before = CountAllocations();
    RunFrames(frames);
    return CountAllocations() - before;
}
