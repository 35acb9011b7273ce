#pragma once

#include "platform/content_server.h"

namespace platform {

// What English words mean, at paths such as "/v4/word.json/tea/definitions?limit=200": a JSON list
// of records with `word`, `text`, `partOfSpeech` and `attributionText`.
// The service at the address that the settings give as "definitionsServer"; without it the game's
// own dictionary, which needs no network.
ContentServer& DefaultDefinitions();

}   // namespace platform
