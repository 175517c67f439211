using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>The attacker's budget for deploying squads. It regenerates, the more slowly the more squads are on the field.</summary>
public sealed partial class ActionPoints : Behaviour
{
    /// <summary>A budget this close to a whole point counts as that point.</summary>
    public const float MIN_AP = 0.01f;

    public const int MAX_SLOTS = 9;

    private const float SLOWEST_REGEN = 0.25f, FASTEST_REGEN = 2;
    private const int CHEAT_AP = 100;

    private static ActionPoints? s_Singleton;

    /// <summary>Replaced by the player level's value.</summary>
    [Authored] private int m_MaxActionPoints = 20;

    /// <summary>Replaced by the player level's value.</summary>
    [Authored] private int m_StartingActionPoints;

    /// <summary>0 switches regeneration off.</summary>
    [Authored] private int m_SecondsPerActionPointRegen;

    /// <summary>Points per second that move from the pending points into the budget.</summary>
    [Authored] private float m_NewAPTransferSpeed = 1;

    [Authored] private TimedActionPoints[] m_TimedActionPoints = [];

    private int m_FlyingPoints;
    private float m_NewPoints;
    private float m_ActionPoints;
    private float m_OverrideSecondsPerAP = -1;

    /// <summary>What damaged buildings are about to pay.</summary>
    public int DuePoints { get; set; }

    public static ActionPoints? Get() => Exists() ? s_Singleton : null;

    public static bool Exists() => s_Singleton.Exists();

    /// <summary>The whole points that cards can spend.</summary>
    public int GetActionPoints() => (int)MathF.Floor(m_ActionPoints + MIN_AP);

    public float GetRawActionPoints() => m_ActionPoints;

    /// <summary>Points that the attacker has earned, or that a spell brings, are still on their way into the budget.</summary>
    public bool ArePointsComing => DuePoints > 0 || m_FlyingPoints > 0 || m_NewPoints > float.Epsilon || m_OverrideSecondsPerAP > float.Epsilon;

    public int GetMaxActionPoints() => m_MaxActionPoints;

    public void DeductActionPoints(int cost)
    {
        m_ActionPoints = MathF.Max(m_ActionPoints - cost, 0);
        m_ChangeFigure?.Add(-cost);
    }

    public void SetAP(int points) => m_ActionPoints = points;

    public void CheatFullAP() => SetAP(CHEAT_AP);

    /// <summary>Regenerates at a multiple of the base rate, however many squads are on the field.</summary>
    public void OverrideAPRegen(float percent) => m_OverrideSecondsPerAP = m_SecondsPerActionPointRegen / percent;

    public void StopAPOverride() => m_OverrideSecondsPerAP = -1;

    public void OnBuildingDestroyed(BuildingUnit building)
    {
        int points = building.GetBuildingData()!.m_APValue;
        if (points != 0)
            GenerateAP(points, building.GetRootTransform());
    }

    /// <summary>One icon has arrived.</summary>
    public void AddAP()
    {
        m_FlyingPoints--;
        m_NewPoints++;
        m_ChangeFigure?.Add(1);
        m_IconBip?.BipEvent();
    }

    protected override void WhenCreated() => s_Singleton = this;

    protected override void WhenDestroyed()
    {
        if (s_Singleton == this)
            s_Singleton = null;
    }

    protected override void WhenStarted()
    {
        if (BraskUtil.GetCurrentPlayerProgression() is { } level)
        {
            m_MaxActionPoints = level.m_MaxAP;
            m_StartingActionPoints = level.m_StartingAP;
            PlaceNotches();
        }

        m_ActionPoints += m_StartingActionPoints;
        InitializeDisplay();
    }

    protected override void EachFrame()
    {
        if (BattleTimer.IsBattleStarted())
        {
            Regenerate();
            GrantTimedPoints();
        }

        TransferNewPoints();
        UpdateDisplay();
    }

    private static float GetRegenFactor()
    {
        int squads = ScreenManager.Get().GetScreen<UnitHUD>(ScreenType.UnitHUD)?.SpawnedUnitCount() ?? 0;
        float freeSlots = 1 - ((float)squads / MAX_SLOTS);
        return Maths.Lerp(SLOWEST_REGEN, FASTEST_REGEN, (freeSlots - 0.5f) * 2);
    }

    private void Regenerate()
    {
        if (BraskDebugOptions.CheatUnlimitedAP.IsSet())
            m_ActionPoints = m_MaxActionPoints;
        else if (m_OverrideSecondsPerAP > float.Epsilon)
            Gain(Time.Step / m_OverrideSecondsPerAP);
        else if (m_SecondsPerActionPointRegen > 0)
            Gain(Time.Step * GetRegenFactor() / m_SecondsPerActionPointRegen);
    }

    private void GrantTimedPoints()
    {
        float remaining = MathF.Max(BattleTimer.Get()!.GetRemainingTime(), 0);
        foreach (TimedActionPoints grant in m_TimedActionPoints)
        {
            if (grant.m_SecondsRemaining <= remaining)
                continue;
            m_NewPoints += grant.m_AP;
            grant.m_SecondsRemaining = -1;
        }
    }

    private void TransferNewPoints()
    {
        if (m_NewPoints <= float.Epsilon)
            return;
        float moved = MathF.Min(m_NewPoints, m_NewAPTransferSpeed * Time.Step);
        m_NewPoints -= moved;
        Gain(moved);
    }

    private void Gain(float points) => m_ActionPoints = MathF.Min(m_ActionPoints + points, m_MaxActionPoints);

    /// <summary>Points granted once, when the battle clock falls below a time.</summary>
    public sealed class TimedActionPoints
    {
        public float m_SecondsRemaining;
        public int m_AP = 1;
    }
}
