namespace Ironvale.Game;

/// <summary>One scripted change: it switches the faction, or protects, weakens or eliminates units in a battle.</summary>
public sealed class TutorialCommand
{
    public CommandType m_Type;

    /// <summary>A faction, a team or a unit's instance id.</summary>
    public int m_Arg1;

    /// <summary>The passive to push.</summary>
    public DataAsset? m_Obj1;

    /// <summary>A card's core name.</summary>
    public string m_Arg2 = "";

    /// <summary>The core name of the other faction's counterpart.</summary>
    public string m_Arg3 = "";

    public void Execute()
    {
        switch (m_Type)
        {
            case CommandType.SwitchFaction:
                PlayerWallet.Get()!.SetPlayerFaction((Faction)m_Arg1);
                break;
            case CommandType.UnitApplyPassive or CommandType.TeamApplyPassive or CommandType.NamedUnitApplyPassive or CommandType.UnitExtraVulnerable:
                FindTargets().ForEach(PushPassive);
                break;
            case CommandType.UnitVulnerable or CommandType.TeamVulnerable or CommandType.NamedUnitVulnerable:
                FindTargets().ForEach(static unit => unit.GetPassive<ScaleDamagePassive2>()?.EndPassive());
                break;
            case CommandType.UnitEliminate:
                FindTargets().ForEach(static unit => HitManager.ApplyHit(new Hit(null, unit, new AttackInfo(AttackInfo.FATAL))));
                break;
            default:
                Log.Warning($"Unhandled CommandType: {m_Type}");
                break;
        }
    }

    /// <summary>The units of the battle that have one of these core names, including dead ones.</summary>
    internal static List<Unit> FindUnits(params string[] coreNames)
    {
        int[] ids = Array.ConvertAll(coreNames, static name => NameId.Of(name));
        return FindUnits(unit => ids.Contains(unit.GetData().GetCoreID()));
    }

    private static List<Unit> FindUnits(Func<Unit, bool> filter) => [.. UnitManager.Get()?.GetUnitList().OfType<Unit>().Where(filter) ?? []];

    private static bool IsAlive(Unit unit) => !unit.GetHealth().IsDead();

    private List<Unit> FindTargets() => m_Type switch
    {
        CommandType.UnitApplyPassive or CommandType.UnitVulnerable => FindUnits(unit => unit.GetID() == m_Arg1),
        CommandType.TeamApplyPassive or CommandType.TeamVulnerable => FindUnits(unit => unit.GetTeam() == (Team)m_Arg1 && IsAlive(unit)),
        CommandType.NamedUnitApplyPassive or CommandType.NamedUnitVulnerable => FindUnits(m_Arg2).FindAll(IsAlive),
        CommandType.UnitEliminate => FindUnits(m_Arg2, m_Arg3).FindAll(IsAlive),
        _ => FindUnits(m_Arg2, m_Arg3),
    };

    private void PushPassive(Unit unit)
    {
        if (m_Obj1 is not Passive2 passive)
            return;
        Passive2 copy = World.Copy(passive);
        copy.OnInstantiate(passive, new TunableHandle());
        unit.PushPassive(copy);
    }
}
