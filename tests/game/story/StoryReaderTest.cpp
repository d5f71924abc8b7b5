// Reads the whole story of content/story before any player does, and names what a writer has to mend: object and file.

#include "engine/core/Json.h"
#include "engine/dialogue/FlowPlayer.h"
#include "engine/system/Files.h"
#include "game/dialogue_db/RecordTextKeys.h"
#include "game/inn/ScreenEffects.h"
#include "tests/game/dialogue_db/StoryFixture.h"

#include <filesystem>
#include <random>

using namespace engine;

namespace {

const std::string kContent = sourcePath("content");
// A sixth guest in the room at the same time is reported by arrive.
constexpr size_t kSeats = 5;
constexpr size_t kLongestLine = 230, kLongestAnswer = 70; // in letters; more does not fit its bubble

// A missing file throws and ends the test, unlike a fault in the story, which is collected and
// reported at the end.
std::string readFile(const std::string& path) {
    const auto content = Files::read(kContent + "/" + path);
    if (!content) throw std::runtime_error("missing " + path);
    return Files::decodeText(*content);
}
Json readJson(const std::string& path) { return Json::parse(readFile(path)); }

// Counts the bytes that begin a character in UTF-8 and skips those that continue one. An e with an
// accent is the bytes c3 a9: c3 counts, a9 does not, so it is one letter.
size_t lettersIn(const std::string& text) {
    return size_t(std::ranges::count_if(text, [](char byte) { return (byte & 0xc0) != 0x80; }));
}

// Looks for the name as plain text, so the files have to write it with one space after the colon.
// It reads the files one by one until one matches, and gives a question mark if none does, as for
// a text key that no object bears.
std::string fileOf(const std::string& name) {
    for (const auto& file : std::filesystem::directory_iterator(kContent + "/story")) {
        const std::string path = "story/" + file.path().filename().string();
        if (readFile(path).find("\"name\": \"" + name + "\"") != std::string::npos) return path;
    }
    return "?";
}

using Taste = db::ArticyIngredientCategory;
// The order of the array has to match the order of the enum, which indexes it. None is answered
// before the array is touched, as it has no portion.
int portionsOf(const db::Recipe& recipe, Taste taste) {
    const auto& drink = recipe.drink();
    const int portions[] = {drink.honey(), drink.thorn(), drink.smoke(), drink.moss(), drink.salt()};
    return taste == Taste::None ? 0 : portions[int(taste)];
}
// A drink tastes mainly of something from 3 portions and of something else besides from 2. With 3
// of honey and 2 of smoke it passes for honey with smoke, but not for smoke with honey. Without a
// side taste the main one is enough.
bool tastesOf(const db::Recipe& recipe, Taste main, Taste side) {
    return portionsOf(recipe, main) >= 3 && (side == Taste::None || portionsOf(recipe, side) >= 2);
}
// Whether the drink can be mixed on the item, which adds its own taste.
bool standsOn(const db::Recipe& recipe, const db::MixingItem& item) {
    // The drink has to hold at least as much of each taste as the item adds. An item that adds 2
    // of smoke rules out a drink with 1, however much honey is in it.
    const auto& adds = item.mixingItem();
    const int added[] = {adds.addsHoney(), adds.addsThorn(), adds.addsSmoke(), adds.addsMoss(), adds.addsSalt()};
    for (int taste = 0; taste < 5; ++taste)
        if (added[taste] > portionsOf(recipe, Taste(taste))) return false;
    return true;
}

// What one player has come by.
struct Evenings {
    std::map<std::string, bool> guests; // in the room, and whether a glass stands before them
    // An order does not name its guest: whoever spoke last is taken to be the one ordering.
    std::string lastSpeaker;
    const db::RumorGroup* group = nullptr; // what the story is about
    // The set of requests holds two kinds of object: the rumor group that has been asked about and
    // the request chosen from it. Both go in with serveRequest and come out with resolve, so a
    // group left over at the end was never resolved.
    std::set<const DatabaseObject*> recipes, items, rumors, requests;
    std::set<std::string> props, said;
    bool isTold = false;
};

// Plays the story many times without the game's screens and gathers what is wrong with it. The way
// down is readAll, play, walk and visit: readAll repeats, play begins a fresh player, walk follows
// one conversation and visit keeps the books on each object. The faults are printed together in
// TearDown, so one run of a test names many places to mend.
class StoryReader : public StoryTest<> {
  protected:
    void SetUp() override {
        StoryTest::SetUp();
        // Set after the base has done its own SetUp, so that the tests read the story of the
        // content folder.
        db::useStory(kContent + "/story");
        // The text of both files in one string, which visit searches for the props that notes
        // leave in the room.
        inn_ = readFile("scenes/inn.json") + readFile("prefabs/inn/room.json");
    }
    void TearDown() override {
        std::string report;
        // The file is looked up here, when reporting, and not each time a fault is found.
        for (const auto& [name, fault] : faults_) report += "\n  " + fileOf(name) + ": " + name + " " + fault;
        EXPECT_TRUE(faults_.empty()) << report;
        StoryTest::TearDown();
    }
    void fault(const std::string& name, const std::string& what) { faults_.insert({name, what}); }
    void fault(const DatabaseObject& object, const std::string& what) { fault(object.technicalName(), what); }

    // Plays until nothing new comes up any more. Of several ways on, the player prefers those they have seen least.
    void readAll(DatabaseObject* start, bool isSecondMode) {
        // Ends after 40 runs in a row that added nothing to visits_, or after 1000 in any case. If
        // run 12 brought the last news, run 51 is the last one played.
        for (int run = 0, lastNews = 0; run < lastNews + 40 && run < 1000; ++run) {
            const size_t known = visits_.size();
            play(start, isSecondMode);
            if (visits_.size() > known) lastNews = run;
        }
    }
    const auto& beginning() { return database().all<db::Beginning>().at(0)->beginning(); }
    bool wasRead(const DatabaseObject& object) const { return visits_.contains(&object); }

  private:
    void play(DatabaseObject* start, bool isSecondMode) {
        // Each run starts with fresh variables and empty hands. The counts in visits_ are kept, as
        // they steer the next player to ways less seen.
        db::StoryVariables::Default()->reset();
        evenings_ = {};
        // The two modes start with different recipes, and the second one also with mixing items.
        // In the first mode each item has to be gained on the way.
        for (const auto* recipe : database().all<db::Recipe>())
            if (isSecondMode ? recipe->drink().inSecondMode() : recipe->drink().known())
                evenings_.recipes.insert(recipe);
        for (const auto* item : database().all<db::MixingItem>())
            if (isSecondMode && item->mixingItem().inSecondMode()) evenings_.items.insert(item);

        const DatabaseObject* last = walk(start);
        // Two things make a proper end: the flags of the scene were switched off somewhere on the
        // way, and the last object is the start of a phase.
        if (!evenings_.isTold || !dynamic_cast<const db::PhaseStart*>(last)) fault(*last, "ends the story too early");
        if (isSecondMode) return;
        // Checked after each single run, not over all of them together: a piece that one player
        // can miss is already a fault.
        for (const auto* group : database().all<db::RumorGroup>()) {
            for (const auto* piece : group->rumorGroup().rumors())
                if (!evenings_.rumors.contains(piece)) fault(*piece, "is not heard by everybody: its rumor stays open");
            if (evenings_.requests.contains(group)) fault(*group, "is asked about, but never resolved");
        }
    }

    // To the end of a conversation; gives its last object.
    const DatabaseObject* walk(DatabaseObject* start) {
        // Each call has its own player, so resolve can walk a continuation while the conversation
        // around it waits at its place.
        FlowPlayer player;
        player.setStartOn(start);
        // The limit turns a conversation that runs in circles into a fault instead of a test that
        // hangs.
        for (int steps = 0; steps < 2000; ++steps) {
            DatabaseObject* here = player.startOn();
            ++visits_[here];
            // The visit comes before the branches are asked for, because serving a drink sets
            // story variables that the way on may depend on.
            visit(*here);
            player.setStartOn(here); // as the inn does after a visit to another screen
            if (player.branches().empty()) {
                // An instruction on an exit belongs to the step to what follows; at a dead end
                // there is no such step, so the writer is told.
                for (const auto& exit : here->instructionPins())
                    if (exit.Instruction) fault(*here, "does something when it is left, but nothing follows");
                return here;
            }
            // The player has a say at a choice hub alone. Elsewhere the first open branch is
            // taken; walk has already made sure that there is one.
            player.play(choose(player.branches(), dynamic_cast<db::ChoiceHub*>(here) != nullptr));
        }
        fault(*start, "never comes to an end");
        return start;
    }
    Branch choose(const std::vector<Branch>& branches, bool isFree) {
        if (!isFree) return branches.front();
        return *std::ranges::min_element(branches, {}, [&](const Branch& one) { return rank(one.target); });
    }
    std::pair<int, uint32_t> rank(const DatabaseObject* object) {
        // The lowest rank wins. Two times in three the first number is how often the object was
        // seen, otherwise 0, and the second number settles ties by chance. Of two ways seen 4
        // times and once, the second usually wins, but the first does when it draws the 0. This
        // keeps the reader from following the same pattern for ever.
        return {random_() % 3 ? visits_[object] : 0, random_()};
    }

    // The checks do not exclude each other, since one object can match several. Their order
    // counts: the speaker of a line is noted before an order is served to them.
    void visit(const DatabaseObject& object) {
        if (const auto* arrival = dynamic_cast<const db::VisitorArrival*>(&object))
            arrive(*arrival, nameOf(arrival->visit().character()));
        if (const auto* line = dynamic_cast<const db::SpokenLine*>(&object)) {
            evenings_.lastSpeaker = nameOf(line->speaker());
            evenings_.said.insert(object.technicalName());
            if (!isHere(evenings_.lastSpeaker)) fault(object, "is said by somebody who is not in the room");
        }
        if (const auto* introduction = dynamic_cast<const db::Introduction*>(&object))
            quote(object, introduction->introduction().Text1Key());
        // Facts about anything but a saying quote nothing and are passed over.
        if (const auto* fact = dynamic_cast<const db::CharacterFact*>(&object))
            if (const auto* saying = dynamic_cast<const db::Saying*>(fact->discovery().about()))
                quote(object, saying->saying().Text1Key());
        if (const auto* departure = dynamic_cast<const db::VisitorDeparture*>(&object))
            if (!evenings_.guests.erase(nameOf(departure->departure().character())))
                fault(object, "sees somebody off who is not in the room");
        // Sets the glass of this guest back to none, so that a later order is not taken for a
        // second glass.
        if (const auto* taken = dynamic_cast<const db::CharacterKey*>(&object))
            evenings_.guests[nameOf(taken->keyHandover().character())] = false;
        // Becomes null when the meeting has no rumor group, and serveRequest then reports an order
        // that asks for one.
        if (const auto* meeting = dynamic_cast<const db::CharacterArrival*>(&object))
            evenings_.group = dynamic_cast<const db::RumorGroup*>(meeting->meeting().group());
        if (const auto* order = dynamic_cast<const db::DrinkOrder*>(&object)) serve(*order);
        if (const auto* resolution = dynamic_cast<const db::RequestResolution*>(&object)) resolve(*resolution);
        if (dynamic_cast<const db::SceneFlagsOff*>(&object)) evenings_.isTold = true;

        if (const auto* gain = dynamic_cast<const db::RumorUnlock*>(&object))
            collect(gain->rumorGain().rumors(), evenings_.rumors);
        if (const auto* gain = dynamic_cast<const db::RecipeUnlock*>(&object))
            collect(gain->recipeGain().recipes(), evenings_.recipes);
        if (const auto* gain = dynamic_cast<const db::MixingItemUnlock*>(&object)) {
            const auto& items = database().all<db::MixingItem>();
            // The gain names its item by key and not by reference, so a misspelt key is found out
            // here.
            const auto item = std::ranges::find(items, gain->itemGain().itemKey(),
                                                [](const auto* one) { return one->mixingItem().key(); });
            if (item == items.end()) return fault(object, "gives a mixing item that does not exist");
            evenings_.items.insert(*item);
        }
        if (const auto* note = dynamic_cast<const db::NoteShown*>(&object)) {
            const std::string key = note->note().key();
            // Noted even if the picture turns out to be missing, so that its later use is not
            // reported as a second fault.
            evenings_.props.insert(key);
            if (inn_.find("\"spriteId\": \"" + key + "\"") == std::string::npos)
                fault(object,
                      "leaves " + key + ", which stands neither in scenes/inn.json nor in prefabs/inn/room.json");
        }
        // The note has to have been left earlier in the same run, not just somewhere in the story.
        if (const auto* used = dynamic_cast<const db::NoteCompletion*>(&object))
            if (!evenings_.props.contains(used->noteCompletion().finishedNote()))
                fault(object, "uses what nobody has left");
    }
    // Null becomes a name too, so a line without a speaker is looked up among the guests like any
    // other.
    static std::string nameOf(const DatabaseObject* object) { return object ? object->technicalName() : "nobody"; }
    static void collect(const ObjectList& list, std::set<const DatabaseObject*>& known) {
        known.insert(list.begin(), list.end());
    }
    void quote(const DatabaseObject& object, const db::TextKey& line) {
        // An empty key quotes nothing. Otherwise the line must have been said in this very run,
        // since the journal would repeat it to this player.
        if (line && !evenings_.said.contains(*line))
            fault(object, "makes the journal quote " + *line + ", which not every player has heard");
    }
    bool isHere(const std::string& guest) const { return evenings_.guests.contains(guest); }
    void arrive(const db::VisitorArrival& arrival, const std::string& guest) {
        evenings_.guests[guest] = false;
        // The map has one entry per name, so a guest who arrives twice takes one seat; the fault
        // comes with the sixth name.
        if (evenings_.guests.size() > kSeats) fault(arrival, "finds no free seat");
    }

    void serve(const db::DrinkOrder& order) {
        // Has to return here: the index below would otherwise add the missing guest to the room.
        if (!isHere(evenings_.lastSpeaker)) return fault(order, "is ordered by nobody");
        // Puts the glass down and gets what was there before in one step; true means that the last
        // glass was never cleared.
        if (std::exchange(evenings_.guests[evenings_.lastSpeaker], true))
            fault(order, "puts a second glass before " + evenings_.lastSpeaker);
        order.order().singleOrder() ? serveOne(order) : serveRequest(order);
    }
    void serveOne(const db::DrinkOrder& node) {
        const auto& order = node.order();
        // An order wants one of three things: a mixing item, a certain recipe or, when nothing is
        // named, a pair of tastes. The cast gives null for the last two.
        const auto* item = dynamic_cast<const db::MixingItem*>(order.wanted());
        const bool canBeMet = std::ranges::any_of(evenings_.recipes, [&](const DatabaseObject* known) {
            const auto& recipe = dynamic_cast<const db::Recipe&>(*known);
            // For an item, one known recipe that can be mixed on it will do; whether the player
            // owns the item is asked below.
            if (item) return standsOn(recipe, *item);
            return order.wanted() ? order.wanted() == known : tastesOf(recipe, order.mainTaste(), order.sideTaste());
        });
        if (!canBeMet || (item && !evenings_.items.contains(item))) fault(node, "wants what cannot be mixed yet");
        // Luck decides whether the guest got what they wanted, so that over many runs both answers
        // are read.
        db::StoryVariables::Default()->Serving().SetOrderMatched(random_() % 2);
    }
    void serveRequest(const db::DrinkOrder& node) {
        if (!evenings_.group) return fault(node, "asks for what a rumor wants, but the story is about none");
        const ObjectList& requests = evenings_.group->rumorGroup().requests();
        // Both requests have to be possible, although one is chosen, because another player may
        // choose the other.
        for (const DatabaseObject* one : requests)
            if (!canMeet(dynamic_cast<const db::Request&>(*one))) fault(*one, "cannot be mixed yet");
        // Takes the request seen less, with the same chance element as at a choice hub. It relies
        // on two requests for each group, which HasWhatTheGameReliesOn checks.
        const int chosen = rank(requests[0]) < rank(requests[1]) ? 0 : 1;
        // Counted here by hand, so that the next player leans towards the other request.
        ++visits_[requests[size_t(chosen)]];
        // The insertion fails while the group is still waiting for its resolution. Once resolve
        // has taken it out, the same rumor may be asked about again.
        if (!evenings_.requests.insert(evenings_.group).second) fault(node, "asks about the same rumor again");
        evenings_.requests.insert(requests[size_t(chosen)]);
        // The story learns the choice as an index into the requests of the group, 0 or 1.
        db::StoryVariables::Default()->Evening().SetChosenRequest(chosen);
    }
    bool canMeet(const db::Request& request) const {
        const auto& wish = request.request();
        // One and the same recipe has to have the tastes and also stand on an owned item of the
        // wanted kind. A recipe with the right tastes and an item that suits some other recipe are
        // not enough.
        return std::ranges::any_of(evenings_.recipes, [&](const DatabaseObject* known) {
            const auto& recipe = dynamic_cast<const db::Recipe&>(*known);
            if (!tastesOf(recipe, wish.mainTaste(), wish.sideTaste())) return false;
            return wish.baseKind() == db::ArticyIconKind::AnyKind ||
                   std::ranges::any_of(evenings_.items, [&](const DatabaseObject* one) {
                       const auto& item = dynamic_cast<const db::MixingItem&>(*one);
                       return item.mixingItem().itemKind() == wish.baseKind() && standsOn(recipe, item);
                   });
        });
    }
    void resolve(const db::RequestResolution& node) {
        const auto* group = dynamic_cast<const db::RumorGroup*>(node.outcome().group());
        // Taking the group out is also the test that it was asked for; the fault covers a missing
        // group as well.
        if (!group || !evenings_.requests.erase(group)) return fault(node, "resolves what nobody has asked for");
        for (const DatabaseObject* one : group->rumorGroup().requests())
            if (evenings_.requests.erase(one)) walk(dynamic_cast<const db::Request&>(*one).request().continuation());
    }

    Evenings evenings_;
    // Kept over the runs of a test and over both modes, unlike Evenings, which begins anew with
    // each run.
    std::map<const DatabaseObject*, int> visits_;
    // Has the default seed, so a test draws the same numbers each time and a reported fault can be
    // met again.
    std::mt19937 random_;
    std::string inn_;
    // A set, since many runs meet the same fault and it should be listed once.
    std::set<std::pair<std::string, std::string>> faults_;
};

TEST_F(StoryReader, EveryWayLeadsToTheEndAndNothingIsOutOfReach) {
    // Both modes fill the same visits_, so what is read in one of them is enough for the checks
    // that follow.
    readAll(beginning().firstStart(), false);
    readAll(beginning().secondStart(), true);
    for (const auto* speech : database().all<db::Speech>())
        if (!wasRead(*speech)) fault(*speech, "is never read");
    // The card of the second mode is let off, as it may go unvisited in both readings.
    for (const auto* step : database().all<db::Step>())
        if (!wasRead(*step) && step != beginning().secondModeCard()) fault(*step, "is never reached");

    std::set<const DatabaseObject*> given;
    // Goes by what the story could give, not by what a player got: a recipe passes if it is known
    // from the start or stands in some unlock.
    for (const auto* gain : database().all<db::RecipeUnlock>())
        given.insert(gain->recipeGain().recipes().begin(), gain->recipeGain().recipes().end());
    for (const auto* recipe : database().all<db::Recipe>())
        if (!recipe->drink().known() && !given.contains(recipe)) fault(*recipe, "is never learned");

    std::set<const DatabaseObject*> told; // sayings, and whoever has mentioned a friend: all else is known at once
    for (const auto* fact : database().all<db::CharacterFact>()) {
        const auto& discovery = fact->discovery();
        // A fact ticks off what it is about, and its character as well if the fact is of the kind
        // Friend.
        told.insert(discovery.about());
        if (discovery.fact() == db::ArticyEnumL::Friend) told.insert(discovery.character());
    }
    for (const auto* saying : database().all<db::Saying>())
        if (!told.contains(saying)) fault(*saying, "never gets into the journal");
    for (const auto* character : database().all<db::Character>())
        if (!told.contains(character))
            fault(*character, "never mentions a friend, though the journal keeps a line free");

    std::set<std::string> items;
    // Here the start of the second mode does not count: an item that is owned from its beginning
    // still needs an unlock.
    for (const auto* gain : database().all<db::MixingItemUnlock>()) items.insert(gain->itemGain().itemKey());
    for (const auto* item : database().all<db::MixingItem>())
        if (!items.contains(item->mixingItem().key())) fault(*item, "is never found");
}

// Everything that is read has words in every language, and everything that has words is read.
TEST_F(StoryReader, SpeaksEveryLanguage) {
    std::set<std::string> lines, answers;
    for (const auto* speech : database().all<db::Speech>()) lines.insert(speech->technicalName());
    for (const auto* request : database().all<db::Request>()) lines.insert(*request->request().Text1Key());
    // The names of the tastes are keys of the same text file, used below to look up the word for a
    // request's taste.
    for (const std::string_view taste : enumNames(Taste{}))
        if (taste != "None") lines.insert(std::string(taste));
    for (const auto* hub : database().all<db::ChoiceHub>())
        for (const auto& pin : hub->instructionPins())
            for (const auto& way : pin.Connections) answers.insert(way.Target()->technicalName());

    for (const Json& locale : readJson("text/locales.json")) {
        const std::string path = "text/" + locale["code"].get<std::string>() + "/story.json";
        const Json texts = readJson(path);
        for (const std::string& line : lines) {
            const std::string text = texts.value(line, "");
            // A line without an entry reads as empty; it is reported once, as nothing empty is too
            // long or has quotes.
            if (text.empty()) fault(line, "has no words in " + path);
            if (lettersIn(text) > (answers.contains(line) ? kLongestAnswer : kLongestLine))
                fault(line, "is too long in " + path);
            if (text.find_first_of("'\"") != std::string::npos) fault(line, "has typewriter quotes in " + path);
        }
        for (const auto* request : database().all<db::Request>()) { // the card at the mixing table shows nothing else
            // The word for the taste is taken from the same language, and the request has to
            // contain it letter for letter, capitals included.
            const std::string taste = texts.value(enumNames(Taste{})[size_t(request->request().mainTaste())], "");
            if (texts.value(*request->request().Text1Key(), "").find(taste) == std::string::npos)
                fault(*request, "does not name its taste in " + path);
        }
        // The way back: a key that no speech, request or taste uses is a leftover.
        for (const auto& [key, text] : texts.items())
            if (!lines.contains(key)) fault(key, "is in " + path + ", but nobody says it");
    }
}

TEST_F(StoryReader, HasANameForEverything) {
    const Json records[] = {readJson("text/records-0.json"), readJson("text/records-1.json")};
    // A row holds the key and then one text per language, so with three languages it has to have
    // four columns.
    const size_t columns = readJson("text/locales.json").size() + 1;
    const auto check = [&](const auto& object, const char* table, std::string_view suffix) {
        const std::string key = object.technicalName() + std::string(suffix);
        // The records are split in two files, and the text set of the object picks one. A table
        // that is missing there counts as empty, so its objects are reported instead of stopping
        // the test.
        const Json rows = records[size_t(object.edition().textSet())].value(table, Json::array());
        const auto row = std::ranges::find_if(rows, [&](const Json& one) { return one[0] == key; });
        if (row == rows.end() || row->size() != columns)
            fault(object, "has no text " + key + " in every language (" + table + ")");
    };
    // Most tables need a name and a description for each object, which the default suffixes stand
    // for. Reactions use the bare technical name as their key, hence the empty suffix.
    const auto checkAll =
        [&]<class T>(const std::vector<T*>& objects, const char* table,
                     std::vector<std::string_view> suffixes = {db::kNameKeySuffix, db::kDescriptionKeySuffix}) {
            for (const T* object : objects)
                for (const std::string_view suffix : suffixes) check(*object, table, suffix);
        };
    checkAll(database().all<db::CollectionItem>(), "collectionItems");
    checkAll(database().all<db::Recipe>(), "recipes");
    checkAll(database().all<db::MixingItem>(), "mixingItems");
    checkAll(database().all<db::KeyedText>(), "keyedTexts");
    checkAll(database().all<db::RumorPiece>(), "rumorPieces");
    checkAll(database().all<db::RumorGroup>(), "rumors");
    checkAll(database().all<db::Ingredient>(), "ingredients");
    checkAll(database().all<db::JournalEntry>(), "journalEntries");
    checkAll(database().all<db::StagePresentation>(), "stages", {"_Text1", "_Text2", "_Text3"});
    checkAll(database().all<db::ReactionLine>(), "reactions", {""});
    checkAll(database().all<db::Character>(), "characters",
             {db::kNameKeySuffix, db::kDescriptionKeySuffix, db::kTextKeySuffixA, db::kTextKeySuffixB,
              db::kTextKeySuffixC, db::kTextKeySuffixD, db::kTextKeySuffixE, db::kTextKeySuffixF, db::kTextKeySuffixG,
              db::kTextKeySuffixH});
    for (const auto* character : database().all<db::Character>())
        for (size_t i = 1; i <= character->guest().sayings().size(); ++i)
            check(*character, "characters", std::string(db::kEntryKeySuffix) + std::to_string(i));

    const auto checkPicture = [&](const auto& object, const std::string& file, const std::string& key) {
        // Searches the text of the file, not its structure, so the key has to be written with one
        // space after the colon.
        if (readFile(file).find("\"key\": \"" + key + "\"") == std::string::npos)
            fault(object, "is missing in " + file);
    };
    for (const auto* recipe : database().all<db::Recipe>())
        checkPicture(*recipe, "config/drinks.json", recipe->drink().catalogueKey());
    for (const auto* item : database().all<db::MixingItem>())
        checkPicture(*item, "config/mixing-items.json", item->mixingItem().key());
    for (const auto* character : database().all<db::Character>())
        checkPicture(*character, "config/characters.json", character->guest().key());
    for (const auto* rumor : database().all<db::RumorGroup>())
        checkPicture(*rumor, "config/rumor-pictures.json", rumor->rumorGroup().groupKey());
}

// What the game's services take for granted when they read the story at its start.
TEST_F(StoryReader, HasWhatTheGameReliesOn) {
    const auto* presentation = dynamic_cast<db::StagePresentation*>(beginning().presentation());
    // Stops the test here, since the next line reads through the pointer.
    ASSERT_NE(presentation, nullptr);
    EXPECT_EQ(presentation->edition().textSet(), db::ArticyEnumB::FirstMode);
    const auto* card = dynamic_cast<db::PhaseStart*>(beginning().secondModeCard());
    ASSERT_NE(card, nullptr);
    const auto* other = dynamic_cast<db::StagePresentation*>(card->card().presentation());
    ASSERT_NE(other, nullptr);
    EXPECT_EQ(other->edition().textSet(), db::ArticyEnumB::SecondMode);

    for (const auto* group : database().all<db::RumorGroup>()) {
        // The number of requests matters to this reader too, as serveRequest picks between the
        // first and the second.
        if (group->rumorGroup().rumors().size() != 3) fault(*group, "does not consist of three pieces");
        if (group->rumorGroup().requests().size() != 2) fault(*group, "does not lead to two requests");
    }
    // The keys are matched against the effects that the room's presenter knows, so a misspelt one
    // is caught here.
    for (const auto* notice : database().all<db::Notice>())
        if (!ScreenEffectPresenter::Knows(notice->notice().key()))
            fault(*notice, "is nothing that can happen to the room");
    std::set<db::ArticyIconKind> kinds;
    // Gathers the kinds that have a keyed text, to hold each mixing item's kind against them.
    for (const auto* kind : database().all<db::KeyedText>()) kinds.insert(kind->keyedText().icon());
    for (const auto* item : database().all<db::MixingItem>())
        if (!kinds.contains(item->mixingItem().itemKind())) fault(*item, "is of a kind the journal has no words for");
    std::set<Taste> tastes;
    for (const auto* ingredient : database().all<db::Ingredient>()) tastes.insert(ingredient->ingredient().category());
    // A set counts a taste once, so five means that five different categories occur, however many
    // ingredients there are.
    EXPECT_EQ(tastes.size(), 5u);
    for (const auto* character : database().all<db::Character>()) {
        // The size is in bytes, so a letter outside ASCII takes up more than one of the 29.
        if (character->guest().key().size() > 29) fault(*character, "has a key too long for a saved game");
        // The variable is named after the character's title with the suffix, not after the
        // technical name used elsewhere here.
        if (!db::StoryVariables::Default()->has(character->title() + std::string(db::kFavouriteSuffix)))
            fault(*character, "has no variable that counts their favourite drinks");
    }
}

}
