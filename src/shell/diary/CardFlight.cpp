#include "shell/diary/CardFlight.h"

#include "adventure/travel/advGameManager.h"
#include "anim/Animator.h"
#include "shell/diary/DairyFactAnims.h"

#include <cstring>

namespace {
constexpr int ABOVE_ALL = 1500000;
constexpr math::vector2 SCREEN_CENTRE(640, 360);
constexpr math::vector2 OUT_OF_VIEW(10000, 0);

// Seconds. FIRST_MOVE is the flight from the scene. STEP is the length of each later step, and of the pause
// before it.
constexpr float FIRST_MOVE = 0.6f;
constexpr float STEP = 0.4f;

// Blocks input a little longer than necessary, so that no click gets through between two steps.
void BlockInputFor(float seconds)
{
    advGameManager::Instance().BlockInput(seconds + 0.2f);
}

bool IsText(const Model& card)
{
    const char* type = card.GetAttributeString("fact_type");
    return type && std::strstr(type, "text");
}
} // namespace

CardFlight::CardFlight(PaneObject& book, Model& image, Model& card, std::function<void()> landed)
    : m_book(&book), m_image(&image), m_home(GetPose(image)), m_landed(std::move(landed))
{
    const Pose alone = CentreOn(SCREEN_CENTRE, {1, 1}, 0);
    CentreOn(card.GetWorldRect().GetCenter(), card.GetScale(), card.GetRotation());
    image.SetVisible(true);
    image.AddSort(ABOVE_ALL, true);

    const bool text = IsText(card);
    if (Animator* animator = text ? Fly(m_home, FIRST_MOVE, &CardFlight::OnFlightDone)
                                  : Fly(alone, FIRST_MOVE, &CardFlight::OnCardArrived))
        animator->AddByName("fact_fly");
    if (!text) {
        ShiftOtherModels();
        Darken();
    }
    BlockInputFor(text ? FIRST_MOVE : FIRST_MOVE + STEP);
}

CardFlight::~CardFlight()
{
    ShiftModelsBack();
    if (m_blackScreen)
        m_blackScreen->Release();
    if (!m_image)
        return;
    m_image->RemoveAnimators();
    SetPose(m_home);
    m_image->AddSort(-ABOVE_ALL, true);
    m_image->SetInheritColor(true, false);
}

CardFlight::Pose CardFlight::GetPose(const Model& node)
{
    return {node.GetPosition(), node.GetScale(), node.GetRotation()};
}

CardFlight::Pose CardFlight::CentreOn(math::vector2 point, math::vector2 scale, float rotation)
{
    SetPose({{}, scale, rotation});
    m_image->SetWorldPosition(point - (m_image->GetWorldRect().GetCenter() - m_image->GetWorldPosition()));
    return GetPose(*m_image.Get());
}

void CardFlight::SetPose(const Pose& pose)
{
    m_image->SetPosition(pose.position);
    m_image->SetScale(pose.scale);
    m_image->SetRotation(pose.rotation);
}

Animator* CardFlight::Fly(const Pose& to, float seconds, Step then)
{
    const Pose from = GetPose(*m_image.Get());
    Animator* animator = m_image->MoveToWithCallback(to.position, seconds, then, this);
    if (animator) {
        animator->Add(new DairyFactScaleAnim(from.scale, to.scale));
        animator->Add(new DairyFactRotateAnim(from.rotation, to.rotation));
    }
    return animator;
}

// Moves the book's models out of view, except the flying image. Don't hide them instead, because the book
// shows and hides them itself.
void CardFlight::ShiftOtherModels()
{
    for (Model* model : m_book->FindChildren<Model>("*")) {
        if (model->IsDescendantOf(m_image.Get()) || m_image->IsDescendantOf(model))
            continue;
        m_shifted.emplace_back(model, model->GetPosition());
        model->SetPosition(model->GetPosition() + OUT_OF_VIEW);
    }
}

void CardFlight::ShiftModelsBack()
{
    for (const auto& [model, position] : std::exchange(m_shifted, {})) {
        if (model)
            model->SetPosition(position);
    }
}

void CardFlight::Darken()
{
    m_blackScreen = Model::Create(nullptr);
    m_blackScreen->SetName("Black_screen");
    m_blackScreen->SetModelByName("Black_screen");
    m_blackScreen->AddSort(ABOVE_ALL - 1, true);
    m_blackScreen->PlayAnimation("fadeinaa", FIRST_MOVE);
}

// --- The later steps of a picture's flight ---

void CardFlight::OnCardArrived(TransformNode*)
{
    GameManager::Current()->AddDelayedCall(STEP, 0, &CardFlight::FadeInRest, this, false);
}

void CardFlight::FadeInRest(int)
{
    // Don't animate a book that is closing. A new animation would cut short its fade-out, which destroys the
    // book at its end.
    if (!m_book || m_book->IsClosing() || !m_image)
        return;
    ShiftModelsBack();
    m_book->PlayAnimationWithCallback("fadein", STEP, &CardFlight::OnBookFadedIn, this);
    if (m_blackScreen)
        m_blackScreen->PlayAnimation("fadeout2", STEP);
    m_image->SetInheritColor(false, false);
    m_image->SetColor(0xFFFFFFFF, TransformNode::ColorAndAlpha);
    BlockInputFor(STEP + STEP);
}

void CardFlight::OnBookFadedIn(TransformNode*)
{
    GameManager::Current()->AddDelayedCall(STEP, 0, &CardFlight::FlyBookBack, this, false);
}

void CardFlight::FlyBookBack(int)
{
    if (!m_image)
        return;
    Fly(m_home, STEP, &CardFlight::OnFlightDone);
    BlockInputFor(STEP);
}

void CardFlight::OnFlightDone(TransformNode*)
{
    std::exchange(m_landed, nullptr)();
}
