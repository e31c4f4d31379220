#pragma once

namespace startup {

// Joins the rooms that may not know each other: what the login, the sessions and the downloads tell goes to analytics,
// store and models.
void RegisterOutlets();
void ClearOutlets();  // those that the registry doesn't hold

}  // namespace startup
