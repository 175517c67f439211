namespace Ironvale.Server;

/// <summary>
/// The parts of a base other than its buildings: wall connections and posted cards. The client sends all of it with each change and
/// receives it as a string at login.
/// </summary>
internal static class BaseExtras
{
    public static string Write(Player player) => MessageJson.Write(new ExtraData
    {
        braskTTNetwork = player[Faction.Brask].Traps.Describe(),
        skarnTTNetwork = player[Faction.Skarn].Traps.Describe(),
        braskHero = player[Faction.Brask].Hero,
        skarnHero = player[Faction.Skarn].Hero,
        m_BraskAirUnit = player[Faction.Brask].AirUnit,
        m_SkarnAirUnit = player[Faction.Skarn].AirUnit,
    });

    /// <summary>Applies the client's data. A wall update may arrive after the player has switched factions.</summary>
    public static void Read(DesignTables tables, TaskBook tasks, Request request, ExtraData? extras)
    {
        if (extras == null)
            return;

        Player player = request.Player;
        bool heroes = player.Faction == Faction.Brask;
        Side side = player.Played;
        player[Faction.Brask].Traps = TrapNetwork.Read(extras.braskTTNetwork, GetPosts(tables, player[Faction.Brask]));
        player[Faction.Skarn].Traps = TrapNetwork.Read(extras.skarnTTNetwork, GetPosts(tables, player[Faction.Skarn]));
        string hero = heroes ? extras.braskHero : extras.skarnHero;
        if (hero != side.Hero && CanPost(tables, player, hero, card => card.m_Class == SoldierClass.Hero))
        {
            side.Hero = hero;
            if (hero.Length > 0)
                tasks.Note(request, AchievableType.PostHero);
        }

        string airUnit = heroes ? extras.m_BraskAirUnit : extras.m_SkarnAirUnit;
        if (CanPost(tables, player, airUnit, card => card.m_MoveType == MoveType.Air))
            side.AirUnit = airUnit;
    }

    private static TrapNetwork.Post[] GetPosts(DesignTables tables, Side side) =>
    [
        .. from entry in new Home(tables, side).All
           where entry.Row.m_Role == BuildingRole.Wall
           select new TrapNetwork.Post(entry.Building.X, entry.Building.Z),
    ];

    private static bool CanPost(DesignTables tables, Player player, string name, Predicate<SoldierData> fits) =>
        name.Length == 0
        || player.Belongings.Cards.TryGetValue(name, out Card? card)
        && tables.Soldiers.TryGet(CardNames.NameLevelToID(name, card.Level), out SoldierData? soldier)
        && soldier.m_Faction == player.Faction
        && fits(soldier);
}
