/*
 * Makes up the outcome of a raid from its order without playing it. Decide first rolls whether the
 * base holds, then how many stars the attacker gets, and derives destruction, injuries and loot
 * from the stars.
 */
namespace Ironvale.Server;

/// <summary>Decides a raid by chance and the levels of the defences, for when it can't be fought.</summary>
internal static class RaidFormula
{
    /// <summary>By stars.</summary>
    private static readonly float[] s_Loot = [0, 0.4f, 0.7f, 1], s_Destruction = [0.2f, 0.3f, 0.6f, 1];

    public static RaidOutcome Decide(DesignTables tables, RaidOrder order)
    {
        // The same order gives the same outcome, as long as the dice are rolled in the same
        // sequence.
        var dice = new Random(order.Seed);
        BaseSnapshot site = order.Site;
        // If the base falls, one star has a chance of 40%, two 35% and three 25%.
        int stars = dice.NextDouble() < GetChanceToHold(tables, site) ? 0 : dice.NextDouble() switch { < 0.4 => 1, < 0.75 => 2, _ => 3 };
        // A base that holds still loses up to a fifth of its buildings.
        float destroyed = s_Destruction[stars] * (stars == 0 ? dice.NextSingle() : 1);
        // The buildings farthest from this centre fall first. Average throws on an empty base, so
        // there must be a building.
        float middleX = site.Buildings.Average(building => building.X), middleZ = site.Buildings.Average(building => building.Z);
        string[] squad = [.. order.Squad.Select(name => tables.GetCard(NameId.Of(name))!.m_Name)];

        // Each star spares one of the squad: of two, one star injures only the second.
        return new RaidOutcome
        {
            Stars = stars,
            Destroyed =
            [
                .. site.Buildings.OrderByDescending(building => float.Hypot(building.X - middleX, building.Z - middleZ))
                    .Take((int)(site.Buildings.Length * destroyed)).Select(building => building.Id),
            ],
            Deployed = squad,
            Injured = [.. squad.Skip(stars)],
            Metal = s_Loot[stars],
            Oil = s_Loot[stars],
            Gold = s_Loot[stars],
        };
    }

    private static double GetChanceToHold(DesignTables tables, BaseSnapshot site)
    {
        // Without turrets the average is null and counts as 0.
        double defences = site.Buildings.Select(building => tables.Buildings.Get(NameId.Of(building.Type)))
            .Where(row => row?.m_Role == BuildingRole.Turret).Average(row => row?.m_Level) ?? 0;
        // Turrets of level 10 at headquarters level 10 give 0.45 + 0.05 * (10 - 8) = 0.55.
        return Math.Clamp(0.45 + 0.05 * (defences - 0.8 * site.HqLevel), 0.2, 0.75);
    }
}
