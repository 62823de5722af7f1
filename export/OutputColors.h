#pragma once

class RBaseEnt;

// Plain colours for a light output, until they are restored.
void SaveOutputColors(RBaseEnt& chart);
void RestoreOutputColors(RBaseEnt& chart);
