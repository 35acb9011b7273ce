/*
 * Sends a question to a server on this machine with libcurl and returns its status and its answer
 * as JSON. Ask() turns a value into JSON and hands it to Post(), which makes a fresh connection
 * handle for every call and blocks until the answer is there or 30 seconds are over. The token
 * tells the server which game is asking, and Trust() switches later calls to https.
 */
#pragma once

#include <curl/curl.h>

#include <string>

#include "engine/store/json.h"

// One game that asks the server, and waits for what it says.
class Caller {
public:
    struct Answer {
        int status = 0;   // 0: there was none.
        Json value;
    };

    // The token is one character 64 times, so two callers with different characters are two
    // different games.
    explicit Caller(int port, char token = 'a') : port_(port), token_(64, token) {}

    std::string token() const { return token_; }
    void SetToken(std::string token) { token_ = std::move(token); }
    void Trust(std::string authority) {
        authority_ = std::move(authority);
    }   // Then it asks sealed.

    Answer Post(const std::string& path, const std::string& body) const {
        CURL* handle = curl_easy_init();
        const std::string url =
            Join(authority_.empty() ? "http" : "https", "://127.0.0.1:", port_, path);
        curl_slist* headers =
            curl_slist_append(nullptr, ("Authorization: Bearer " + token_).c_str());
        // An empty value removes the header: libcurl could else wait for a "100 Continue" before
        // it sends a larger body.
        headers = curl_slist_append(headers, "Expect:");
        std::string text;
        curl_easy_setopt(handle, CURLOPT_URL, url.c_str());
        curl_easy_setopt(handle, CURLOPT_CAINFO, authority_.c_str());
        curl_easy_setopt(handle, CURLOPT_HTTPHEADER, headers);
        curl_easy_setopt(handle, CURLOPT_POSTFIELDSIZE, static_cast<long>(body.size()));
        // libcurl keeps only the pointer, so body has to live until the call is done. The size set
        // above lets it contain zero bytes.
        curl_easy_setopt(handle, CURLOPT_POSTFIELDS, body.data());
        curl_easy_setopt(handle, CURLOPT_TIMEOUT, 30L);
        curl_easy_setopt(handle, CURLOPT_NOSIGNAL, 1L);
        curl_easy_setopt(handle, CURLOPT_WRITEDATA, &text);
        curl_easy_setopt(handle, CURLOPT_WRITEFUNCTION, Receive);
        long status = 0;
        // Without a complete answer, status stays 0.
        if (curl_easy_perform(handle) == CURLE_OK)
            curl_easy_getinfo(handle, CURLINFO_RESPONSE_CODE, &status);
        curl_slist_free_all(headers);
        curl_easy_cleanup(handle);
        std::string error;
        return {static_cast<int>(status), Json::Parse(text, &error).value_or(Json())};
    }
    template <class T>
    Answer Ask(const std::string& path, const T& question) const {
        return Post(path, ToJson(question));
    }

private:
    static size_t Receive(char* bytes, size_t, size_t count, void* text) {
        static_cast<std::string*>(text)->append(bytes, count);
        // Any other number than the one received would make libcurl break off the transfer.
        return count;
    }

    const int port_;
    std::string token_;
    std::string authority_;
};
