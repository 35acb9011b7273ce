#pragma once

// Numbers and names are stored and reported, so members keep both.

enum class PlayMode { MAIN, DAILY, MINIGAME, MULTIPLAYER, VIP_PUZZLE };
