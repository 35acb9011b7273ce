/*
 * Turns an entry's text into Base64 of AES-encrypted UTF-16, and back. Encrypt goes from UTF-8 to
 * UTF-16, through Crypt, to Base64; Decrypt takes the same steps in reverse and gives None as soon
 * as one of them fails. Both get their secret from SecretOf, which derives it from the entry's key
 * and remembers it for the run behind a mutex. Prepare only fills that memory early, on workers,
 * so neither call has to wait for it.
 */
#include "engine/store/pref_cipher.h"

#include <openssl/evp.h>

#include <mutex>
#include <thread>

#include "engine/core/letters.h"
#include "engine/core/worker.h"

namespace {

// Both belong to the stored format: another value makes every saved game unreadable.
constexpr int kKeySalt = 734'291'586;
constexpr unsigned char kDerivationSalt[13] = {0x54, 0x1e, 0xa7, 0x62, 0xc9, 0x3d, 0x08,
                                               0xf1, 0x8b, 0x45, 0x90, 0x2c, 0xde};
// Part of the stored format as well, and what makes a key slow to prepare: another count derives
// other secrets.
constexpr int kRounds = 1000;

// An AES-256 key and the vector that CBC begins with.
using Secret = std::array<unsigned char, 32 + 16>;

// The MD5 of the salted key, written as 32 lower-case hex digits, is the password for PBKDF2. Its
// 48 bytes are the AES key, then the 16 of the vector. Nothing random goes in, so a later run gets
// the same secret from the same key.
Secret Derive(std::string_view key) {
    std::string salted = Join(key, kKeySalt);
    unsigned char digest[EVP_MAX_MD_SIZE];
    unsigned size = 0;
    EVP_Digest(salted.data(), salted.size(), digest, &size, EVP_md5(), nullptr);
    std::string password;
    for (unsigned i = 0; i < size; ++i) {
        constexpr char kHex[] = "0123456789abcdef";
        password += kHex[digest[i] >> 4];
        password += kHex[digest[i] & 15];
    }
    Secret secret;
    PKCS5_PBKDF2_HMAC_SHA1(password.data(), static_cast<int>(password.size()), kDerivationSalt,
                           sizeof kDerivationSalt, kRounds, secret.size(), secret.data());
    return secret;
}

struct Prepared {
    std::mutex mutex;
    std::unordered_map<std::string, Secret> secrets;
};

// Leaked: workers may still prepare keys when the program ends.
Prepared& ThePrepared() {
    static Prepared* prepared = new Prepared;
    return *prepared;
}

// Derives outside the lock, so that workers can prepare different keys at the same time. Two
// threads may derive the same key at once; emplace then keeps the first result, which equals the
// second. The secret is returned as a copy, so nobody reads the map without the lock.
Secret SecretOf(std::string_view key) {
    Prepared& prepared = ThePrepared();
    std::string name(key);
    {
        std::lock_guard lock(prepared.mutex);
        auto found = prepared.secrets.find(name);
        if (found != prepared.secrets.end()) return found->second;
    }
    Secret secret = Derive(key);
    std::lock_guard lock(prepared.mutex);
    return prepared.secrets.emplace(std::move(name), secret).first->second;
}

// Low byte first, without a byte order mark: "A" becomes 41 00. A letter from 0x10000 up becomes
// two units: 0x1F600 leaves 0xF600, whose upper bits give D83D and lower ten bits DE00.
std::string ToUtf16(std::string_view text) {
    std::string bytes;
    bytes.reserve(text.size() * 2);
    auto add = [&bytes](char32_t unit) {
        bytes += static_cast<char>(unit & 255);
        bytes += static_cast<char>(unit >> 8);
    };
    while (!text.empty()) {
        char32_t letter = Letters::Next(text);
        if (letter < 0x10000) {
            add(letter);
        } else {
            add(0xD800 + ((letter - 0x10000) >> 10));
            add(0xDC00 + ((letter - 0x10000) & 0x3FF));
        }
    }
    return bytes;
}

std::optional<std::string> FromUtf16(std::string_view bytes) {
    if (bytes.size() % 2 != 0) return std::nullopt;
    auto unit = [bytes](size_t at) -> char32_t {
        // Through uint8_t, as a negative char would fill the upper bits with ones.
        return static_cast<uint8_t>(bytes[at]) | static_cast<uint8_t>(bytes[at + 1]) << 8;
    };
    std::string text;
    for (size_t i = 0; i < bytes.size(); i += 2) {
        char32_t letter = unit(i);
        if (letter >= 0xD800 && letter < 0xE000) {   // One half of a pair.
            i += 2;
            // A first half at the very end gets 0 for its partner, which the next test refuses.
            char32_t low = i < bytes.size() ? unit(i) : 0;
            if (letter >= 0xDC00 || low < 0xDC00 || low >= 0xE000) return std::nullopt;
            // D83D and DE00 give 0x10000 + 0xF400 + 0x200 = 0x1F600.
            letter = 0x10000 + ((letter - 0xD800) << 10) + (low - 0xDC00);
        }
        Letters::Append(text, letter);
    }
    return text;
}

// AES-256 in CBC mode with PKCS#7 padding. None when the padding isn't right.
std::optional<std::string> Crypt(const Secret& secret, std::string_view in, bool encrypt) {
    std::unique_ptr<EVP_CIPHER_CTX, void (*)(EVP_CIPHER_CTX*)> context(EVP_CIPHER_CTX_new(),
                                                                       EVP_CIPHER_CTX_free);
    // Padding adds 1 to 16 bytes: 32 bytes of text need 48.
    std::string out(in.size() + 16, '\0');
    auto* to = reinterpret_cast<unsigned char*>(out.data());
    auto* from = reinterpret_cast<const unsigned char*>(in.data());
    // When decrypting, Update holds the last block back until Final has checked its padding. So
    // Final writes behind the first `done` bytes, and the length is the sum of both.
    int done = 0, last = 0;
    bool ok = EVP_CipherInit_ex(context.get(), EVP_aes_256_cbc(), nullptr, secret.data(),
                                secret.data() + 32, encrypt) == 1 &&
              EVP_CipherUpdate(context.get(), to, &done, from, static_cast<int>(in.size())) == 1 &&
              EVP_CipherFinal_ex(context.get(), to + done, &last) == 1;
    if (!ok) return std::nullopt;
    out.resize(done + last);
    return out;
}

}   // namespace

std::string PrefCipher::Encrypt(std::string_view key, std::string_view text) {
    return ToBase64(Crypt(SecretOf(key), ToUtf16(text), true).value());
}

std::optional<std::string> PrefCipher::Decrypt(std::string_view key, std::string_view stored) {
    auto sealed = FromBase64(stored);
    // Even an empty text is encrypted to one block of padding, so no bytes at all can't come from
    // Encrypt.
    if (!sealed || sealed->empty()) return std::nullopt;
    auto plain = Crypt(SecretOf(key), *sealed, false);
    return plain ? FromUtf16(*plain) : std::nullopt;
}

void PrefCipher::Prepare(std::vector<std::string> keys, std::function<void()> done) {
    auto shared = std::make_shared<const std::vector<std::string>>(std::move(keys));
    // The count may be 0 when it is unknown. Without a task, `done` would never be called.
    const size_t cores = std::max(1u, std::thread::hardware_concurrency());
    auto left = std::make_shared<size_t>(cores);
    for (size_t core = 0; core < cores; ++core) {
        const auto prepare = [shared, core, cores] {
            // Every task takes each cores-th key: of 10 keys on 4 cores, task 1 takes 1, 5 and 9.
            // A task without keys still counts down, so `done` also follows an empty list.
            for (size_t i = core; i < shared->size(); i += cores)
                SecretOf((*shared)[i]);
        };
        Worker::Run(prepare, [left, done] {
            // A plain number, not an atomic one: these calls must all come on one thread.
            if (--*left == 0) done();
        });
    }
}

std::string ToBase64(std::string_view bytes) {
    std::string text((bytes.size() + 2) / 3 * 4 + 1, '\0');   // The call ends it with a zero.
    int size = EVP_EncodeBlock(reinterpret_cast<unsigned char*>(text.data()),
                               reinterpret_cast<const unsigned char*>(bytes.data()),
                               static_cast<int>(bytes.size()));
    text.resize(size);
    return text;
}

std::optional<std::string> FromBase64(std::string_view text) {
    if (text.size() % 4 != 0) return std::nullopt;
    std::string bytes(text.size() / 4 * 3, '\0');
    int size = EVP_DecodeBlock(reinterpret_cast<unsigned char*>(bytes.data()),
                               reinterpret_cast<const unsigned char*>(text.data()),
                               static_cast<int>(text.size()));
    if (size < 0) return std::nullopt;
    // The decoder counts padding as zero bytes: "QQ==" gives 3, of which only 1 is real.
    size_t padding = text.ends_with("==") ? 2 : text.ends_with('=') ? 1 : 0;
    bytes.resize(size - padding);
    return bytes;
}
