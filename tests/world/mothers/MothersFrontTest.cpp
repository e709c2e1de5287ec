/*
 * Solves a sliding block lock by replaying a fixed list of pushes, and writes down where the
 * blocks stand, so that two states can be compared as text.
 */
#include "world/mothers/MothersFrontTest.h"

void MothersFrontTest::SlideWards(int moves)
{
    constexpr float right = 280, down = right, left = -right, up = left;
    constexpr std::pair<const char*, float> pushes[] = {
        {"6_x", left},     {"4_y", down},     {"9_y", down}, {"5_x", right}, {"8_x", right},
        {"1_y", up},       {"bolt_x", right}, {"7_y", up},   {"2_x", left},  {"3_y", down},
        {"bolt_x", right}, {"1_y", down},     {"5_x", left}, {"9_y", up},    {"bolt_x", right}};
    for (const auto& [name, way] : pushes) {
        // Counts down before each push, so with 3 moves the fourth round returns. It also stops as
        // soon as the level is won.
        if (moves-- <= 0 || CurrentLevel()->IsWon())
            return;
        const std::string block = std::string("block_") + name;
        PushBlock(block, block.ends_with('x') ? math::vector2(way, 0.0f) : math::vector2(0.0f, way));
    }
}

std::string MothersFrontTest::ListWards()
{
    std::string places;
    for (const Model* block : CurrentLevel()->GetGamePanel()->FindChildren<Model>("block_*"))
        places += FormatString("%.0f,%.0f ", block->GetPosition().x, block->GetPosition().y);
    return places;
}
