using StarObjective = Ironvale.Game.BattleStats.StarObjective;

namespace Ironvale.Game;

/// <summary>Counts a defender towards one objective, and awards the stars as objectives are destroyed. A unit may carry several.</summary>
public sealed class ObjectiveBehaviour : Behaviour, IHitReciever
{
    private static readonly Dictionary<VictoryConditions.Objective, Objective> s_Objectives = [];
    private static Action<ObjectiveBehaviour>? s_OnCompleted;

    [Authored] private VictoryConditions.Objective m_Objective;

    private Unit? m_Unit;

    static ObjectiveBehaviour() => Host.OnReset(static () =>
    {
        Reset();
        s_OnCompleted = null;
        Damaged = null;
    });

    /// <summary>Raised for each hit on an objective unit, and for its death.</summary>
    public static event Action<ObjectiveBehaviour>? Damaged;

    /// <summary>The destroyed share of the objective's health; 0 when the map has no such objective.</summary>
    public static float GetProgress(VictoryConditions.Objective objective) =>
        s_Objectives.TryGetValue(objective, out Objective? record) ? Maths.Clamp01(1 - (record.GetRemainingHealth() / record.Total)) : 0;

    /// <summary>The loot taken so far. It follows the storages; a base without any loses it with its producers, as on the server.</summary>
    public static float GetLootProgress(VictoryConditions.Objective storages, VictoryConditions.Objective producers) =>
        GetProgress(GetLootSource(storages, producers));

    /// <summary>The objective whose buildings yield the loot.</summary>
    public static VictoryConditions.Objective GetLootSource(VictoryConditions.Objective storages, VictoryConditions.Objective producers) =>
        s_Objectives.ContainsKey(storages) ? storages : producers;

    public static bool IsComplete(VictoryConditions.Objective objective) =>
        s_Objectives.TryGetValue(objective, out Objective? record) && record.GetRemainingHealth() < Util.EPSILON;

    public static void Reset() => s_Objectives.Clear();

    /// <summary>The action receives the component of every objective unit that dies.</summary>
    public static void AddOnCompleteAction(Action<ObjectiveBehaviour> action) => s_OnCompleted += action;

    public static void RemoveOnCompleteAction(Action<ObjectiveBehaviour> action) => s_OnCompleted -= action;

    public VictoryConditions.Objective GetObjective() => m_Objective;

    public Unit? GetUnit() => m_Unit;

    /// <summary>How much of its objective this unit stands for.</summary>
    public float GetShare() => m_Unit!.GetHealth().GetMaxHealth() / s_Objectives[m_Objective].Total;

    public void InitializeMSG(Unit unit)
    {
        m_Unit = unit;
        if (!s_Objectives.TryGetValue(m_Objective, out Objective? record))
            s_Objectives[m_Objective] = record = new Objective();
        record.Units.Add(unit);
        record.Total += unit.GetHealth().GetMaxHealth();
    }

    /// <summary>The unit's maximum health has grown since it was counted; without this, the first damage would show no progress.</summary>
    public void AddToTotal(float health) => s_Objectives.GetValueOrDefault(m_Objective)?.Total += health;

    /// <summary>Damage counts too: the HUD shows it, and the last building to fall is often the largest.</summary>
    public void OnHit(Hit hit)
    {
        if (m_Objective == VictoryConditions.Objective.Building)
            AwardStars();
        Damaged?.Invoke(this);
    }

    public void DeathMSG()
    {
        s_Objectives.GetValueOrDefault(m_Objective)?.Units.Remove(m_Unit!);
        AwardStars();
        s_OnCompleted?.Invoke(this);
        Damaged?.Invoke(this);
    }

    private static void AwardStars()
    {
        if (IsComplete(VictoryConditions.Objective.HQ))
            BattleStats.SetStarObjectiveComplete(StarObjective.HQDestroyed);

        float destroyed = GetProgress(VictoryConditions.Objective.Building);
        if (destroyed > GlobalTunableDB.Instance.BaseDestructionPercent1)
            BattleStats.SetStarObjectiveComplete(StarObjective.BaseDestruction1);
        if (destroyed > GlobalTunableDB.Instance.BaseDestructionPercent2)
            BattleStats.SetStarObjectiveComplete(StarObjective.BaseDestruction2);
    }

    private sealed class Objective
    {
        /// <summary>The maximum health of every unit that was ever counted.</summary>
        public float Total { get; set; }

        public List<Unit> Units { get; } = [];

        public float GetRemainingHealth()
        {
            float health = 0;
            foreach (Unit unit in Units)
                health += unit.GetHealth().GetCurrentHealth();
            return health;
        }
    }
}
