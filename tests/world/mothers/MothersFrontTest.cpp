#include "world/mothers/MothersFrontTest.h"

void MothersFrontTest::SlideWards(int moves)
{
    // Blocks, and the cells that each goes to the right or down.
    constexpr std::pair<const char*, int> solution[] = {{"9_y", 1},  {"5_x", 1},  {"1_y", -1}, {"bolt_x", 1},
                                                        {"7_y", -1}, {"2_x", -1}, {"3_y", 1},  {"bolt_x", 2},
                                                        {"1_y", 1},  {"5_x", -1}, {"9_y", -1}, {"bolt_x", 1}};
    for (const auto& [name, cells] : solution) {
        if (moves-- == 0)
            return;
        const std::string block = std::string("block_") + name;
        const int push = cells * 70;
        const Place start(block);
        DragTo(start, start.point + (block.ends_with('x') ? math::vector2(push, 0) : math::vector2(0, push)));
    }
    RunSeconds(0.4f);
}
