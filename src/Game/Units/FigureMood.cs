namespace Ironvale.Game;

/// <summary>Shows on the faces of people in a battle that they were just struck, or are nearly beaten. Squads shout as they strike.</summary>
internal sealed class FigureMood(Unit unit)
{
    /// <summary>The animator's layer that shows pain.</summary>
    public const string LAYER = "Suffering";

    private const string SHOUTING = "Shouting";

    /// <summary>How long a shout lasts.</summary>
    private const float SHOUT = .8f;

    /// <summary>How long a hit hurts, and how long those under steady fire pull themselves together until the next one does.</summary>
    private const float SECONDS = .7f, SECONDS_BETWEEN = 1.3f;

    /// <summary>The health, as a fraction, below which the face stays so.</summary>
    private const float NEARLY_BEATEN = .3f;

    private readonly Animator? m_Animator = unit.GetAnimator();
    private readonly int m_Layer = unit.GetAnimator()?.Layer(LAYER) ?? -1;
    private readonly int m_Shouting = unit.GetData() is SoldierData { m_Class: not SoldierClass.Hero } ? unit.GetAnimator()?.Layer(SHOUTING) ?? -1 : -1;
    private double m_Struck = double.MinValue, m_Shouted = double.MinValue;
    private bool m_Suffers, m_Shouts;

    public void OnHit(Hit hit)
    {
        if (hit.deltaHealth + hit.deltaArmor < 0 && Time.Now > m_Struck + SECONDS + SECONDS_BETWEEN)
            m_Struck = Time.Now;
    }

    public void OnStrike() => m_Shouted = Time.Now;

    public void Clear()
    {
        m_Animator?.SetWeight(m_Layer, 0);
        m_Animator?.SetWeight(m_Shouting, 0);
    }

    public void Update()
    {
        bool shouts = Time.Now < m_Shouted + SHOUT;
        if (shouts != m_Shouts)
            m_Animator?.SetWeight(m_Shouting, shouts ? 1 : 0);
        m_Shouts = shouts;
        HealthBehaviour health = unit.GetHealth();
        bool suffers = Time.Now < m_Struck + SECONDS || health.GetPercentage() + health.GetBonusPercent() < NEARLY_BEATEN;
        if (suffers == m_Suffers || m_Layer < 0)
            return;
        m_Suffers = suffers;
        m_Animator?.SetWeight(m_Layer, suffers ? 1 : 0);
    }
}
