/*
 * Captures a base as plain data for a battle: buildings, walls, defenders and loot. Of builds it
 * from a generated base by laying out its plan and then deriving the owner's name, the defenders
 * and the loot. DamageLimits later looks up the stored names to bound the damage.
 */
namespace Ironvale.Rules;

/// <summary>A player's base as an attacker meets it. Cards and buildings are given by their full names.</summary>
public sealed record BaseSnapshot
{
    /// <summary>How full the stores of a base without an owner are.</summary>
    private const double TYPICAL_STORES = .5;

    public string OwnerId { get; init; } = "";
    public string OwnerName { get; init; } = "";
    public Faction Faction { get; init; }
    public int HqLevel { get; init; }
    public int AreaLevel { get; init; }
    public int Trophies { get; init; }
    public Building[] Buildings { get; init; } = [];
    public Wall[] Walls { get; init; } = [];

    /// <summary>Empty if none is posted.</summary>
    public string Hero { get; init; } = "";
    public string AirUnit { get; init; } = "";

    /// <summary>The loot on offer.</summary>
    public int Metal { get; init; }
    public int Oil { get; init; }
    public int Gold { get; init; }

    /// <summary>
    /// The owner's name is drawn with a seed made from the base's own name, so the same base keeps
    /// the same owner name while the word lists and banned words stay the same.
    /// </summary>
    public static BaseSnapshot Of(DesignTables tables, GeneratedBase generated)
    {
        BasePlan plan = generated.Plan(tables);
        return new BaseSnapshot
        {
            OwnerId = generated.Name,
            OwnerName = RandomNames.DrawPlayer(tables, generated.Faction, new Random(NameId.Of(generated.Name)).Next),
            Faction = generated.Faction,
            HqLevel = generated.HqLevel,
            AreaLevel = plan.AreaLevel,
            Buildings = [.. plan.Buildings.Select((placed, i) => new Building(i + 1, placed.Building.m_FullName, placed.X, placed.Z))],
            Walls = [.. plan.Walls],
            Hero = generated.GetHero(tables)?.m_FullName ?? "",
            AirUnit = generated.GetAirUnit(tables)?.m_FullName ?? "",
            Metal = Offer(CurrencyType.Metal),
            Oil = Offer(CurrencyType.Oil),
            Gold = generated.HqLevel >= ResourceRules.FIRST_LEVEL_WITH_GOLD ? Offer(CurrencyType.Gold) : 0,
        };

        int Offer(CurrencyType currency)
        {
            // Half of the plan's total capacity counts as stored, and the cast drops the fraction:
            // 1001 gives 500.
            long capacity = ResourceRules.GetCapacity(tables, currency, plan.Buildings.Select(placed => placed.Building));
            return RaidLoot.GetOffered(tables, currency, generated.HqLevel, (long)(capacity * TYPICAL_STORES), uncollected: 0);
        }
    }

    /// <summary>
    /// Id counts from 1 in plan order, and Type is the full name that NameId.Of turns into a table
    /// key.
    /// </summary>
    public sealed record Building(int Id, string Type, float X, float Z);
}
