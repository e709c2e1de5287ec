#include "minigames/turning/mgRotateItems.h"
#include "puzzles/FramedPuzzle.h"
#include "puzzles/Glint.h"
#include "puzzles/sisters/SistersShared.h"

namespace {
// The zones of the two places that are empty at first. Each of the two emblems fits in both places.
constexpr char SLOTS[] = "zone_place_*";
constexpr char SOUND_EMBLEM[] = "Sisters_UPSTAIRS_snake_emblems";

const PuzzleTable TABLE = {
    .items = {{.name = "sisters_snake_emblem1",
               .added = {PuzzleFlag::Level, "item_snake_1_Added"},
               .mirror = {PuzzleFlag::Global, "sisters_snake_emblem1_Added"},
               .node = "item_snake_1",
               .target = SLOTS,
               .sound = SOUND_EMBLEM},
              {.name = "sisters_snake_emblem2",
               .added = {PuzzleFlag::Level, "item_snake_2_Added"},
               .mirror = {PuzzleFlag::Global, "sisters_snake_emblem2_Added"},
               .node = "item_snake_2",
               .target = SLOTS,
               .sound = SOUND_EMBLEM}},
    .missingItemText = "$ID_HINT_SISTERS_GORGON_LACKING",
    .itemsAtHandText = "$ID_HINT_SISTERS_GORGON_AT_HAND",
    .finished = {PuzzleFlag::Global, SNAKES_JOINED},
    .lockTime = 3,
    .returnTo = "night",
};

// The Gorgon's hair consists of discs, which the player swaps and turns until the snakes join up. Two of the
// discs are emblems that the player has to find and insert. Until then, nothing can be moved.
class mgSisters_Gorgona : public FramedPuzzle<mgRotateItems>
{
public:
    mgSisters_Gorgona() : FramedPuzzle(TABLE) { m_angleStep = 30; }

    void Init(const std::string& level, const std::string& chapter, const std::string& previousLevel,
              const std::string& previousChapter) override
    {
        FramedPuzzle::Init(level, chapter, previousLevel, previousChapter);
        if (IsOver())
            return;
        if (IsBonusReplay()) {
            PlaceMissingDisc("item_snake_2", "place_snake_1");
            PlaceMissingDisc("item_snake_1", "place_snake_3");
        } else if (!m_items.AreAllIn()) {
            for (Model* slot : FindEmptySlots())
                AddZone(slot);
            ShowRotateZones(false, false);
            SetSwapEnabled(false);
            m_glint.Prepare(GetGamePanel());
        }
    }

    bool OnZoneClick(Model* zone, int touch) override
    {
        if (!FindEmptyPlace(zone))
            return FramedPuzzle::OnZoneClick(zone, touch);
        ShowTutorialText("$ID_HINT_SISTERS_GORGONA_GAME_SLOT");
        return true;
    }

    bool Update(float time) override
    {
        if (!FramedPuzzle::Update(time))
            return false;
        if (m_glint.Update(time))
            m_glint.Show(PickEmptyPlace());
        return true;
    }

    void OnWin() override
    {
        // If the puzzle is skipped, show all discs in their right places.
        ShowRotateZones(false, false);
        for (Model* piece : FindNodes("item_*")) {
            if (RotatePlace* place = FindPlace(GetItemKey(piece))) {
                piece->RemoveAnimators();
                place->SetItem(piece);
                piece->SetRotation(0);
                piece->SetVisible(true);
                Tint(piece, COLOR_PLAIN);
            }
        }
        FramedPuzzle::OnWin();
    }

protected:
    // True for the zone of an empty place: a click on this zone only explains that a disc is missing.
    bool CannotMoveYet(const Model* zone) const override { return NameContains(*zone, "zone_place_"); }

    bool TakesItem(const NeededItem&, Model* target) override { return FindEmptyPlace(target) != nullptr; }

    void OnItemInserted(const NeededItem& emblem, Model* slot) override
    {
        if (Model* piece = FindItem(emblem.node)) {
            piece->SetVisible(true);
            PutItem(FindEmptyPlace(slot), piece, false);
        }
        m_glint.Stop();
        RemoveDropZone(slot);
        RemoveZone(slot);
        OnEmblemInserted();
    }

    void Select(RotatePlace* place) override
    {
        PlaySoundEffect(SOUND_SWITCH);
        FramedPuzzle::Select(place);
    }

    void Unselect(RotatePlace* place) override
    {
        PlaySoundEffect(SOUND_SWITCH);
        FramedPuzzle::Unselect(place);
    }

    void OnPlaceSolved(RotatePlace* place, bool quiet) override
    {
        if (!quiet)
            PlaySoundEffect(SOUND_FITS);
        for (Model* arrow : FindNodes("zone_rotate_*_" + GetItemKey(place->GetItem())))
            Fade(arrow, false, quiet ? 0 : 0.3f);
    }

private:
    // Returns the empty place to which this zone belongs. Null if the place isn't empty, or if the zone
    // belongs to no place.
    RotatePlace* FindEmptyPlace(const Model* zone)
    {
        if (!zone || !NameContains(*zone, "zone_place_"))
            return nullptr;
        RotatePlace* place = FindPlace(zone->GetName().substr(std::string_view("zone_").size()));
        return place && !place->GetItem() ? place : nullptr;
    }

    std::vector<Model*> FindEmptySlots()
    {
        std::vector<Model*> slots = FindNodes(SLOTS);
        std::erase_if(slots, [this](const Model* slot) { return !FindEmptyPlace(slot); });
        return slots;
    }

    void PlaceMissingDisc(const char* piece, const char* placeName)
    {
        if (RotatePlace* place = FindPlace(placeName); place && !place->GetItem())
            place->SetItem(FindItem(piece));
    }

    // Returns a random empty place, or null if there is none.
    Model* PickEmptyPlace()
    {
        Model* chosen = nullptr;
        int empty = 0;
        for (RotatePlace& place : m_places) {
            if (!place.GetItem() && m_random.NextBelow(++empty) == 0)
                chosen = place.GetNode();
        }
        return chosen;
    }

    void OnEmblemInserted()
    {
        if (!m_items.AreAllIn())
            return;
        ShowRotateZones(true, true);
        SetSwapEnabled(true);
        for (RotatePlace& place : m_places) {
            if (place.CheckPlaced())
                OnPlaceSolved(&place, false);
        }
        CheckAllPlaced();
    }

    Glint m_glint;
};

const RegisterLevel<mgSisters_Gorgona> registration("Gorgona", "Sisters");
} // namespace
