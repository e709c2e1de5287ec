#pragma once

#include "scene/Model.h"

#include <array>

class SpriteAnim;

// The animated poses of the doll that serves as the button for hint and skip, or of the plate below her. Each
// pose is a model, usually with a flip-book, and only the current pose is visible. Bind creates the models of
// all poses in advance, because the pose changes every few seconds.
class Poses
{
public:
    enum Pose { IDLE0 = 0, IDLE1 = 1, IDLE2 = 2, USE = 3, GROW = 4, STILL = 5, COUNT = 6 };
    using ModelNames = std::array<const char*, COUNT>;

    // Replaces the control's own picture with the poses. If the control is null, all functions here do
    // nothing.
    void Bind(Model* control, const ModelNames& models);
    bool IsBound() const { return m_control.IsValid(); }

    // Plays the pose once, from its first frame. The pose GROW doesn't play: ShowProgress selects its frame.
    void Show(Pose pose);
    // True if the flip-book of the current pose has ended. Also true for GROW, whose flip-book doesn't play.
    bool HasEnded() const;
    // True if the current pose has a flip-book.
    bool IsAnimated() const { return GetFlipBook(m_shown.Get()) != nullptr; }
    void ShowProgress(int percent) { ShowProgress(m_shown.Get(), percent); }

    // Returns the model's first sprite. Null if it isn't a flip-book.
    static SpriteAnim* GetFlipBook(const Model* model);
    // Stops the model's flip-book at the frame for this percentage.
    static void ShowProgress(const Model* model, int percent);

private:
    ref<Model> m_control;
    std::array<ref<Model>, COUNT> m_models;
    ref<Model> m_shown;
};
