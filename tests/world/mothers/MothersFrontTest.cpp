#include "world/mothers/MothersFrontTest.h"

void MothersFrontTest::SlideWards(int moves)
{
    // Blocks, and the cells that each goes to the right or down.
    constexpr std::pair<const char*, int> solution[] = {{"9_y", 1},  {"5_x", 1},  {"1_y", -1}, {"bolt_x", 1},
                                                        {"7_y", -1}, {"2_x", -1}, {"3_y", 1},  {"bolt_x", 2},
                                                        {"1_y", 1},  {"5_x", -1}, {"9_y", -1}, {"bolt_x", 1}};
    for (; m_slides < std::size(solution) && moves > 0; ++m_slides, --moves) {
        const auto& [name, cells] = solution[m_slides];
        const std::string block = std::string("block_") + name;
        const int push = cells * 70;
        const Place start(block);
        DragTo(start, start.point + (block.ends_with('x') ? math::vector2(push, 0) : math::vector2(0, push)));
    }
    RunSeconds(0.4f);
}

std::string MothersFrontTest::ListWards()
{
    std::string places;
    for (const Model* block : CurrentLevel()->GetGamePanel()->FindChildren<Model>("block_*", true))
        places += FormatString("%.0f,%.0f ", block->GetPosition().x, block->GetPosition().y);
    return places;
}
