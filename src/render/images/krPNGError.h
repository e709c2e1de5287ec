#pragma once

// Leaves libpng at a fatal error; caught by whoever called the library.
struct krPNGError {
};
