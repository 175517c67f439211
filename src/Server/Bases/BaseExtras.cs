namespace Ironvale.Server;

/// <summary>
/// The parts of a base other than its buildings: wall connections and posted cards. The client sends all of it with each change and
/// receives it as a string at login.
/// </summary>
internal static class BaseExtras
{
    public static string Write(Player player) => Envelope.ToJson(new
    {
        braskTTNetwork = player[Faction.Brask].Traps,
        skarnTTNetwork = player[Faction.Skarn].Traps,
        braskHero = player[Faction.Brask].Hero,
        skarnHero = player[Faction.Skarn].Hero,
        m_BraskAirUnit = player[Faction.Brask].AirUnit,
        m_SkarnAirUnit = player[Faction.Skarn].AirUnit,
    });

    /// <summary>Applies the client's data. A wall update may arrive after the player has switched factions.</summary>
    public static void Read(DesignTables tables, TaskBook tasks, Request request)
    {
        if (!request.Body.Has("json"))
            return;

        Player player = request.Player;
        Fields extras = request.Body.Object("json");
        bool heroes = player.Faction == Faction.Brask;
        Side side = player.Played;
        ReadTraps(tables, player[Faction.Brask], extras, "braskTTNetwork");
        ReadTraps(tables, player[Faction.Skarn], extras, "skarnTTNetwork");
        string hero = extras.Text(heroes ? "braskHero" : "skarnHero", "");
        if (hero != side.Hero && CanPost(tables, player, hero, card => card.m_Class == SoldierClass.Hero))
        {
            side.Hero = hero;
            if (hero.Length > 0)
                tasks.Note(request, AchievableType.PostHero);
        }

        string airUnit = extras.Text(heroes ? "m_BraskAirUnit" : "m_SkarnAirUnit", "");
        if (CanPost(tables, player, airUnit, card => card.m_MoveType == MoveType.Air))
            side.AirUnit = airUnit;
    }

    private static void ReadTraps(DesignTables tables, Side side, Fields extras, string name)
    {
        if (extras.Has(name))
            side.Traps = TrapNetwork.Read(extras.Object(name), GetPosts(tables, side));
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
