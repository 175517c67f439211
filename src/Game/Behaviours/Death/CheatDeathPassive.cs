/*
 * Intercepts damage before it lands and, while cheats remain, may turn a fatal hit into a heal.
 * OnPreHit filters hits, IsFatal measures them against health and armor, and Cheat spends a use.
 * The heal then comes from the unit's CheatDeathAction2 at its animation event, or at once through
 * Restore if that action is missing or refuses.
 */
namespace Ironvale.Game;

/// <summary>Cancels a killing hit a limited number of times and gives the unit health back.</summary>
public sealed class CheatDeathPassive : Passive2, IPreHitReciever
{
    [Authored] private PreHitPriority m_HitPriority = PreHitPriority.CheatDeath;
    [Authored] private float m_HealthRestored;
    [Authored] private float m_Probability;
    [Authored] private int m_PotentialCheats = 1;

    /// <summary>Plays only for a unit without a <see cref="CheatDeathAction2"/>.</summary>
    [Authored] private Template? m_EffectOnCheat;
    [Authored] private TunablePassiveReference[] m_PushPassives = [];

    private Rng m_Rng = null!;
    private int m_CheatsRemaining;

    public PreHitPriority HitPriority => m_HitPriority;

    public void TuneHealthRestored(float health) => m_HealthRestored = health;

    public void TuneCheatProbability(int probability) => m_Probability = probability;

    /// <summary>
    /// Takes effect only at the next OnInitialize or OnRefresh, which copy it into the remaining
    /// count.
    /// </summary>
    public void TunePotentialCheats(int cheats) => m_PotentialCheats = cheats;

    /// <summary>Without this test the spent passive would begin again every other frame and cancel every hit meanwhile.</summary>
    public override bool CanBeginPassive() => m_CheatsRemaining > 0;

    public override bool IsPassiveDone() => m_CheatsRemaining <= 0;

    public void OnPreHit(Hit hit)
    {
        if (hit.info.deltaHP >= 0)
            return;
        // Once the last cheat is spent, every damaging hit that still arrives here is zeroed,
        // fatal or not.
        if (m_CheatsRemaining <= 0)
            hit.info.deltaHP = 0;
        else if (IsFatal(hit.info) && m_Rng.Float(0, 1) <= m_Probability)
            Cheat(hit);
    }

    internal static void Restore(Unit unit, float health, Template? effect)
    {
        FXManager.Spawn(effect, unit.GetPosition(), unit.GetRotation(), parent: null, autoLifetime: true);
        HitManager.ApplyHit(new Hit(unit, unit, new AttackInfo(health, heal: true)));
    }

    protected override void OnInitialize()
    {
        m_PushPassives.InstantiateAll(GetTunableHandle());
        m_Rng = new Rng(Rng.Shared.Int(0, int.MaxValue));
        m_CheatsRemaining = m_PotentialCheats;
    }

    /// <summary>
    /// Refills the count to its full value; unused cheats don't add up.
    /// </summary>
    protected override void OnRefresh() => m_CheatsRemaining = m_PotentialCheats;

    private bool IsFatal(AttackInfo attack)
    {
        HealthBehaviour health = m_Unit.GetHealth();
        float armorFactor = health.HasArmor() && attack.HasAttackProperty(AttackProperties.ArmorPiercing)
            ? GlobalTunableDB.Instance.GetFloat(HealthBehaviour.ARMOR_PIERCING_MULTIPLIER)
            : 1;
        // With 100 health, 50 armor and a piercing factor of 2, a deltaHP of -125 is fatal;
        // without piercing it takes -150.
        return -attack.deltaHP >= health.GetCurrentHealth() + health.GetCurrentArmor() / armorFactor;
    }

    private void Cheat(Hit hit)
    {
        m_CheatsRemaining--;
        hit.info.deltaHP = 0;
        m_PushPassives.PushAll(m_Unit);
        CheatDeathAction2? action = m_Unit.GetAction<CheatDeathAction2>();
        // Must precede the request, since the action heals later with the amount stored here.
        action?.SetHealthRestored(m_HealthRestored);

        // A pilot on board refuses the action.
        if (action?.Request() != true)
            Restore(m_Unit, m_HealthRestored, m_EffectOnCheat);
    }
}
