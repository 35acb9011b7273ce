/*
 * Tests the preference store from its values down to its files. The fixture opens the game's store
 * on a stage of its own and collects the keys reported as unreadable; the tests set values,
 * restart or damage files, and read again. The store lies in a main file and a copy, each with a
 * log, and much depends on which of these four holds the newest state. HeldStore puts the same set
 * under another name, held.db, and works on it through StoreFiles, so that locks and failing disks
 * can come between a read and a write.
 */
#include "engine/store/preference_store.h"

#include <gtest/gtest.h>
#include <sys/resource.h>

#include <csignal>
#include <fstream>
#include <thread>

#include "engine/store/database.h"
#include "engine/store/files.h"
#include "engine/store/pref_cipher.h"
#include "engine/store/preference_array.h"
#include "engine/store/store_files.h"
#include "tests/store/silent_disk.h"
#include "tests/test_stage.h"

namespace {

namespace fs = std::filesystem;

// A fresh fixture is made for each test. Its members are made in the order they stand, so the
// stage exists before the path is asked for.
class PreferenceStore : public testing::Test {
protected:
    void SetUp() override {
        Restart();
        // A trailing "!" in reports_ means that the listener was called with `tell` set.
        listener_ = CPlayerPrefs::onUnreadable.Connect([this](const std::string& key, bool tell) {
            reports_.push_back(Join(key, tell ? "!" : ""));
        });
    }
    void TearDown() override { CPlayerPrefs::onUnreadable.Disconnect(listener_); }

    // Opens again without closing first. Tests count on values set just before to be found
    // afterwards, even if no frame has ended.
    void Restart() { CPlayerPrefs::Open(); }

    // What lies in the file, or "" for none.
    std::string Stored(const std::string& key) {
        CPlayerPrefs::SaveAndWait();
        for (const char* log : {"", "-wal"}) {   // The game keeps its file to itself.
            fs::copy_file(file_.string() + log, file_.string() + "2" + log,
                          fs::copy_options::overwrite_existing);
        }
        Database database = Database::Open(file_.string() + "2");
        Statement rows = database.Prepare("SELECT value FROM prefs WHERE key = ?");
        rows.Start(key);
        return rows.Next() ? rows.Text(0) : "";
    }
    // In both files.
    void Damage(const std::string& key, const std::string& value) {
        CPlayerPrefs::Close();
        // An intact copy could otherwise supply the sound value at the next start and hide the
        // damage.
        Files::Delete("player.db.copy");
        // The connection is a temporary, closed at the end of this statement and so before the
        // game opens the file again.
        Database::Open(file_).Run("REPLACE INTO prefs (key, value) VALUES (?, ?)", key, value);
        Restart();
    }

    TestStage stage_;
    fs::path file_ = Files::PathOf("player.db");
    std::vector<std::string> reports_;
    int listener_ = 0;
};

TEST_F(PreferenceStore, KeepsTheStoredForm) {
    struct Case {
        const char *key, *text, *stored;
    };
    // The expected texts are literals, so a cipher that changed but still read its own output
    // would fail here: stores already on a device have to stay readable.
    for (const Case& c : {
             Case{"coins", "200", "EE1pfBHMxiIPFcTfHZObvQ=="},
             Case{"score_User", "-7", "SIME40WWhME3ikkCl0i55A=="},
             Case{"EmailUserLogin", "é@ü.de 🦋",
                  "xTsGDW0doqRZa+jA9IkLNmWS0YHerj0SekgOegjS45E="},
             Case{"name", "", "OdihA+Y8d2+SYEwl2nKt1g=="},
         }) {
        EXPECT_EQ(PrefCipher::Encrypt(c.key, c.text), c.stored);
        EXPECT_EQ(PrefCipher::Decrypt(c.key, c.stored), c.text);
    }
    CPlayerPrefs::SetInt("coins", 200);
    CPlayerPrefs::SetDouble("show_ads_time", 1234567890.5);
    CPlayerPrefs::SetPlainInt("ID_Language_Select", 2);
    CPlayerPrefsArray::SetIntArray("pan_word_indexes_1_12_3", {0, 2});
    EXPECT_EQ(Stored("coins"), "EE1pfBHMxiIPFcTfHZObvQ==");
    // Doubles and plain ints lie in the file as readable numbers, while the int above and the
    // array below are encrypted.
    EXPECT_EQ(Stored("show_ads_time"), "1234567890.5");
    EXPECT_EQ(Stored("ID_Language_Select"), "2");
    EXPECT_EQ(Stored("pan_word_indexes_1_12_3"), "uPvV9hM1SvvCPRYGXW3PdXh+YI+hsm1j+m314ljlW5A=");
}

TEST_F(PreferenceStore, ReadsBackAfterARestart) {
    CPlayerPrefs::SetInt("int", -2'000'000'000);
    CPlayerPrefs::SetBool("bool", true);
    CPlayerPrefs::SetFloat("float", 0.1f);
    CPlayerPrefs::SetString("text", "Übung|1");
    // Too large for a double to hold exactly: a detour through one would lose the final 1.
    CPlayerPrefs::SetLong("long", 638'700'000'000'000'001);
    CPlayerPrefs::SetDouble("double", 0.1);
    CPlayerPrefs::SetPlainInt("plain", 2);
    CPlayerPrefs::SetInt("gone", 1);
    // Ends the frame in which "gone" was set, so the deletion has to follow as a change of its own
    // instead of cancelling a write still pending.
    CPlayerPrefs::EndFrame();
    CPlayerPrefs::DeleteKey("gone");
    Restart();
    EXPECT_EQ(CPlayerPrefs::GetInt("int"), -2'000'000'000);
    EXPECT_TRUE(CPlayerPrefs::GetBool("bool"));
    EXPECT_EQ(CPlayerPrefs::GetFloat("float"), 0.1f);
    EXPECT_EQ(CPlayerPrefs::GetString("text"), "Übung|1");
    EXPECT_EQ(CPlayerPrefs::GetLong("long"), 638'700'000'000'000'001);
    EXPECT_EQ(CPlayerPrefs::GetDouble("double"), 0.1);
    EXPECT_EQ(CPlayerPrefs::GetPlainInt("plain"), 2);
    EXPECT_FALSE(CPlayerPrefs::HasKey("gone"));
    EXPECT_EQ(CPlayerPrefs::GetInt("gone", 7), 7);
    EXPECT_TRUE(reports_.empty());
}

TEST_F(PreferenceStore, ReadsADamagedEntryAsItsDefault) {
    struct Case {
        const char* stored;
        bool isDouble;
    };
    // Three ways to fail: a text that can't be decoded, one that is Base64 but doesn't decrypt,
    // and a plain double that is no number.
    for (const Case& c : {Case{"not Base64", false}, Case{"AAAA", false}, Case{"twelve", true}}) {
        SCOPED_TRACE(c.stored);
        Damage("value", c.stored);
        reports_.clear();
        // Read twice, yet reported once: a damaged entry that is asked for in each frame must not
        // raise a report each time.
        for (int i = 0; i < 2; ++i) {
            if (c.isDouble) {
                EXPECT_EQ(CPlayerPrefs::GetDouble("value", 1.5), 1.5);
            } else {
                EXPECT_EQ(CPlayerPrefs::GetLong("value", 15), 15);
            }
        }
        EXPECT_EQ(reports_, std::vector<std::string>{"value!"});
        EXPECT_EQ(Stored("value"), c.stored);   // Until it is written.
        CPlayerPrefs::SetInt("value", 3);
        Restart();
        EXPECT_EQ(CPlayerPrefs::GetInt("value"), 3);
    }
    Damage("value", "AAAA");
    reports_.clear();
    // Four kinds of reader meet the same damaged entry. Each gives its own default, an empty list
    // for the array, and together they cause one report, this time with `tell` false.
    EXPECT_EQ(CPlayerPrefs::GetInt("value", 4), 4);
    EXPECT_TRUE(CPlayerPrefs::GetBool("value", true));
    EXPECT_EQ(CPlayerPrefs::GetString("value", "x"), "x");
    EXPECT_TRUE(CPlayerPrefsArray::GetIntArray("value").empty());
    EXPECT_EQ(reports_, std::vector<std::string>{"value"});
}

TEST_F(PreferenceStore, AKillKeepsWholeFrames) {
    CPlayerPrefs::SetInt("claimed", 0);
    CPlayerPrefs::SetInt("owed", 0);
    // Puts both keys into the files before the loop, so that even the earliest snapshot must hold
    // two entries.
    CPlayerPrefs::SaveAndWait();
    for (int i = 1; i <= 60; ++i) {
        CPlayerPrefs::SetInt("claimed", i);
        CPlayerPrefs::SetInt("owed", i);
        CPlayerPrefs::EndFrame();
        CPlayerPrefs::SetInt("claimed", -1);   // This frame never ends.
        if (i % 10 != 0) continue;

        // What a killed program leaves behind, read by the next one.
        const fs::path copy = Files::PathOf(Join("killed-", i, ".db"));
        // Copied while the store is open and perhaps still writing, which is the state that a kill
        // leaves.
        for (const char* part : {"", "-wal", ".copy", ".copy-wal"})
            fs::copy_file(file_.string() + part, copy.string() + part);
        StoreEntries found = StoreFiles(copy).Read();
        ASSERT_EQ(found.size(), 2u);
        const auto claimed = PrefCipher::Decrypt("claimed", found["claimed"].text);
        // Which frame was the last to arrive isn't fixed, as nothing waits for the writes. Both
        // values must come from the same one, though, or a reward could be claimed and not owed.
        EXPECT_EQ(claimed, PrefCipher::Decrypt("owed", found["owed"].text));
        EXPECT_NE(claimed, "-1");
    }
}

TEST_F(PreferenceStore, ForgetsAllAndGoesOn) {
    CPlayerPrefs::SetInt("old", 1);
    CPlayerPrefs::EndFrame();
    CPlayerPrefs::SetInt("same frame", 1);
    // Three cases around the deletion: "old" belongs to an ended frame, "same frame" is still
    // pending, and "new" comes after. The order within a frame has to be kept for the last to
    // survive.
    CPlayerPrefs::DeleteAll();
    CPlayerPrefs::SetInt("new", 1);
    Restart();
    EXPECT_FALSE(CPlayerPrefs::HasKey("old"));
    EXPECT_FALSE(CPlayerPrefs::HasKey("same frame"));
    EXPECT_TRUE(CPlayerPrefs::HasKey("new"));
}

TEST_F(PreferenceStore, StartsAnewOverAFileThatIsNoDatabase) {
    CPlayerPrefs::Close();
    Files::Write(file_, "this was never a database, but it is long enough to be asked");
    // The log belongs to the file just overwritten. It may be gone since the closing, and remove()
    // accepts that.
    fs::remove(file_.string() + "-wal");
    Restart();
    CPlayerPrefs::SetInt("coins", 5);
    Restart();
    EXPECT_EQ(CPlayerPrefs::GetInt("coins"), 5);
    EXPECT_TRUE(fs::exists(file_.string() + ".damaged"));
}

// Whatever happens to one of the store's files costs nothing. Each bit: FLIP_EVERY=1.
TEST_F(PreferenceStore, LosesNothingToDamageInOneFile) {
    const char* wanted = std::getenv("FLIP_EVERY");
    // 7001 bits are 875 bytes and one bit, so each flip hits the next higher bit of its byte and
    // the samples pass through all eight places.
    const size_t flipEvery = wanted ? std::stoul(wanted) : 7001;
    // Without the variable every fifth page is cut and wiped, as 2560 is 5 * 512.
    const size_t damageEvery = wanted ? 512 : 2560;   // Bytes; a page has 512.
    const std::vector<std::string> names{"player.db", "player.db-wal", "player.db.copy",
                                         "player.db.copy-wal"};
    for (int i = 0; i < 40; ++i)
        CPlayerPrefs::SetPlainInt(Join("entry", i), i);
    CPlayerPrefs::SetInt("gone", 1);
    Restart();   // What follows stands in the logs.
    CPlayerPrefs::DeleteKey("gone");
    CPlayerPrefs::SetInt("coins", 30'200);
    CPlayerPrefs::EndFrame();
    CPlayerPrefs::SetString("name", "Zoé of the long name");
    CPlayerPrefs::SaveAndWait();
    // Taken while the store is open: closing it could move the logs into the main files, and the
    // damage to a log would then cost nothing.
    std::vector<std::string> killed;
    for (const std::string& name : names)
        killed.push_back(Files::Read(name).value());
    const auto isAllThere = [] {
        int found = 0;
        for (int i = 0; i < 40; ++i)
            found += CPlayerPrefs::GetPlainInt(Join("entry", i), -1) == i;
        return found == 40 && CPlayerPrefs::GetInt("coins") == 30'200 &&
               CPlayerPrefs::GetString("name") == "Zoé of the long name" &&
               !CPlayerPrefs::HasKey("gone");
    };
    // Lays out all four files anew, since the round before has changed them, with `bytes` in place
    // of the damaged one. After the first reading it writes a value and restarts, because a store
    // that reads well once might still be mended wrongly on the disk. An index from `names` picks
    // the file.
    const auto survives = [&](size_t damaged, const std::string& bytes) {
        CPlayerPrefs::Close();
        for (size_t i = 0; i < names.size(); ++i)
            std::ofstream(Files::PathOf(names[i])) << (i == damaged ? bytes : killed[i]);
        Restart();
        bool isRight = isAllThere();
        CPlayerPrefs::SetInt("next", 1);
        Restart();
        return isRight && isAllThere() && CPlayerPrefs::GetInt("next") == 1;
    };
    for (size_t i = 0; i < names.size(); ++i) {
        SCOPED_TRACE(names[i]);
        const std::string& whole = killed[i];
        // Each file begins at its own bit, 0 to 3. For the first file the second flip is bit 7001:
        // byte 875, mask 2.
        for (size_t bit = i; bit < whole.size() * 8; bit += flipEvery) {
            std::string flipped = whole;
            flipped[bit / 8] ^= static_cast<char>(1 << bit % 8);
            ASSERT_TRUE(survives(i, flipped)) << "bit " << bit;
        }
        // At 0 the cut leaves an empty file.
        for (size_t at = 0; at < whole.size(); at += damageEvery) {
            ASSERT_TRUE(survives(i, whole.substr(0, at))) << "cut at " << at;
            std::string wiped = whole;
            // Near the end fewer than 512 bytes may be left; replace() takes those and still puts
            // in 512 zeros, so the file grows a little.
            wiped.replace(at, 512, 512, '\0');
            ASSERT_TRUE(survives(i, wiped)) << "wiped from " << at;
        }
        ASSERT_TRUE(survives(i, "this was never a database, but it is long enough to be asked"));
    }
    // The damage was made good below the level of entries, so no reader met an unreadable value.
    EXPECT_TRUE(reports_.empty());
}

// As where a backup of one file has been put back, but not of its log. Each row is sound then.
TEST_F(PreferenceStore, TakesNoOlderPartForTheNewest) {
    std::vector<std::string> mains;
    // Each run after the first rewrites a fifth of the entries: run 1 sets 4, 9, 14 and so on. The
    // main files kept here therefore differ in rows that are each valid by themselves, and mixing
    // them shows only in the values.
    for (int run = 0; run < 20; ++run) {
        for (int i = 0; i < 60; ++i)
            if (run == 0 || (i + run) % 5 == 0) CPlayerPrefs::SetPlainInt(Join("entry", i), run);
        CPlayerPrefs::SetPlainInt("run", run);
        // Closed before it is read, so that the run stands in the main file and not in a log.
        CPlayerPrefs::Close();
        mains.push_back(Files::Read("player.db").value());
        CPlayerPrefs::Open();
    }
    // Saved but not closed, so this newest value is the one that a reader trusting the old main
    // file would miss.
    CPlayerPrefs::SetPlainInt("entry1", 77);
    CPlayerPrefs::SaveAndWait();
    for (const std::string& main : mains) {
        const fs::path mixed = Files::PathOf("mixed.db");
        for (const char* part : {"", "-wal", ".copy", ".copy-wal"}) {
            fs::copy_file(file_.string() + part, mixed.string() + part,
                          fs::copy_options::overwrite_existing);
        }
        // The old main file now lies beside the newest log and the newest copy.
        std::ofstream(mixed) << main;
        StoreEntries found = StoreFiles(mixed).Read();
        EXPECT_EQ(found["run"].text, "19");
        EXPECT_EQ(found["entry1"].text, "77");
        // The store still open in the game serves as the measure for each entry.
        for (int i = 0; i < 60; ++i)
            ASSERT_EQ(found[Join("entry", i)].text,
                      Join(CPlayerPrefs::GetPlainInt(Join("entry", i))));
    }
}

// Another program that holds both files, as a backup does.
class HeldStore : public PreferenceStore {
protected:
    // After a kill, what was written last stands in the logs alone.
    void Prepare(bool isKilled) {
        // Tests call this in loops, so each round starts from an empty folder.
        Files::Delete(Files::Data());
        // The older value. A reader that overlooks the log of a killed store can come upon this
        // 1000 instead of 33333.
        CPlayerPrefs::SetPlainInt("coins", 1000);
        Restart();
        for (int i = 0; i < kLevels; ++i)   // Some pages.
            CPlayerPrefs::SetPlainInt(Join("level", i), i);
        CPlayerPrefs::SetPlainInt("coins", 33'333);
        CPlayerPrefs::SaveAndWait();
        if (!isKilled) CPlayerPrefs::Close();
        for (const char* part : {"", "-wal", ".copy", ".copy-wal"})
            if (Files::Exists(file_.string() + part))
                fs::copy_file(file_.string() + part, store_.string() + part);
    }
    // Locks the main file and the copy, so neither can stand in for the other. With a write-ahead
    // log BEGIN EXCLUSIVE alone still lets others read, hence the locking mode as well.
    void Hold() {
        for (const char* copy : {"", ".copy"}) {
            held_.push_back(
                Database::Open(store_.string() + copy, "PRAGMA locking_mode=EXCLUSIVE;"));
            held_.back().Run("BEGIN EXCLUSIVE");
        }
    }
    // Closing the connections gives up their locks.
    void LetGo() { held_.clear(); }
    std::string Coins() { return StoreFiles(store_).Read()["coins"].text; }

    static constexpr int kLevels = 100;
    const fs::path store_ = Files::PathOf("held.db");
    const StoreEntries kPlayed{{"coins", {StoreEntry::PlainNumber, "33400"}}};

private:
    std::vector<Database> held_;
};

TEST_F(HeldStore, IsWaitedFor) {
    Prepare(true);
    Hold();
    // Its destructor joins, so the thread has finished with held_ before the fixture is taken
    // down.
    std::jthread tool([this] {
        std::this_thread::sleep_for(std::chrono::milliseconds(300));
        LetGo();
    });
    StoreFiles files(store_);
    // The patience is in seconds: 10 leaves ample room for the 300 milliseconds of the holder.
    EXPECT_EQ(files.Read(10)["coins"].text, "33333");
    EXPECT_TRUE(files.AreWhole());
}

TEST_F(HeldStore, IsReadWithItsLogAndWrittenOnceItOpens) {
    for (bool isKilled : {true, false}) {
        SCOPED_TRACE(isKilled);
        Prepare(isKilled);
        Hold();
        {
            StoreFiles files(store_);
            // Without patience the values still come, the newest from the log included, though
            // both files are locked.
            EXPECT_EQ(files.Read()["coins"].text, "33333");
            EXPECT_FALSE(files.Write(kPlayed, true));
            // A refused write must not shut the files for good: the next one, after the release,
            // has to succeed.
            EXPECT_FALSE(files.AreShut());
            LetGo();
            EXPECT_TRUE(files.Write(kPlayed, true));
        }
        EXPECT_EQ(Coins(), "33400");
    }
}

// As on a phone whose folder is read-only.
TEST_F(HeldStore, IsNeverReplacedByAPartOfIt) {
    Prepare(true);
    Hold();
    // Folders under the names of the temporary files, each with something inside, keep such files
    // from being made. TMPDIR then points to a place that doesn't exist, so that way out is closed
    // too.
    for (const char* file : {"held.db.0-", "held.db.copy.0-"})   // No copy can be made.
        Files::Write(Join(file, getpid(), ".tmp/inside"), "x");
    setenv("TMPDIR", "/nowhere", 1);
    {
        StoreFiles files(store_);
        EXPECT_NE(files.Read(0.1)["coins"].text, "33333");
        // The environment belongs to the whole process, so it is put back before the later tests.
        unsetenv("TMPDIR");
        EXPECT_TRUE(files.AreShut());
        EXPECT_FALSE(files.Write(kPlayed, true));
        LetGo();
        // Refused even though the lock is gone: what was read lacked the newest state, and writing
        // it would put 33400 over a value that was never seen.
        EXPECT_FALSE(files.Write(kPlayed, true));
        EXPECT_FALSE(files.Sync());
    }
    EXPECT_EQ(Coins(), "33333");
}

TEST_F(HeldStore, KeepsWhatItsHolderHasWritten) {
    Prepare(false);
    Hold();
    {
        StoreFiles files(store_);
        files.Read();
        LetGo();
        {
            // A second writer comes in between the reading and the writing of `files`.
            StoreFiles other(store_);
            other.Read();
            EXPECT_TRUE(other.Write({{"coins", {StoreEntry::PlainNumber, "50000"}}}, false));
        }
        // What `files` has read is older than the file by now, so its write has to give way to the
        // 50000.
        EXPECT_FALSE(files.Write(kPlayed, true));
        EXPECT_TRUE(files.AreShut());
    }
    EXPECT_EQ(Coins(), "50000");
}

// Whichever read it begins with, and however long it lasts.
TEST_F(HeldStore, LosesNothingToADiskThatDoesntAnswer) {
    constexpr std::string_view kSaved = "held.db.saved";   // Left by an interrupted rescue.
    struct Case {
        bool isKilled;
        std::string_view files;
        int count, error;
    };
    for (const Case& c : {Case{true, "held.db", 1, EIO},
                          {true, "held.db", 3, ESTALE},
                          {false, "held.db", 40, ESTALE},
                          {true, "held.db", SilentDisk::kForEver, EIO},
                          {false, "held.db", SilentDisk::kForEver, ESTALE},
                          {true, "held.db.copy", SilentDisk::kForEver, EIO},
                          {false, kSaved, 1, EIO},
                          {false, kSaved, SilentDisk::kForEver, ESTALE},
                          {false, "held.db", 1, 0},
                          {true, "held.db", SilentDisk::kForEver, 0}}) {
        bool isAsked = true;
        // Moves the start of the failure on until the reading ends before it is reached. Thus the
        // failure begins at different points of the work, not just at the first read.
        for (int first = 0; isAsked; first += SilentDisk::Step()) {
            SCOPED_TRACE(Join(c.files, c.isKilled ? " killed" : "", ": error ", c.error, " for ",
                              c.count, " reads from ", first));
            Prepare(c.isKilled);
            // Leaves the saved file as the only one: with a main file or a copy beside it the
            // values could come from there.
            if (c.files == kSaved) {
                Files::Delete("held.db.copy");
                fs::rename(store_, Files::PathOf(c.files));
            }
            bool isKept = false;
            {
                // Optional, so that the disk can recover while `files` lives on with what it read
                // during the failure.
                std::optional<SilentDisk> disk(std::in_place, std::string(c.files), first, c.count,
                                               c.error);
                StoreFiles files(store_);
                StoreEntries entries = files.Read();
                // Turns 33333 into 33400, and also an older 1000 or an empty text, as replace()
                // takes at most what is there.
                entries["coins"].text.replace(0, 5, "33400");
                const bool areAll = !files.AnyIsWhole();
                isKept = files.Write(entries, areAll);
                files.Sync();
                isAsked = disk->WasAsked();
                disk.reset();   // It answers again.
                // One success is enough: from then on the new value is promised, whether it was
                // written during the failure or after it.
                isKept |= files.Write(entries, areAll);
                files.Sync();
            }
            StoreEntries entries = StoreFiles(store_).Read();
            // A write that reported success must be found, and refused ones must leave the old
            // value. Nothing between the two is allowed.
            EXPECT_EQ(entries["coins"].text, isKept ? "33400" : "33333");
            // The levels and the coins make 101. If a partial reading had been written as the
            // whole, rows would be missing here even with the right coins.
            ASSERT_EQ(entries.size(), kLevels + 1u);
        }
    }
}

TEST_F(HeldStore, IsWaitedForUntilItsDiskAnswers) {
    Prepare(true);
    // Four reads fail, from number 20 on, so the first try breaks off in the middle and a later
    // one gets through.
    const SilentDisk disk("held.db", 20, 4);
    StoreFiles files(store_);
    EXPECT_EQ(files.Read(10)["coins"].text, "33333");
    EXPECT_TRUE(files.AreWhole());
}

// A disk may be dead for good, and take long to refuse each read.
TEST_F(HeldStore, IsWaitedForNoLongerThanAsked) {
    constexpr std::chrono::milliseconds kSlow{10};
    // Counts reads instead of measuring time, so a slow machine doesn't change the result. The
    // main file is sound, and the value comes from there although the copy never answers.
    const auto readsWithin = [this](std::chrono::duration<double> patience) {
        Prepare(false);
        const SilentDisk disk("held.db.copy", 0, SilentDisk::kForEver, EIO, kSlow);
        EXPECT_EQ(StoreFiles(store_).Read(patience.count())["coins"].text, "33333");
        return SilentDisk::Reads();
    };
    EXPECT_EQ(readsWithin(kSlow), readsWithin({}));   // The first try has used it up.
}

TEST_F(HeldStore, IsNotReplacedWhenItsFolderWasAway) {
    for (bool isPlayed : {true, false}) {
        SCOPED_TRACE(isPlayed);
        Prepare(false);
        fs::create_directories(Files::PathOf("away"));
        // The main file alone is enough, since Prepare(false) has closed the store and left
        // nothing in a log.
        if (isPlayed) fs::rename(store_, Files::PathOf("away/held.db"));
        // A plain file where the folder should be makes the path unreachable, which must not be
        // taken for a store that doesn't exist yet.
        Files::Write("card", "no folder");
        const fs::path store = Files::PathOf("card/held.db");
        {
            StoreFiles files(store);
            EXPECT_TRUE(files.Read().empty());
            EXPECT_FALSE(files.Write(kPlayed, true));
            Files::Delete("card");
            fs::rename(Files::PathOf("away"), Files::PathOf("card"));
            // The folder is back. If a store lies in it, `files` has never read that one and must
            // refuse; if it is empty, the write may create the store.
            EXPECT_EQ(files.Write(kPlayed, true), !isPlayed);
            EXPECT_EQ(files.AreShut(), isPlayed);
        }
        EXPECT_EQ(StoreFiles(store).Read()["coins"].text, isPlayed ? "33333" : "33400");
    }
}

// As after a start by another user.
TEST_F(HeldStore, IsReplacedWhenItIsOnlyWriteProtected) {
    const uid_t user = geteuid();
    for (bool hasCopy : {false, true}) {
        SCOPED_TRACE(hasCopy);
        Prepare(false);
        if (!hasCopy) Files::Delete("held.db.copy");
        // The folder stays open to all: the files can't be written, but new ones can be put in
        // their place.
        fs::permissions(Files::Data(), fs::perms::all);
        for (const char* name : {"held.db", "held.db.copy"})
            if (Files::Exists(name)) fs::permissions(Files::PathOf(name), fs::perms(0444));
        // As root the test goes on as another user, for whom the permissions count; otherwise this
        // changes nothing.
        ASSERT_EQ(seteuid(user == 0 ? 65534 : user), 0);   // Nothing refuses root.
        {
            StoreFiles files(store_);
            EXPECT_EQ(files.Read()["coins"].text, "33333");
            EXPECT_TRUE(files.Write(kPlayed, true));
            EXPECT_TRUE(files.Sync());
            EXPECT_TRUE(files.AreWhole());
        }
        EXPECT_EQ(Coins(), "33400");
        // Back to the first user, who alone may be able to prepare the next round.
        ASSERT_EQ(seteuid(user), 0);
    }
}

TEST_F(PreferenceStore, StaysForgotten) {
    CPlayerPrefs::SetInt("coins", 5);
    Restart();
    CPlayerPrefs::DeleteAll();
    // The second start matters as well: an older part left behind could bring the coins back
    // later.
    for (int run = 0; run < 2; ++run) {
        Restart();
        EXPECT_FALSE(CPlayerPrefs::HasKey("coins"));
    }
}

TEST_F(PreferenceStore, TakesOverAnOldTable) {
    CPlayerPrefs::Close();
    Files::Delete(Files::Data());
    Database old = Database::Open(file_);
    old.Run("CREATE TABLE prefs (key TEXT PRIMARY KEY, value) WITHOUT ROWID");
    old.Run("INSERT INTO prefs VALUES ('coins', ?)", PrefCipher::Encrypt("coins", "300"));
    // Closes the connection, so the game finds the file free.
    old = {};
    // The first start reads the old table, the second whatever the first has made of it.
    for (int run = 0; run < 2; ++run) {
        Restart();
        EXPECT_EQ(CPlayerPrefs::GetInt("coins"), 300);
    }
}

// The rescued store is there whole before the damaged one goes: a kill between leaves both.
TEST_F(PreferenceStore, EndsTheRescueThatAKillInterrupted) {
    CPlayerPrefs::SetInt("coins", 5);
    CPlayerPrefs::Close();
    const std::string saved = Files::Read(file_).value();
    for (bool damagedIsThere : {true, false}) {
        // With the copy in place the coins could come from there, and the saved file would go
        // untested.
        Files::Delete("player.db.copy");
        Files::Delete(file_);
        if (damagedIsThere) Files::Write(file_, "no database");
        Files::Write("player.db.saved", saved);
        for (int run = 0; run < 2; ++run) {
            Restart();
            EXPECT_EQ(CPlayerPrefs::GetInt("coins"), 5);
        }
        CPlayerPrefs::Close();
    }
}

TEST_F(PreferenceStore, GoesOnWithFoldersAmongItsFiles) {
    for (const char* name :
         {"player.db-wal", "player.db-journal", "player.db.copy", "player.db.saved"}) {
        SCOPED_TRACE(name);
        CPlayerPrefs::SetInt("coins", 5);
        CPlayerPrefs::Close();
        Files::Delete(name);
        // A folder with something in it can't be removed as a file can, nor as an empty folder.
        Files::Write(fs::path(name) / "inside", "x");
        Restart();
        EXPECT_EQ(CPlayerPrefs::GetInt("coins"), 5);
        CPlayerPrefs::SetInt("coins", 6);
        Restart();
        EXPECT_EQ(CPlayerPrefs::GetInt("coins"), 6);
        // In the round for the copy this shows that the folder was replaced, not just passed over.
        EXPECT_TRUE(fs::is_regular_file(Files::PathOf("player.db.copy")));
    }
}

TEST_F(PreferenceStore, PutsAsideWhatLiesInItsPlace) {
    for (const char* what : {"folder", "link"}) {
        SCOPED_TRACE(what);
        CPlayerPrefs::Close();
        Files::Delete(Files::Data());
        fs::create_directories(file_.parent_path());
        if (*what == 'f') {
            Files::Write(file_ / "inside", "x");
            // The name for damaged files is taken too, so another way must be found to put the
            // folder aside.
            Files::Write("player.db.damaged/other", "x");
        } else {
            // The link leads nowhere: a check that follows it reports no file, though the name is
            // taken.
            fs::create_symlink("/nowhere/player.db", file_);
        }
        Restart();
        CPlayerPrefs::SetInt("coins", 5);
        Restart();
        EXPECT_EQ(CPlayerPrefs::GetInt("coins"), 5);
    }
}

TEST_F(PreferenceStore, SavesWhatLiesAroundAPartThatIsDamagedInBoth) {
    const int kEntries = 1000;
    for (int i = 0; i < kEntries; ++i)
        CPlayerPrefs::SetPlainInt(Join("entry", i), i);
    CPlayerPrefs::Close();
    for (const char* name : {"player.db", "player.db.copy"}) {
        // Opened for reading as well, because opening for output alone would empty the file. The
        // 512 bytes from 8192 on are spoiled, in both files alike.
        std::fstream(Files::PathOf(name), std::ios::in | std::ios::out).seekp(16 * 512)
            << std::string(512, '?');
    }
    for (int run = 0; run < 2; ++run) {
        Restart();
        int found = 0;
        for (int i = 0; i < kEntries; ++i)
            found += CPlayerPrefs::GetPlainInt(Join("entry", i), -1) == i;
        EXPECT_GT(found, kEntries / 2);
        // Fewer than all shows that the damage did hit entries; otherwise the test would prove
        // nothing.
        EXPECT_LT(found, kEntries);
    }
}

TEST_F(PreferenceStore, ReadsOnAFullDeviceAndWritesWhenThereIsRoom) {
    CPlayerPrefs::SetInt("coins", 300);
    CPlayerPrefs::Close();
    // By default this signal ends the program; ignored, it turns into a failed write.
    std::signal(SIGXFSZ, SIG_IGN);
    rlimit room{}, none{};
    getrlimit(RLIMIT_FSIZE, &room);
    // The hard limit stays, since a process without privileges couldn't raise it again afterwards.
    none.rlim_max = room.rlim_max;
    setrlimit(RLIMIT_FSIZE, &none);   // No file may grow any more.
    CPlayerPrefs::Open();
    EXPECT_EQ(CPlayerPrefs::GetInt("coins"), 300);
    int told = 0;
    const int id = CPlayerPrefs::onUnsaved.Connect([&told](bool) { ++told; });
    // Two saves fail in a row, but the player is told once.
    for (int coins : {310, 325}) {
        CPlayerPrefs::SetInt("coins", coins);
        CPlayerPrefs::SaveAndWait();
        stage_.Frames(1);
    }
    CPlayerPrefs::onUnsaved.Disconnect(id);
    EXPECT_EQ(told, 1);
    setrlimit(RLIMIT_FSIZE, &room);
    CPlayerPrefs::SetInt("bee", 1);
    Restart();
    // 325 was set while nothing could be written, so failed changes must be kept and go out with
    // the next save.
    EXPECT_EQ(CPlayerPrefs::GetInt("coins"), 325);
    EXPECT_EQ(CPlayerPrefs::GetInt("bee"), 1);
}

TEST_F(PreferenceStore, Lists) {
    using Texts = std::vector<std::string>;
    std::string longest;
    for (int i = 0; i < 127; ++i)
        longest += "🦋";   // Two units each.
    // 127 signs of two units make 254, which still fits; one more makes 256 and is refused below.
    for (const Texts& texts : {Texts{"a|b", "", "ß🦋"}, Texts{longest, "é"}}) {
        EXPECT_TRUE(CPlayerPrefsArray::SetStringArray("texts", texts));
        EXPECT_EQ(CPlayerPrefsArray::GetStringArray("texts"), texts);
    }
    EXPECT_FALSE(CPlayerPrefsArray::SetStringArray("texts", {longest + "🦋"}));
    EXPECT_FALSE(CPlayerPrefsArray::SetStringArray("texts", {}));
    // Both refusals have left the earlier list as it was.
    EXPECT_EQ(CPlayerPrefsArray::GetStringArray("texts"), (Texts{longest, "é"}));

    std::vector<int> numbers{0, -1, 2'000'000'000};
    EXPECT_TRUE(CPlayerPrefsArray::SetIntArray("numbers", numbers));
    EXPECT_FALSE(CPlayerPrefsArray::SetIntArray("numbers", {}));
    EXPECT_EQ(CPlayerPrefsArray::GetIntArray("numbers"), numbers);
    // A list remembers what it holds: read as the other kind it comes back empty instead of as
    // wrong values.
    EXPECT_TRUE(CPlayerPrefsArray::GetStringArray("numbers").empty());
    EXPECT_TRUE(CPlayerPrefsArray::GetIntArray("texts").empty());
    EXPECT_TRUE(CPlayerPrefsArray::GetIntArray("missing").empty());
}

}   // namespace
