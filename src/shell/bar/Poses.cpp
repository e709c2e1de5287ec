/*
 * Gives a control one model for each pose and shows at most one of them at a time. Bind comes
 * first: it finds or creates the models and hides them all. Show then swaps the visible model and
 * rewinds its flip-books. HasEnded and ShowProgress look only at the model's first sprite, while
 * Show goes through all sprites.
 */
#include "shell/bar/Poses.h"

#include "scene/sprites/SpriteAnim.h"

namespace {
Model* FindOrBuild(Model& control, const char* name)
{
    // Use the existing model if the previous bar has already created it in the same panel.
    if (Model* built = control.FindDirectChild<Model>(name))
        return built;
    Model* model = Model::Create(&control);
    model->SetName(name);
    model->SetFadeable(control.IsFadeable());
    // The model is returned even if this fails, so the pose still has an entry that Show can
    // select.
    if (!model->SetModelByName(name))
        LogOnce(name, "no model %s for %s of the bar: nothing is shown there", name,
                control.GetName().c_str());
    model->SetSpriteAnimsMode(true, false);
    return model;
}
} // namespace

void Poses::Bind(Model* control, const ModelNames& models)
{
    *this = {};
    m_control = control;
    if (!control)
        return;
    for (std::size_t pose = 0; pose < models.size(); ++pose) {
        m_models[pose] = FindOrBuild(*control, models[pose]);
        // A model taken over from the previous bar may still be visible.
        m_models[pose]->SetVisible(false);
    }
    // Restore the control's area, which ClearDescriptionSprites also clears.
    const math::rect area = control->GetLocalRect();
    control->ClearDescriptionSprites();
    control->SetLocalRect(area.GetMin(), area.GetMax());
}

void Poses::Show(Pose pose)
{
    if (m_shown)
        m_shown->SetVisible(false);
    m_shown = m_models[pose];
    if (!m_shown)
        return;
    m_shown->SetVisible(true);
    for (int i = 0; i < m_shown->GetSpriteCount(); ++i) {
        if (auto* flipBook = dynamic_cast<SpriteAnim*>(m_shown->GetSprite(i))) {
            flipBook->SetTime(0);
            flipBook->SetPlaying(pose != GROW);
        }
    }
}

bool Poses::HasEnded() const
{
    const SpriteAnim* flipBook = GetFlipBook(m_shown.Get());
    return flipBook && !flipBook->IsPlaying();
}

SpriteAnim* Poses::GetFlipBook(const Model* model)
{
    return model ? dynamic_cast<SpriteAnim*>(model->GetSprite(0)) : nullptr;
}

void Poses::ShowProgress(const Model* model, int percent)
{
    if (SpriteAnim* flipBook = GetFlipBook(model)) {
        flipBook->SetPlaying(false);
        // With 31 frames, 50 percent gives 30 * 50 / 100 = 15, and 100 percent gives 30, the last
        // frame.
        flipBook->SetFrame(static_cast<int>(std::int64_t{flipBook->GetFrameCount() - 1} * percent / 100));
    }
}
