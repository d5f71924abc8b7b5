#pragma once

#include <array>
#include <cstdint>
#include <string>
#include <string_view>

// Every story variable, by namespace and in the order in which it is registered. B is a boolean, I an integer; each
// kind is counted on its own. Stored games know a variable by its full name, so a name never changes.
// clang-format off
#define STORY_VARIABLES_01(B, I) \
    I(00, Address)
// Counted takes integer number 01 between booleans 010 and 011 and uses up no boolean number. The
// digits need their full width, three for B and two for I, because the index is made by putting a
// 1 in front: B(11, ...) would give 111 - 1000, a negative index. They also become part of
// accessor names such as Bool011.
#define STORY_VARIABLES_02(B, I) \
    B(000, MoonInWell) B(001, SilentBell) B(002, ThirdTwin) B(003, GoatMayor) B(004, SaltRoad) B(005, LostFerry) \
    B(006, GlassOrchard) B(007, SleepingMill) B(008, HonestThief) B(009, BlueSheep) B(010, NightPostman) \
    I(01, Counted) B(011, WalkingChapel) B(012, DrownedPiano) B(013, ParrotJudge) B(014, TwoSundays) \
    B(015, EmptyCoffin) B(016, SingingStairs) B(017, CandleDebt) B(018, BorrowedHill) B(019, WoodenBride) \
    B(020, PaperSoldier) B(021, LastSnow) B(022, FoxWedding) B(023, RedUmbrella) B(024, InkWell) \
    B(025, CrookedClock) B(026, SevenSpoons) B(027, GhostTax) B(028, BottledStorm) B(029, MapOfCrumbs) \
    B(030, DeafOwl) B(031, SecondShadow) B(032, SourMilkQueen) B(033, StolenTuesday) B(034, IronPear) \
    B(035, LeftGlove) B(036, BarefootKing) B(037, HollowBook) B(038, GreenLantern) B(039, PocketRiver) \
    B(040, MissingStep) B(041, WrongFuneral) B(042, OldestEgg) B(043, TalkingSoup) B(044, MirrorTwin) \
    B(045, FrozenLetter) B(046, BeeParliament) B(047, DustyCrown) B(048, SmallestDoor) B(049, KnottedSmoke) \
    B(050, RentedBeard) B(051, WhiteCrow) B(052, ThreeWidows) B(053, FloatingShed) B(054, PickledStar) \
    B(055, UnpaidMoon) B(056, LameComet) B(057, BackwardsMap) B(058, HungryBridge) B(059, QuietDuel) \
    B(060, FeatherScale) B(061, BrokenOath) B(062, LongestNap) B(063, SunkenTower) B(064, CopperTooth) \
    B(065, LaughingStone) B(066, SpareHeart) B(067, OatBaron) B(068, HiddenStair) B(069, MillersDream) \
    B(070, SoftHammer) B(071, TinAngel) B(072, OrphanKey) B(073, WaxPrince) B(074, FogMarket) B(075, UnreadWill) \
    B(076, WindTax) B(077, MossThrone) B(078, CrowsLedger) B(079, SootPrincess) B(080, YellowTrain) B(081, ThinIce) \
    B(082, VelvetBrick) B(083, EndOfTheRoad)
// Numbering goes on from the namespace before: the booleans start at 084 and the integers at 02.
// An index is not a place in kStoryVariables, where both kinds stand together: FirstDrinkServed
// has index 84 but is entry 86, after Address, 84 booleans and Counted.
#define STORY_VARIABLES_03(B, I) \
    B(084, FirstDrinkServed) I(02, ChosenRequest) B(085, DoorCreaked) I(03, RequestScore) I(04, Outcome) \
    B(086, LateGuest) B(087, FireLow) B(088, SongSung) B(089, WindowOpen) B(090, CandleOut) B(091, CatFed) \
    B(092, TeaSpilled) B(093, LetterRead) B(094, StormNear) B(095, ChairBroken) B(096, BreadBurnt) \
    B(097, ToastGiven) B(098, SecretShared) B(099, DebtSettled) B(100, GameWon) B(101, GameLost) \
    B(102, HatForgotten) B(103, KnockAtMidnight) B(104, LampLit) B(105, ClockStopped) B(106, SoupPraised) \
    B(107, StrangerSeen) B(108, QuarrelCalmed) B(109, StoryTold) B(110, RoofLeaking) B(111, BellHeard) \
    B(112, MapUnfolded) B(113, CoinFound) B(114, DogAsleep) B(115, ShuttersClosed) B(116, PipeSmoke) \
    B(117, PromiseMade) B(118, GlassRaised) B(119, LastCall)
#define STORY_VARIABLES_04(B, I) \
    B(120, GlassChipped) B(121, TwiceAsked) B(122, OrderMatched) B(123, OnTheHouse)
// A guest's served count must be spelled Favourites, since it is looked up by the guest's name
// plus kFavouriteSuffix. Candles is a second integer, with the next number, 06.
#define STORY_VARIABLES_05(B, I) \
    B(124, Met) B(125, ToldName) I(05, Favourites) B(126, ToldTrade) B(127, Trusts) B(128, LaughedOnce) \
    B(129, OwesCoin) B(130, PaidBack) B(131, LostLuggage) I(06, Candles) B(132, FoundLuggage) B(133, KnowsRoad) \
    B(134, FearsStorm) B(135, LikesSoup) B(136, SangAlong) B(137, ReadLetter) B(138, HidLetter) B(139, AskedForRoom) \
    B(140, SleptWell) B(141, SawGhost) B(142, LiedOnce) B(143, ToldTruth) B(144, BrokeGlass) B(145, MendedChair) \
    B(146, LeftGift) B(147, TookGift) B(148, WantsHome) B(149, WroteHome) B(150, MissesSister) B(151, FoundSister) \
    B(152, KeepsSecret) B(153, SharedSecret) B(154, LostBet) B(155, WonBet) B(156, StayedLate) B(157, LeftEarly) \
    B(158, PromisedReturn) B(159, CameBack) B(160, SaidGoodbye)
// Names may repeat between namespaces: Met is 124 for Ottoline and 161 for Bram. The full names
// differ, and the accessors belong to different classes.
#define STORY_VARIABLES_06(B, I) \
    B(161, Met) B(162, ToldName) B(163, ToldTrade) B(164, Trusts) B(165, LaughedOnce) B(166, OwesCoin) \
    B(167, PaidBack) I(07, Favourites) I(08, Mood) B(168, LostLuggage) B(169, FoundLuggage) B(170, KnowsRoad) \
    B(171, FearsStorm) B(172, LikesSoup) B(173, SangAlong) B(174, ReadLetter) B(175, HidLetter) B(176, AskedForRoom) \
    B(177, SleptWell) B(178, SawGhost) B(179, LiedOnce) B(180, ToldTruth) B(181, BrokeGlass) B(182, MendedChair) \
    B(183, LeftGift) B(184, TookGift) B(185, WantsHome) B(186, WroteHome) B(187, MissesSister) B(188, FoundSister) \
    B(189, KeepsSecret) B(190, SharedSecret) B(191, LostBet) B(192, WonBet) B(193, StayedLate) B(194, LeftEarly)
// The guests' lists differ in length, so no fixed step leads from one guest to the next: Met is
// 124, 161, 195 and 214 for the first four, which is 37, 34 and 19 apart.
#define STORY_VARIABLES_07(B, I) \
    B(195, Met) B(196, ToldName) I(09, Favourites) B(197, ToldTrade) B(198, Trusts) B(199, LaughedOnce) \
    B(200, OwesCoin) B(201, PaidBack) B(202, LostLuggage) B(203, FoundLuggage) B(204, KnowsRoad) B(205, FearsStorm) \
    B(206, LikesSoup) B(207, SangAlong) B(208, ReadLetter) B(209, HidLetter) B(210, AskedForRoom) B(211, SleptWell) \
    B(212, SawGhost) B(213, LiedOnce)
#define STORY_VARIABLES_08(B, I) \
    B(214, Met) B(215, ToldName) B(216, ToldTrade) B(217, Trusts) I(10, Favourites) B(218, LaughedOnce) \
    B(219, OwesCoin) B(220, PaidBack) B(221, LostLuggage) B(222, FoundLuggage) B(223, KnowsRoad) B(224, FearsStorm) \
    B(225, LikesSoup) B(226, SangAlong)
// This index is repeated in kInitiallyTrue. A boolean inserted in this or an earlier namespace
// moves PlainSpoken, and the constant has to move with it, or another variable would begin as
// true.
#define STORY_VARIABLES_09(B, I) \
    B(227, PlainSpoken)
#define STORY_VARIABLES_10(B, I) \
    B(228, FirstSnow) B(229, LongRain)
#define STORY_VARIABLES_11(B, I) \
    B(230, PinsSorted) B(231, StringUntangled) B(232, HintKnown)
// The namespaces with a Favourites count are not one run: 05 to 08 have it, House, Weather and
// Board do not, and 12 to 24 have it again. The integers pass over the gap, from 10 for Senna to
// 11 for Marrow.
#define STORY_VARIABLES_12(B, I) \
    B(233, Met) B(234, ToldName) B(235, ToldTrade) B(236, Trusts) B(237, LaughedOnce) B(238, OwesCoin) \
    B(239, PaidBack) B(240, LostLuggage) B(241, FoundLuggage) B(242, KnowsRoad) I(11, Favourites) B(243, FearsStorm) \
    B(244, LikesSoup) B(245, SangAlong) B(246, ReadLetter) B(247, HidLetter) B(248, AskedForRoom) B(249, SleptWell) \
    B(250, SawGhost) B(251, LiedOnce) B(252, ToldTruth) B(253, BrokeGlass) B(254, MendedChair)
#define STORY_VARIABLES_13(B, I) \
    B(255, Met) B(256, ToldName) B(257, ToldTrade) B(258, Trusts) B(259, LaughedOnce) B(260, OwesCoin) \
    I(12, Favourites) B(261, PaidBack) B(262, LostLuggage) B(263, FoundLuggage) B(264, KnowsRoad) B(265, FearsStorm) \
    B(266, LikesSoup) B(267, SangAlong) B(268, ReadLetter) B(269, HidLetter)
#define STORY_VARIABLES_14(B, I) \
    B(270, Met) B(271, ToldName) B(272, ToldTrade) B(273, Trusts) B(274, LaughedOnce) B(275, OwesCoin) \
    B(276, PaidBack) B(277, LostLuggage) B(278, FoundLuggage) I(13, Favourites) B(279, KnowsRoad) B(280, FearsStorm) \
    B(281, LikesSoup) B(282, SangAlong) B(283, ReadLetter) B(284, HidLetter) B(285, AskedForRoom) B(286, SleptWell) \
    B(287, SawGhost) B(288, LiedOnce) B(289, ToldTruth) B(290, BrokeGlass) B(291, MendedChair) B(292, LeftGift) \
    B(293, TookGift) B(294, WantsHome) B(295, WroteHome) B(296, MissesSister) B(297, FoundSister)
#define STORY_VARIABLES_15(B, I) \
    B(298, Met) B(299, ToldName) B(300, ToldTrade) I(14, Favourites) B(301, Trusts) B(302, LaughedOnce) \
    B(303, OwesCoin) B(304, PaidBack) B(305, LostLuggage) B(306, FoundLuggage) B(307, KnowsRoad) B(308, FearsStorm) \
    B(309, LikesSoup)
#define STORY_VARIABLES_16(B, I) \
    B(310, Met) B(311, ToldName) B(312, ToldTrade) B(313, Trusts) B(314, LaughedOnce) B(315, OwesCoin) \
    B(316, PaidBack) I(15, Favourites) B(317, LostLuggage) B(318, FoundLuggage) B(319, KnowsRoad) B(320, FearsStorm) \
    B(321, LikesSoup) B(322, SangAlong) B(323, ReadLetter)
#define STORY_VARIABLES_17(B, I) \
    B(324, Met) B(325, ToldName) B(326, ToldTrade) I(16, Favourites) B(327, Trusts) B(328, LaughedOnce) \
    B(329, OwesCoin) B(330, PaidBack) B(331, LostLuggage) B(332, FoundLuggage)
#define STORY_VARIABLES_18(B, I) \
    B(333, Met) B(334, ToldName) I(17, Favourites) B(335, ToldTrade) B(336, Trusts) B(337, LaughedOnce) \
    B(338, OwesCoin) B(339, PaidBack)
#define STORY_VARIABLES_19(B, I) \
    B(340, Met) B(341, ToldName) B(342, ToldTrade) B(343, Trusts) B(344, LaughedOnce) I(18, Favourites) \
    B(345, OwesCoin) B(346, PaidBack) B(347, LostLuggage) B(348, FoundLuggage) B(349, KnowsRoad) B(350, FearsStorm) \
    B(351, LikesSoup) B(352, SangAlong)
#define STORY_VARIABLES_20(B, I) \
    B(353, Met) B(354, ToldName) B(355, ToldTrade) I(19, Favourites) B(356, Trusts) B(357, LaughedOnce) \
    B(358, OwesCoin) B(359, PaidBack) B(360, LostLuggage)
#define STORY_VARIABLES_21(B, I) \
    B(361, Met) B(362, ToldName) B(363, ToldTrade) B(364, Trusts) B(365, LaughedOnce) B(366, OwesCoin) \
    B(367, PaidBack) B(368, LostLuggage) I(20, Favourites) B(369, FoundLuggage) B(370, KnowsRoad) B(371, FearsStorm) \
    B(372, LikesSoup) B(373, SangAlong) B(374, ReadLetter) B(375, HidLetter) B(376, AskedForRoom) B(377, SleptWell) \
    B(378, SawGhost) B(379, LiedOnce) B(380, ToldTruth) B(381, BrokeGlass) B(382, MendedChair) B(383, LeftGift) \
    B(384, TookGift) B(385, WantsHome) B(386, WroteHome) B(387, MissesSister) B(388, FoundSister) \
    B(389, KeepsSecret) B(390, SharedSecret) B(391, LostBet) B(392, WonBet) B(393, StayedLate) B(394, LeftEarly) \
    B(395, PromisedReturn) B(396, CameBack)
#define STORY_VARIABLES_22(B, I) \
    B(397, Met) B(398, ToldName) B(399, ToldTrade) B(400, Trusts) I(21, Favourites) B(401, LaughedOnce) \
    B(402, OwesCoin) B(403, PaidBack) B(404, LostLuggage) B(405, FoundLuggage) B(406, KnowsRoad) B(407, FearsStorm) \
    B(408, LikesSoup)
#define STORY_VARIABLES_23(B, I) \
    B(409, Met) B(410, ToldName) B(411, ToldTrade) B(412, Trusts) B(413, LaughedOnce) B(414, OwesCoin) \
    B(415, PaidBack) I(22, Favourites) B(416, LostLuggage) B(417, FoundLuggage) B(418, KnowsRoad) B(419, FearsStorm) \
    B(420, LikesSoup) B(421, SangAlong) B(422, ReadLetter) B(423, HidLetter) B(424, AskedForRoom) B(425, SleptWell) \
    B(426, SawGhost) B(427, LiedOnce) B(428, ToldTruth) B(429, BrokeGlass) B(430, MendedChair) B(431, LeftGift) \
    B(432, TookGift)
#define STORY_VARIABLES_24(B, I) \
    B(433, Met) B(434, ToldName) B(435, ToldTrade) B(436, Trusts) B(437, LaughedOnce) B(438, OwesCoin) \
    I(23, Favourites) B(439, PaidBack) B(440, LostLuggage) B(441, FoundLuggage) B(442, KnowsRoad) B(443, FearsStorm) \
    B(444, LikesSoup) B(445, SangAlong) B(446, ReadLetter) B(447, HidLetter) B(448, AskedForRoom) B(449, SleptWell) \
    B(450, SawGhost) B(451, LiedOnce)
#define STORY_VARIABLES_25(B, I) \
    B(452, DoorFound) B(453, DoorOpened) B(454, LightSeen)
// The longest list after Rumors, with 52 booleans. It ends with the last boolean, 506, so there
// are 507 of them.
#define STORY_VARIABLES_26(B, I) \
    B(455, SignPainted) B(456, StovePolished) B(457, BellHung) B(458, StairsFixed) B(459, AtticOpen) \
    B(460, CatNamed) B(461, GardenDug) B(462, WellCovered) B(463, ShelfStocked) B(464, KegTapped) \
    B(465, CurtainsSewn) B(466, PianoTuned) B(467, PortraitHung) B(468, LanternBought) B(469, RugBeaten) \
    B(470, MouseHoleFound) B(471, WindowMended) B(472, DoorOiled) B(473, BroomLost) B(474, BroomFound) \
    B(475, SpoonsCounted) B(476, GuestBookSigned) B(477, RoomThreeLocked) B(478, RoomThreeOpen) B(479, MirrorTurned) \
    B(480, ClockWound) B(481, MatHidden) B(482, KeysSorted) B(483, TeapotChipped) B(484, JamMade) \
    B(485, HoneyTraded) B(486, OvenCracked) B(487, OvenMended) B(488, ChimneySwept) B(489, NestLeftAlone) \
    B(490, BenchCarved) B(491, BoardOiled) B(492, PinsBought) B(493, LedgerBalanced) B(494, TaxPaid) \
    B(495, FlagWashed) B(496, DiceConfiscated) B(497, DiceReturned) B(498, ChessBegun) B(499, ChessFinished) \
    B(500, PuddleNamed) B(501, GooseBanned) B(502, GooseForgiven) B(503, RecipeFramed) B(504, CandlesDipped) \
    B(505, WreathHung) B(506, DoorstepSwept)
// The last integer is 24, which makes 25 of them. A variable added at the end of this list would
// be boolean 507 or integer 25 and move no other; one added further up shifts the digits of its
// kind in all lists below it.
#define STORY_VARIABLES_27(B, I) \
    I(24, Evening)

// The numbers must run from 01 in this order: the array counts the entries to set space, while
// Register compares space with the number written here. A number out of step would register the
// wrong variables for its class. Evening is both namespace 03 and a variable of Calendar; the full
// names keep them apart.
#define STORY_NAMESPACES(N) \
    N(01, Player) N(02, Rumors) N(03, Evening) N(04, Serving) N(05, Ottoline) N(06, Bram) N(07, Pilwick) N(08, Senna) N(09, House) \
    N(10, Weather) N(11, Board) N(12, Marrow) N(13, Ilka) N(14, Tobias) N(15, Wren) N(16, Hestor) N(17, Junia) N(18, Corvin) \
    N(19, Maud) N(20, Elric) N(21, Fennimore) N(22, Sable) N(23, Quill) N(24, Agnes) N(25, Cellar) N(26, Inn) N(27, Calendar)

// clang-format on

namespace db {

// One entry of the table. The views refer to string literals made from the macro arguments, so
// entries can be copied freely and stay valid.
struct StoryVariable {
    int space; // 1 to 27
    std::string_view spaceName, name;
    bool isInt;
    int index; // among the variables of its type
    // Joins the parts with a dot, as in Serving.OrderMatched, the form under which the store and
    // stored games know the variable.
    std::string fullName() const { return std::string(spaceName) + "." + std::string(name); }
};

// The digits of an index as they stand in the table: 084 would be an octal number.
#define STORY_BOOL_INDEX(digits) (1##digits - 1000)
// Two digits here: 08 becomes 108 - 100 = 8. Register uses it for namespace numbers as well, which
// are written the same way.
#define STORY_INT_INDEX(digits) (1##digits - 100)

// All of them, in order.
inline constexpr auto kStoryVariables = [] {
    // 507 booleans and 25 integers make 532. With one entry too many, the write past the end stops
    // the compile-time evaluation and so the build. With one too few, the last element stays blank
    // with space 0, which registration skips but any other loop over the array would meet, so the
    // size must follow the lists.
    std::array<StoryVariable, 532> all{};
    size_t count = 0;
    int space = 0;
    std::string_view spaceName;
// The first two entries come out as {1, "Player", "Address", true, 0} and {2, "Rumors",
// "MoonInWell", false, 0}: count runs over both kinds, while the index comes from the digits.
#define B(digits, variable) all[count++] = {space, spaceName, #variable, false, STORY_BOOL_INDEX(digits)};
#define I(digits, variable) all[count++] = {space, spaceName, #variable, true, STORY_INT_INDEX(digits)};
#define N(number, name)                                                                                                \
    ++space;                                                                                                           \
    spaceName = #name;                                                                                                 \
    STORY_VARIABLES_##number(B, I)
    STORY_NAMESPACES(N)
#undef N
#undef I
#undef B
    return all;
}();

// The one variable that does not begin as false or 0.
inline constexpr int kInitiallyTrue = 227;

// "<guest>" + this names the integer that counts how often the guest was served a favourite.
inline constexpr std::string_view kFavouriteSuffix = ".Favourites";

}
