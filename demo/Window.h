#pragma once

// Shows the gallery in a window until it is closed.
int ShowGallery();
