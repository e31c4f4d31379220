#include "startup/RunGame.h"

int main(int count, char** arguments) { return startup::RunGame(count, arguments); }
