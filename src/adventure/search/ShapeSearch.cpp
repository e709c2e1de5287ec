/*
 * Keeps two lists: the shapes that Setup collects from the scene, and those chosen for the current
 * search. Add and Fill copy shapes from the first list to the second, Start then shows their
 * pictures, and Save stores the objects' tags. The tags carry the state between these steps, so
 * Fill must run before Start.
 */
#include "adventure/search/ShapeSearch.h"

#include "adventure/scene/RandomChoice.h"
#include "adventure/scene/advAdventure.h"
#include "game/profile/Profile.h"

#include <algorithm>

namespace {
constexpr math::vector2 FIRST_PICTURE(175, 569);
constexpr math::vector2 PICTURE_STEP(91, 0);
constexpr int PICTURE_SORT = 10001;

// The check for a null item matters: a shape whose object no longer exists would otherwise match
// it.
const advShapeItem* FindIn(const std::vector<advShapeItem>& shapes, const Model* item)
{
    const auto found =
        std::ranges::find(shapes, item, [](const advShapeItem& shape) { return shape.item.Get(); });
    return item && found != shapes.end() ? &*found : nullptr;
}

// An object that no longer exists counts as found.
bool IsFound(const advShapeItem& shape)
{
    return !shape.item || shape.item->GetTag() == STATE_GONE;
}
} // namespace

void ShapeSearch::Setup(Model* picture)
{
    if (!picture)
        return;
    m_scene.AddZone(picture, ZONE_SHAPE);
    // "Shape_key" gives "key". Without an underscore, find returns npos, npos + 1 is 0, and the
    // whole name is used.
    const std::string name = picture->GetName().substr(picture->GetName().find('_') + 1);
    Model* item = m_scene.FindObject(name);
    if (FindIn(m_shapes, item))
        return;
    picture->SetVisible(false);
    if (item)
        m_shapes.push_back({item, picture});
    else
        Log("No object %s for the picture %s in %s", name.c_str(), picture->GetName().c_str(),
            m_scene.GetScope().c_str());
}

bool ShapeSearch::Add(const Model* item)
{
    if (const advShapeItem* shape = FindIn(m_shapes, item); shape && !FindInPlay(item))
        m_inPlay.push_back(*shape);
    return true;
}

void ShapeSearch::Fill(int count, const SearchList& list)
{
    // Works on a copy, so that erasing and shuffling leave m_shapes intact.
    std::vector<advShapeItem> candidates = m_shapes;
    std::erase_if(candidates, [&](const advShapeItem& shape) {
        return IsFound(shape) || FindInPlay(shape.item.Get()) || list.FindIndex(shape.item.Get()) >= 0;
    });
    Shuffle(candidates);
    for (const advShapeItem& shape : candidates) {
        // Shapes that are already in play count too: with 2 in play and a count of 5, at most 3
        // are added.
        if (std::ssize(m_inPlay) < count)
            m_inPlay.push_back(shape);
    }
    // Mark the objects as chosen, so that SearchList::Fill doesn't choose them too.
    for (const advShapeItem& shape : m_inPlay) {
        if (!IsFound(shape))
            shape.item->SetTag(STATE_ASIDE);
    }
}

const advShapeItem* ShapeSearch::FindInPlay(const Model* item) const
{
    return FindIn(m_inPlay, item);
}

void ShapeSearch::Start()
{
    for (std::size_t i = 0; i < m_inPlay.size(); ++i) {
        const advShapeItem& shape = m_inPlay[i];
        if (IsFound(shape) || !shape.picture)
            continue;
        shape.picture->SetVisible(true);
        // The place depends on the index, so a skipped shape leaves a gap. The third picture is at
        // x = 175 + 2 * 91 = 357.
        shape.picture->SetPosition(FIRST_PICTURE + PICTURE_STEP * static_cast<float>(i));
        shape.picture->SetSort(PICTURE_SORT, true, true);
        shape.item->SetTag(STATE_IN_PLAY);
        m_scene.RemoveZone(shape.item.Get());
        m_scene.AddZone(shape.item.Get(), ZONE_SHAPE);
    }
}

int ShapeSearch::CountLeft() const
{
    // Goes by the pictures and not by the tags, so a shape counts until its picture is hidden.
    return static_cast<int>(std::ranges::count_if(m_inPlay, [](const advShapeItem& shape) {
        return shape.item && shape.picture && shape.picture->HasFlags(TransformNode::Visible);
    }));
}

void ShapeSearch::Save() const
{
    for (const advShapeItem& shape : m_inPlay) {
        if (!shape.item)
            continue;
        const int state = shape.item->GetTag();
        // Only positive tags get the mark: 2 is saved as 12, while 0 and negative tags are saved
        // unchanged.
        Profile::Instance().SetLocalInt(shape.item->GetName(), state > 0 ? state + SAVED_MARK : state,
                                        m_scene.GetScope());
    }
}

void ShapeSearch::DropFinished()
{
    std::erase_if(m_inPlay, IsFound);
}
