#include "startup/RunGame.h"

int main(int count, char** arguments) { return startup::RunGame({arguments + 1, arguments + count}); }
