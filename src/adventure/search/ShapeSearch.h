#pragma once

#include "scene/Model.h"

#include <vector>

class SearchList;
class advAdventure;

// An object to find, and its picture "Shape_OBJECT", which shows the player what to look for.
struct advShapeItem {
    ref<Model> item;
    ref<Model> picture;
};

// The part of a search that shows pictures instead of words.
class ShapeSearch
{
public:
    // Added to the saved state of an object that the player still has to find by its shape.
    static constexpr int SAVED_MARK = 10;

    explicit ShapeSearch(advAdventure& scene) : m_scene(scene) {}

    void Setup(Model* picture);
    // Adds the object to the search if it has a picture.
    bool Add(const Model* item);
    // Adds random shapes until the search has `count` shapes. Skips objects whose word is on the list.
    void Fill(int count, const SearchList& list);
    // Returns the shapes of this search, including those that were found on this visit.
    const std::vector<advShapeItem>& GetInPlay() const { return m_inPlay; }
    const advShapeItem* FindInPlay(const Model* item) const;

    // Shows the pictures in a row, and makes their objects clickable.
    void Start();
    // The number of pictures that are still visible.
    int CountLeft() const;
    void Save() const;
    void DropFinished();

private:
    advAdventure& m_scene;
    std::vector<advShapeItem> m_shapes;
    std::vector<advShapeItem> m_inPlay;
};
