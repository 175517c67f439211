namespace Ironvale.Game;

/// <summary>A close-combat attack with the damage and range of the unit's card.</summary>
public class MeleeAttackAction2 : BaseAttackAction2
{
    /// <summary>Metres from whoever strikes to where long weapons are drawn, at walls and buildings that reach up to their feet.</summary>
    private const float REACH = 2.5f;

    /// <summary>Runs on the attacker for as long as the attack does.</summary>
    [Authored] private TunablePassiveReference m_PushPassive = new();

    /// <summary>Shows where each blow meets its target; indexed by <see cref="HitWeight"/>.</summary>
    [Authored] private Template?[] m_ContactFX = [];

    private Passive2? m_Pushed;

    public override float EngageDistance => m_Range;

    protected override void OnInitialize()
    {
        base.OnInitialize();
        UseCardValues();
        m_PushPassive.Instantiate(GetTunableHandle());
    }

    protected override void OnBegin()
    {
        base.OnBegin();
        m_Pushed = m_Unit.PushPassive(m_PushPassive.Instance);
    }

    protected override void OnAttack(int eventCount, int totalEvents)
    {
        if (GetLivingTarget() is { } target)
        {
            Template? effect = HitWeights.Choose(m_ContactFX, m_Unit, CalculateDamage(totalEvents));
            HitEffects.Show(effect, GetContact(target), m_Transform.Rotation, target);
        }

        base.OnAttack(eventCount, totalEvents);
    }

    protected override void OnEnd()
    {
        base.OnEnd();
        m_Pushed?.EndPassive();
    }

    /// <summary>Returns the side of the drawn target that the drawn attacker strikes, at the height of the weapon.</summary>
    private Vector3 GetContact(Unit target)
    {
        Vector3 hand = m_Unit.GetDrawnCenter(), middle = target.GetDrawnCenter() with { Y = hand.Y };
        Vector3 side = Maths.MoveTowards(middle, hand, target.GetHitBoxRadius() * target.GetDrawScale());
        return target is BuildingUnit && Vector3.Distance(hand, side) < REACH ? Maths.MoveTowards(hand, middle, REACH) : side;
    }
}
