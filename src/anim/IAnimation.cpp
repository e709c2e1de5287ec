/*
 * Deletes the object with its last reference: after a result of 0, it is gone.
 */
#include "anim/IAnimation.h"

int IAnimation::Release()
{
    const int left = --m_references;
    if (left > 0)
        return left;
    delete this;
    return 0;
}
