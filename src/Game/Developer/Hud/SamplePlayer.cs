/*
 * Sets up a made-up player so that developer scenes have a wallet and a crate without a server.
 * Create writes a PlayerUpdate to JSON and hands it to the wallet's InitWithJson, so the sample
 * data passes through the wallet's own parsing. Add numbers and places the buildings of both sides
 * in one shared dictionary. Fill stands apart from the wallet: it builds a crate's result from the
 * cards that CardOf finds in SoldierDB.
 */
namespace Ironvale.Game.Developer;

/// <summary>A mid-game player: a wallet, two bases with a busy builder, and a few items.</summary>
internal static class SamplePlayer
{
    /// <summary>
    /// Sets both the level in the record and the row from which the XP is taken, so the two agree.
    /// </summary>
    private const int LEVEL = 14;

    /// <summary>
    /// Names without their side letter, which Create puts in front: "Build_HQ07" becomes
    /// "BBuild_HQ07" for faction 0 and "SBuild_HQ07" for faction 1.
    /// </summary>
    private static readonly string[] s_Buildings =
    [
        "Build_HQ07", "Build_OilStor06", "Build_MetalStor06", "Build_OilProd06", "Build_MetalProd05", "Build_Radar04", "Def_MGTurret06", "Def_Cannon04",
        "Def_Mortar03", "Build_HeroPost02",
    ];

    /// <summary>Builds the record as the server would, and parses it as the game does.</summary>
    /// <param name="side">The side to play.</param>
    /// <param name="unclaimedLevels">How many of the last levels are still to be celebrated.</param>
    public static void Create(Faction side, int unclaimedLevels = 0)
    {
        // Holds both bases, since each entry carries its own faction. Ten listed buildings and a
        // sprayer for each side make 22 entries.
        var buildings = new Dictionary<string, BuildingUpdate>();
        foreach ((char letter, int faction) in new[] { ('B', 0), ('S', 1) })
        {
            foreach (string name in s_Buildings)
                Add(buildings, letter + name, faction, BuildingUpdate.STATE_COMPLETED);
            Add(buildings, letter + "Def_Sprayer02", faction, "1");
        }

        // Taken from the table, so that the scene doesn't open with a level-up.
        int xp = PlayerProgressionDB.Get(LEVEL) is { } row ? (int)(row.m_TotalXP + (row.m_XPToNext / 2)) : 0;
        // An existing wallet is filled again instead of a second one being created beside it.
        PlayerWallet wallet = PlayerWallet.Get() ?? World.Create("Wallet").Add<PlayerWallet>();
        // The last rewarded level lies unclaimedLevels below LEVEL: with 3 it is 11, which leaves
        // 12, 13 and 14 to celebrate.
        wallet.InitWithJson(Json.Write(new PlayerUpdate
        {
            userid = "sample",
            name = side == Faction.Brask ? "Pepper Novak" : "Memo Voss",
            level = LEVEL,
            lastLevelRewarded = LEVEL - unclaimedLevels,
            exp = xp,
            exp1 = xp,
            trophies = [1312, 3420],
            pvp_tier = [5, 8],
            baseArea = [1, 1],
            currentFaction = side == Faction.Brask ? 0 : 1,
            currency = [385, 0, 124_000, 285_000, 2460, 96_400, 120_450, 200_500, 18_650, 40, 12, 0, 0, 0, 0, 0],
            buildings = buildings,
            units = new Dictionary<string, CardUpdate>
            {
                ["1"] = new() { coreid = "Troop_Deckhand", level = 12, amount = 60 },
                ["2"] = new() { coreid = "Item_Speed5", amount = 3 },
                ["3"] = new() { coreid = "Item_Speed30", amount = 1 },
                ["4"] = new() { coreid = side == Faction.Brask ? "Hero_Grannik" : "Hero_Vessaline", level = 9 },
                ["5"] = new()
                {
                    coreid = side == Faction.Brask ? "Hero_Ottoline" : "Hero_Bailiff", level = 12, injuryState = (int)InjuredState.Injured,
                    injuredTime = ServerTime.UtcNowTimestamp,
                },
            },
        }));
    }

    /// <summary>A crate with a card of each rarity, an item and Credits.</summary>
    public static CargoOpenedResult Fill(string crate, Faction side) => new()
    {
        cargoCoreID = crate,
        dropTableResult = new DropTableResult
        {
            cards = [.. Enum.GetValues<Rarity>().Select(rarity => CardOf(rarity, side)).OfType<SoldierData>()
                .Select(static card => new CardInfo { coreid = card.m_Name, quantity = 3 })],
            items = [new ItemInfo { id = "Item_Speed30", quantity = 2 }],
        },
    };

    /// <summary>
    /// Takes the first match in the database's order. Null means that the side has no visible level
    /// 1 card of that rarity, and Fill then leaves the rarity out.
    /// </summary>
    private static SoldierData? CardOf(Rarity rarity, Faction side) =>
        SoldierDB.GetValues().FirstOrDefault(card => card.m_Rarity == rarity && card.m_Faction == side && card is { m_Hidden: false, m_Level: 1 });

    /// <summary>
    /// Key and x both come from the count before the insertion: the first building gets key "1" at
    /// x "0", the second "2" at "4". The second side goes on from there with key "12" at "44", so
    /// keys never collide.
    /// </summary>
    private static void Add(Dictionary<string, BuildingUpdate> buildings, string type, int faction, string state) =>
        buildings.Add($"{buildings.Count + 1}", new BuildingUpdate
        {
            buildingType = type,
            faction = faction,
            state = state,
            startTime = (long)ServerTime.UtcNowTimestamp - 60,
            x = $"{buildings.Count * 4}",
        });
}
