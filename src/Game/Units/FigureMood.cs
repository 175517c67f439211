namespace Ironvale.Game;

/// <summary>Shows on the faces of people in a battle that they were just struck, or are nearly beaten.</summary>
internal sealed class FigureMood(Unit unit)
{
    /// <summary>The animator's layer that shows it.</summary>
    public const string LAYER = "Suffering";

    /// <summary>How long a hit hurts, and how long those under steady fire pull themselves together until the next one does.</summary>
    private const float SECONDS = .7f, SECONDS_BETWEEN = 1.3f;

    /// <summary>The health, as a fraction, below which the face stays so.</summary>
    private const float NEARLY_BEATEN = .3f;

    private readonly Animator? m_Animator = unit.GetAnimator();
    private readonly int m_Layer = unit.GetAnimator()?.Layer(LAYER) ?? -1;
    private double m_Struck = double.MinValue;
    private bool m_Suffers;

    public void OnHit(Hit hit)
    {
        if (hit.deltaHealth + hit.deltaArmor < 0 && Time.Now > m_Struck + SECONDS + SECONDS_BETWEEN)
            m_Struck = Time.Now;
    }

    public void Clear()
    {
        if (m_Layer >= 0)
            m_Animator?.SetWeight(m_Layer, 0);
    }

    public void Update()
    {
        HealthBehaviour health = unit.GetHealth();
        bool suffers = Time.Now < m_Struck + SECONDS || health.GetPercentage() + health.GetBonusPercent() < NEARLY_BEATEN;
        if (suffers == m_Suffers || m_Layer < 0)
            return;
        m_Suffers = suffers;
        m_Animator?.SetWeight(m_Layer, suffers ? 1 : 0);
    }
}
