using static Ironvale.Game.ServerInterface;

namespace Ironvale.Game;

/// <summary>Adds up the damage and the kills of the attacker's cards, which are posted with a PvP result, and notes who struck them down.</summary>
public sealed class BattleDamageHandler
{
    public const string DAMAGE_LAND_BUILDING = "Land";
    public const string DAMAGE_SEA_BUILDING = "Sea";
    public const string DAMAGE_SOLDIER = "Soldier";

    /// <summary>Up to so many metres from its middle, a gun stands beside the headquarters.</summary>
    private const float AT_HEADQUARTERS = 7;

    private readonly OrderedDictionary<string, UnitDamageDealtInfo> m_DamageDealtInfo = [];
    private readonly OrderedDictionary<string, UnitKillCountInfo> m_KillCountInfo = [];

    static BattleDamageHandler() => Host.OnReset(static () =>
    {
        OnDamage = null;
        Instance.ClearDamageDealtInfo();
    });

    /// <param name="hit">Has been applied.</param>
    /// <param name="giverID">The name of the attacking card.</param>
    /// <param name="damage">Whole points of health; armour does not count.</param>
    /// <param name="damageType">One of the constants of <see cref="BattleDamageHandler"/>, or empty.</param>
    public delegate void DamageHandler(Hit hit, string giverID, long damage, string damageType);

    public static event DamageHandler? OnDamage;

    public static BattleDamageHandler Instance { get; } = new();

    /// <summary>
    /// Only what the attacker's own cards do to the other side. Turrets and guards that were taken over don't count; the server would refuse
    /// their damage, and the event points that were shown for it would vanish again.
    /// </summary>
    public static bool IsHitValid(Hit? hit) =>
        hit is { deltaHealth: < 0, giver: { } giver, taker: { } taker }
        && giver.GetAllegiance().GetInitialTeam() == Team.Attacker && taker.GetTeam() != Team.Attacker;

    public static string GetTakerDamageTypeFromHit(Hit hit) => hit.taker?.GetData() switch
    {
        SoldierData => DAMAGE_SOLDIER,
        BuildingData => Shore.GetElement(hit.taker.GetPosition()) == MovementElement.Sea ? DAMAGE_SEA_BUILDING : DAMAGE_LAND_BUILDING,
        _ => "",
    };

    public void HandleDamageDealt(Hit hit)
    {
        if (hit is { deathBlow: true, giver: { } enemy, taker: { } lost } && enemy.GetTeam() == Team.Defender && lost.GetTeam() == Team.Attacker)
            BattleStats.SoldierLost(new Loss(lost.GetData().GetID(), enemy.GetData(), IsAtHeadquarters(enemy)));
        if (!IsHitValid(hit))
            return;
        string card = hit.giver!.GetData().m_Name, type = GetTakerDamageTypeFromHit(hit);
        long damage = (long)-hit.deltaHealth;
        AddDamage(card, type, damage);
        if (hit.deathBlow)
            AddKill(hit.taker!.GetData().m_FullName);
        OnDamage?.Invoke(hit, card, damage, type);
    }

    public List<UnitDamageDealtInfo> GetDamageDealtInfo() => [.. m_DamageDealtInfo.Values];

    public List<UnitKillCountInfo> GetKillCountInfo() => [.. m_KillCountInfo.Values];

    public void ClearDamageDealtInfo()
    {
        m_DamageDealtInfo.Clear();
        m_KillCountInfo.Clear();
    }

    private static bool IsAtHeadquarters(Unit enemy) => UnitManager.Get()?.GetAllBuildings()
        .Exists(building => building?.GetBuildingData()?.IsHQ() == true && Util.DistanceXZ(building.GetPosition(), enemy.GetPosition()) < AT_HEADQUARTERS) == true;

    private void AddDamage(string card, string type, long damage)
    {
        if (!m_DamageDealtInfo.TryGetValue(card, out UnitDamageDealtInfo? dealt))
            m_DamageDealtInfo[card] = dealt = new UnitDamageDealtInfo { unitID = card };
        dealt.damageToSoldiers += type == DAMAGE_SOLDIER ? damage : 0;
        dealt.damageToLandBuildings += type == DAMAGE_LAND_BUILDING ? damage : 0;
        dealt.damageToSeaBuildings += type == DAMAGE_SEA_BUILDING ? damage : 0;
    }

    private void AddKill(string card)
    {
        if (!m_KillCountInfo.TryGetValue(card, out UnitKillCountInfo? kills))
            m_KillCountInfo[card] = kills = new UnitKillCountInfo { unitID = card };
        kills.count++;
    }
}
