#include "world/sisters/SistersTest.h"

#include "adventure/inventory/advInventory.h"

#include <bitset>

namespace {
constexpr std::size_t FUSES = 4;
} // namespace

ChapterTest::Chapter SistersTest::Describe()
{
    std::vector<Puzzle> puzzles = {{"Fusebox", [this](int moves) { SetFuses(moves); }, ReadLamps}};
    for (const std::vector<Puzzle>& more : {GetYardPuzzles(), GetUpstairsPuzzles()})
        puzzles.insert(puzzles.end(), more.begin(), more.end());
    return {.name = "Sisters",
            .isOver = [] { return GetFilm() == "Main_Sisters_Mummy"; },
            .counts = {.searches = 3, .puzzles = 6, .figurines = 2, .facts = 12},
            .puzzles = puzzles};
}

bool SistersTest::HasFuse()
{
    return advInventory::Instance().IsItemComplete("sisters_fuse");
}

std::string SistersTest::ReadLamps()
{
    std::string lamps;
    for (std::size_t fuse = 1; fuse <= FUSES; ++fuse)
        lamps += FindPanel("Main_Sisters_Corridor-02 zoom_fuse" + std::to_string(fuse)) ? '1' : '0';
    return lamps;
}

void SistersTest::SetFuses(int switches)
{
    if (HasFuse())
        UseItem("sisters_fuse", "zone_fuse_slot");
    const std::vector<Model*> all = CurrentLevel()->GetGamePanel()->FindChildren<Model>("switch_*", true);
    const auto lightsAll = [&](std::bitset<FUSES> chosen) {
        std::string lamps = ReadLamps();
        for (std::size_t each = 0; each < all.size(); ++each) {
            for (std::size_t fuse = 0; chosen[each] && fuse < FUSES; ++fuse) {
                if (all[each]->GetAttributeInt(("object" + std::to_string(fuse + 1)).c_str()) > 0)
                    lamps[fuse] = lamps[fuse] == '1' ? '0' : '1';
            }
        }
        return lamps == "1111";
    };
    unsigned chosen = 0;
    while (!lightsAll(chosen))
        ASSERT_LT(++chosen, 1u << all.size()) << "No switches light all lamps from " << ReadLamps();
    for (std::size_t each = 0; each < all.size(); ++each) {
        if (std::bitset<FUSES>(chosen)[each] && switches-- > 0)
            ClickOn(all[each]);
    }
}
