#pragma once

#include "scene/Model.h"

// Writes the texts of a page of the diary before the player's eyes: those with the attribute "TextEffect".
// Where the page has a node "pen", it is seen to write them. Without a page nothing happens.
class Pencil : public ref_object
{
public:
    Pencil();
    ~Pencil() override { Stop(); }

    // The texts are still to be written: the pen waits where they will begin.
    void HideTextEffects(const TransformNode* page);
    // Shows them again; those with the effect "GraduallyShow" letter by letter, and with the pencil's sound.
    void StartTextEffects(const TransformNode* page);
    // All that is left, at once.
    static void FinishTextEffects(const TransformNode* page);
    // The sound.
    void Stop();

private:
    void OnWritten(TransformNode*);

    ref<Model> m_pen;
    int m_sound = 0;
};
