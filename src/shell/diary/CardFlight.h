#pragma once

#include "scene/Model.h"
#include "ui/PaneObject.h"

#include <functional>
#include <utility>
#include <vector>

// The flight of a new fact or clue from the scene into the open diary. A text flies straight to its place on
// the page. A picture first flies to the middle of the screen, which turns dark. Then the book appears around
// the picture, which moves to its place.
//
// Input is blocked during the flight. If the flight is destroyed early, everything moves to its final place
// at once.
class CardFlight : public ref_object
{
public:
    // `card` is the scene's node for the fact or clue. The node that flies is `image`, a part of the book. It
    // starts with the position, scale and angle of `card`. `landed` is called at the end, and may delete the
    // flight.
    CardFlight(PaneObject& book, Model& image, Model& card, std::function<void()> landed);
    ~CardFlight() override;
    CardFlight(const CardFlight&) = delete;
    CardFlight& operator=(const CardFlight&) = delete;

private:
    // In the coordinates of m_image's parent.
    struct Pose {
        math::vector2 position;
        math::vector2 scale;
        float rotation;
    };
    using Step = void (CardFlight::*)(TransformNode*);

    static Pose GetPose(const Model& node);
    void SetPose(const Pose& pose);
    // Centres m_image on a point of the screen, and returns its new pose.
    Pose CentreOn(math::vector2 point, math::vector2 scale, float rotation);
    Animator* Fly(const Pose& to, float seconds, Step then);
    void ShiftOtherModels();
    void ShiftModelsBack();
    void Darken();

    void OnCardArrived(TransformNode*);
    void FadeInRest(int);
    void OnBookFadedIn(TransformNode*);
    void FlyBookBack(int);
    void OnFlightDone(TransformNode*);

    ref<PaneObject> m_book;
    ref<Model> m_image;
    Pose m_home;
    std::vector<std::pair<ref<Model>, math::vector2>> m_shifted;
    ref<Model> m_blackScreen;
    std::function<void()> m_landed;
};
