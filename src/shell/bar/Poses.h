#pragma once

#include "scene/Model.h"

#include <array>

class SpriteAnim;

// The flip-books of the hint doll, or of the plate below her: a model for each pose, of which one is shown.
// All are built once and hang on the control, since she changes her pose every few seconds for hours.
class Poses
{
public:
    enum Pose { IDLE0 = 0, IDLE1 = 1, IDLE2 = 2, USE = 3, GROW = 4, STILL = 5, COUNT = 6 };
    using ModelNames = std::array<const char*, COUNT>;

    // The poses take the place of the control's own picture. Without a control nothing here does anything.
    void Bind(Model* control, const ModelNames& models);
    bool IsBound() const { return m_control.IsValid(); }

    // Plays the pose once, from its first frame. Growing stands still: its frames follow the recharge.
    void Show(Pose pose);
    // The pose has been played to its end.
    bool HasEnded() const;
    // The pose shown has a flip-book.
    bool IsAnimated() const { return GetFlipBook(m_shown.Get()) != nullptr; }
    void ShowProgress(int percent) { ShowProgress(m_shown.Get(), percent); }

    // The first sprite of a model, when that is one.
    static SpriteAnim* GetFlipBook(const Model* model);
    // Stops it at the frame that stands for this part of the way.
    static void ShowProgress(const Model* model, int percent);

private:
    ref<Model> m_control;
    std::array<ref<Model>, COUNT> m_models;
    ref<Model> m_shown;
};
