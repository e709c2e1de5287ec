#pragma once

#include "scene/Model.h"

// Makes texts on a page of the diary appear as if somebody were writing them. These texts have the attribute
// "TextEffect". If the page has a node "pen", the pen moves along with the writing. If the page is null, the
// functions do nothing.
class Pencil : public ref_object
{
public:
    Pencil();
    ~Pencil() override { Stop(); }

    // Hides the texts before they are written. The pen waits where the writing will begin.
    void HideTextEffects(const TransformNode* page);
    // Shows the texts again. Texts with the effect "GraduallyShow" appear letter by letter, with the sound of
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
