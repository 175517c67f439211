namespace Ironvale.Game.UI;

/// <summary>The kind of defender that most soldiers of a battle fell to, and what helps against it.</summary>
public sealed class Culprit
{
    /// <summary>Up to this range in metres, others can strike first.</summary>
    private const float CLOSE = 5;

    /// <summary>How many ways there are to say the same.</summary>
    private const int WORDINGS = 2;

    /// <summary>Spells that switch off a gun for a while.</summary>
    private static readonly string[] s_Stoppers = ["Sp_B_Crate", "Sp_S_Cut"];

    private readonly Loss[] m_Losses;

    private Culprit(Loss[] losses) => m_Losses = losses;

    public UnitData Data => m_Losses[0].To;

    /// <summary>Whether it beat several squads, or at least half of those that were lost.</summary>
    public bool IsNotable
    {
        get
        {
            IReadOnlySet<int> lost = BattleStats.GetKilledUnitIDs();
            int beaten = m_Losses.Select(static loss => loss.Card).Distinct().Count(lost.Contains);
            return beaten > 1 || (beaten > 0 && beaten * 2 >= lost.Count);
        }
    }

    /// <summary>Null without losses.</summary>
    public static Culprit? Find() =>
        BattleStats.Losses.GroupBy(static loss => loss.To.m_Name).MaxBy(static losses => losses.Count()) is { } worst ? new Culprit([.. worst]) : null;

    /// <param name="enemy">Who is to be beaten.</param>
    /// <param name="isAtHeadquarters">Whether nobody can keep away from it.</param>
    /// <param name="canStop">Whether the player owns a spell that switches off guns.</param>
    public static Remedy Choose(UnitData enemy, bool isAtHeadquarters, bool canStop)
    {
        bool isFixed = enemy.m_Speed <= 0;
        return enemy switch
        {
            { m_MoveType: MoveType.Air } => Remedy.AimUp,
            BuildingData { m_Role: BuildingRole.Trap } => Remedy.SendSturdy,
            _ when isFixed && isAtHeadquarters && canStop => Remedy.Stop,
            BuildingData mortar when mortar.IsMortar() => Remedy.GoClose,
            { m_AtkRng: <= CLOSE } => Remedy.KeepAway,
            _ => isFixed && !isAtHeadquarters ? Remedy.LandAway : Remedy.JoinForces,
        };
    }

    /// <summary>Who it was, and what helps. The wording differs between battles, but not when the page is shown again.</summary>
    public string Describe()
    {
        Roster<RosterSpell> spells = PlayerWallet.Get()!.GetSpellRoster();
        SpellData? stopper = s_Stoppers.Select(name => spells.SafeGetByName(name)?.GetData()).FirstOrDefault(static spell => spell != null);
        Remedy remedy = Choose(Data, m_Losses.Count(static loss => loss.IsAtHeadquarters) * 2 > m_Losses.Length, stopper != null);
        int dice = (int)BattleStats.BattleDuration.TotalSeconds;
        string advice = LocUtil.Localize($"Text_Remedy_{remedy}{dice % WORDINGS + 1}", stopper?.GetTextName());
        return LocUtil.Localize($"Text_Battle_Culprit{dice / WORDINGS % WORDINGS + 1}", Data.GetTextName(), advice);
    }
}
