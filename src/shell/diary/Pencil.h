#pragma once

#include "scene/Model.h"

// Writes the texts with the attribute "TextEffect" on a page of the diary while the player watches. If the
// page has a node "pen", it moves along with the writing. If the page is null, the functions do nothing.
class Pencil : public ref_object
{
public:
    Pencil();
    ~Pencil() override { Stop(); }

    // Hides the texts before they are written. The pen waits where they will begin.
    void HideTextEffects(const TransformNode* page);
    // Shows the texts again. Those with the effect "GraduallyShow" appear letter by letter, with the sound of
    // a pencil.
    void StartTextEffects(const TransformNode* page);
    // Completes all texts at once.
    static void FinishTextEffects(const TransformNode* page);
    // Stops the sound of the pencil.
    void Stop();

private:
    void OnWritten(TransformNode*);

    ref<Model> m_pen;
    int m_sound = 0;
};
