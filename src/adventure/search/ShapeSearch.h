#pragma once

#include "scene/Model.h"

#include <vector>

class SearchList;
class advAdventure;

// An object, and the picture "Shape_OBJECT" by which it is asked for.
struct advShapeItem {
    ref<Model> item;
    ref<Model> picture;
};

// The objects of a search that shows pictures in place of words.
class ShapeSearch
{
public:
    // A saved state above this one tells that the object is searched by its shape.
    static constexpr int SAVED_MARK = 10;

    explicit ShapeSearch(advAdventure& scene) : m_scene(scene) {}

    void Setup(Model* picture);
    // Puts the shapes of this object into play.
    bool Add(const Model* item);
    // Draws shapes until so many are in play, but none of a word that is on the list.
    void Fill(int count, const SearchList& list);
    // Found ones too.
    const std::vector<advShapeItem>& GetInPlay() const { return m_inPlay; }
    const advShapeItem* FindInPlay(const Model* item) const;

    // Lines their pictures up.
    void Start();
    // The pictures that are still shown.
    int CountLeft() const;
    void Save() const;
    void DropFinished();

private:
    advAdventure& m_scene;
    std::vector<advShapeItem> m_shapes;
    std::vector<advShapeItem> m_inPlay;
};
