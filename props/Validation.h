#pragma once

// Whether a chart type has a property; a refusal is reported, but not for the surface graph.
bool ValidateProperty(int nObjectType, unsigned nId);
