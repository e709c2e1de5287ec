#pragma once

// Thrown after a fatal error in libpng. The function that called the library catches it.
struct krPNGError {
};
