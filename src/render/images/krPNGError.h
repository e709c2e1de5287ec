#pragma once

// Thrown by the callbacks of libpng after a fatal error. The function that called the library catches it.
struct krPNGError {
};
