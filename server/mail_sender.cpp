/*
 * Sends mails with codes over SMTP with libcurl, or writes them as HTML files when an outbox is
 * set. Send wraps the mail and its callback in a shared order and gives it to the workers under
 * the network's name; a worker runs Deliver or WriteFile and leaves the answer in the order. The
 * callback runs when the order is destroyed. End raises a flag that transfers under way look at,
 * then ends the workers.
 */
#include "server/mail_sender.h"

#include <curl/curl.h>

#include <csignal>
#include <ctime>
#include <filesystem>
#include <fstream>
#include <memory>
#include <random>

#include "engine/core/log.h"
#include "game/online/saves/mailer.h"

using platform::DbFail;

namespace {

constexpr Log kLog{"Mail"};
// Together less than a game waits: where the mail server is silent, it hears so.
constexpr double kPatience = 10;   // Seconds until a mail's turn comes,
constexpr long kTimeout = 15;      // and until it is on its way.
// Part of `kTimeout`, not on top of it: the longest way is 10 + 15 = 25 seconds.
constexpr long kTimeToConnect = 5;

// The date format of mail headers. gmtime_r gives UTC, which the fixed +0000 relies on, and the
// English names of days and months hold as long as the program keeps the C locale.
std::string Now() {
    const std::time_t now = std::time(nullptr);
    std::tm parts{};
    gmtime_r(&now, &parts);
    char text[40];
    std::strftime(text, sizeof text, "%a, %d %b %Y %H:%M:%S +0000", &parts);
    return text;
}

std::string NewId(const std::string& sender) {
    std::random_device random;
    // Two random numbers, then the sender from its '@' on. The sender has to hold one: substr
    // throws when find gives npos.
    return Join('<', random(), '.', random(), sender.substr(sender.find('@')), '>');
}

using Lines = std::unique_ptr<curl_slist, decltype(&curl_slist_free_all)>;

// curl copies each text, so the list may outlive `texts`.
Lines ListOf(const std::vector<std::string>& texts) {
    curl_slist* lines = nullptr;
    for (const std::string& text : texts)
        lines = curl_slist_append(lines, text.c_str());
    return {lines, curl_slist_free_all};
}

}   // namespace

MailSender::MailSender(Settings settings) : settings_(std::move(settings)) {
    // Writing to a connection that the other side has closed raises this signal, which by default
    // ends the whole process.
    std::signal(SIGPIPE, SIG_IGN);
    // Done before the first worker needs curl; otherwise the first curl_easy_init would do it, on
    // whatever thread that happens to be.
    curl_global_init(CURL_GLOBAL_ALL);
}

void MailSender::Send(const std::string& network, Mail mail, Done done) {
    // It may be dropped before its turn comes.
    struct Order {
        // This is what makes `done` run once in either case: with the worker's answer, or with the
        // one preset below if the order is let go without a run.
        ~Order() { done(answer); }
        Mail mail;
        Done done;
        Answer answer{{}, DbFail::Io, "too many mails are waiting"};
    };
    // Copies of the lambda share this one order, so `done` waits for the last of them and doesn't
    // run for each.
    const std::shared_ptr<Order> order(new Order{std::move(mail), std::move(done)});
    workers_.Run(network, kPatience, [this, order](size_t) {
        order->answer = settings_.outbox.empty() ? Deliver(order->mail) : WriteFile(order->mail);
    });
}

void MailSender::End() {
    isEnding_ = true;
    workers_.End();
}

MailSender::Answer MailSender::Deliver(const Mail& mail) {
    const std::unique_ptr<CURL, decltype(&curl_easy_cleanup)> way(curl_easy_init(),
                                                                  curl_easy_cleanup);
    CURL* const handle = way.get();
    char reason[CURL_ERROR_SIZE] = "";
    // curl may leave the buffer empty on a failure, so the warning below falls back to the general
    // text for the result.
    curl_easy_setopt(handle, CURLOPT_ERRORBUFFER, reason);
    curl_easy_setopt(handle, CURLOPT_URL, settings_.server.c_str());
    curl_easy_setopt(handle, CURLOPT_PROTOCOLS_STR, "smtp,smtps");
    // The mail fails if the server offers no TLS; a weaker setting would go on in plain text,
    // password included.
    curl_easy_setopt(handle, CURLOPT_USE_SSL, static_cast<long>(CURLUSESSL_ALL));
    curl_easy_setopt(handle, CURLOPT_SSLVERSION, static_cast<long>(CURL_SSLVERSION_TLSv1_2));
    curl_easy_setopt(handle, CURLOPT_SSL_VERIFYPEER, 1L);
    // 2 demands that the certificate bears the host's name. VERIFYPEER alone checks just who
    // signed it.
    curl_easy_setopt(handle, CURLOPT_SSL_VERIFYHOST, 2L);
    if (!settings_.authorities.empty())
        curl_easy_setopt(handle, CURLOPT_CAINFO, settings_.authorities.c_str());
    curl_easy_setopt(handle, CURLOPT_USERNAME, settings_.account.c_str());
    curl_easy_setopt(handle, CURLOPT_PASSWORD, settings_.password.c_str());
    // Keeps curl from using signals for its timeouts, which don't go well with several threads.
    curl_easy_setopt(handle, CURLOPT_NOSIGNAL, 1L);
    curl_easy_setopt(handle, CURLOPT_TIMEOUT, kTimeout);
    curl_easy_setopt(handle, CURLOPT_CONNECTTIMEOUT, kTimeToConnect);
    // A slow mail server would hold up the end.
    const auto isEnding = [](void* ending, curl_off_t, curl_off_t, curl_off_t, curl_off_t) {
        // Anything but 0 makes curl break off the transfer.
        return static_cast<std::atomic<bool>*>(ending)->load() ? 1 : 0;
    };
    // The plus turns the lambda into a plain function pointer, which a variadic call needs.
    curl_easy_setopt(handle, CURLOPT_XFERINFOFUNCTION, +isEnding);
    curl_easy_setopt(handle, CURLOPT_XFERINFODATA, &isEnding_);
    // Without this curl wouldn't call the function at all.
    curl_easy_setopt(handle, CURLOPT_NOPROGRESS, 0L);

    const Lines receivers = ListOf({Join('<', mail.address, '>')});
    const Lines headers =
        ListOf({Join("Date: ", Now()), Join("From: Trelvan <", settings_.sender, '>'),
                Join("To: <", mail.address, '>'),
                Join("Subject: ", Mailer::Subject(mail.code, mail.language)),
                Join("Message-ID: ", NewId(settings_.sender)), "Auto-Submitted: auto-generated"});
    const std::unique_ptr<curl_mime, decltype(&curl_mime_free)> parts(curl_mime_init(handle),
                                                                      curl_mime_free);
    curl_mimepart* page = curl_mime_addpart(parts.get());
    const std::string body = Mailer::Body(mail.code, mail.language);
    curl_mime_data(page, body.data(), body.size());
    curl_mime_type(page, "text/html; charset=utf-8");
    curl_mime_encoder(page, "quoted-printable");
    // curl copies strings, so this temporary may go at once. The lists and the parts it merely
    // points to: they have to live until the transfer is over.
    curl_easy_setopt(handle, CURLOPT_MAIL_FROM, Join('<', settings_.sender, '>').c_str());
    curl_easy_setopt(handle, CURLOPT_MAIL_RCPT, receivers.get());
    curl_easy_setopt(handle, CURLOPT_HTTPHEADER, headers.get());
    curl_easy_setopt(handle, CURLOPT_MIMEPOST, parts.get());

    const CURLcode result = curl_easy_perform(handle);
    if (result == CURLE_OK) return {};
    kLog.Warn("a code can't be mailed: ", reason[0] ? reason : curl_easy_strerror(result));
    return {{}, DbFail::Io, "the mail can't be sent"};
}

MailSender::Answer MailSender::WriteFile(const Mail& mail) const {
    std::error_code error;
    const auto folder = std::filesystem::absolute(settings_.outbox, error);
    std::filesystem::create_directories(folder, error);
    // A later mail to the same address replaces the earlier file.
    const auto file = folder / (mail.address + ".html");
    std::ofstream stream(file);
    stream << Mailer::Page(mail.address, mail.code, mail.language);
    // Closed before the check, since a full disk may show itself only when the buffer is written
    // out. A folder that couldn't be made shows here too, as a stream that didn't open.
    stream.close();
    if (stream) return {file.string()};
    kLog.Warn("nothing can be written into ", settings_.outbox);
    return {{}, DbFail::Io, "the mail can't be written"};
}
