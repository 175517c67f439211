using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>Builds a unit's overhead bar when the unit is first hurt, keeps it up to date and removes it shortly after death.</summary>
public sealed class UnitUIBehaviour : Behaviour
{
    public Template? m_HealthBarPrefab;

    /// <summary>Metres between the top of the unit and its bar.</summary>
    public float m_OffsetScale = 1;

    public bool m_OffUntilAttacked = true;

    /// <summary>If above 0, the bar is small and shown only this long after a hit; the bars of a wall would otherwise hide it.</summary>
    public float m_ShownSeconds;

    private double m_LastChange;
    private SceneObject? m_UI;
    private HealthBar2? m_HealthBar;
    private SkillBar? m_SkillBar;
    private Unit? m_Unit;
    private float m_DeathTimer = .5f;
    private bool m_Visible = true;
    private float m_Health;
    private float m_Armor;

    public void InitializeMSG(Unit unit)
    {
        m_Unit = unit;
        if (!m_OffUntilAttacked)
            BuildBar();
    }

    public void UpdateHealth()
    {
        if (!m_HealthBar.Exists() || m_Unit == null)
            return;
        m_Health = m_Unit.GetHealth().GetPercentage();
        m_Armor = m_Unit.GetHealth().GetBonusPercent();
        m_HealthBar.SetPercents(m_Health, m_Armor);
        m_HealthBar.Flash();
        m_LastChange = Time.Now;
    }

    public void UpdateHealthBar(bool isEnemy) => m_HealthBar?.UpdateHealthColor(isEnemy);

    public void SetSkillPercentage(float percent)
    {
        BuildBar();
        m_SkillBar?.SetPercent(percent);
        m_SkillBar?.Object.Active = percent >= Core.Util.EPSILON;
    }

    public void SetVisible(bool visible)
    {
        m_Visible = visible;
        m_UI?.Active = visible;
    }

    protected override void EachFrame()
    {
        if (m_Unit == null)
            return;
        HealthBehaviour health = m_Unit.GetHealth();
        if (health.IsDead())
            UpdateDead();
        else
            UpdateAlive(health.GetPercentage(), health.GetBonusPercent());
    }

    protected override void WhenDestroyed() => World.Destroy(m_UI);

    private void UpdateAlive(float health, float armor)
    {
        if (!Core.Util.Approximately(health, 1) || !Core.Util.Approximately(armor, 0))
            BuildBar();
        if (health != m_Health || armor != m_Armor)
            UpdateHealth();
        if (m_ShownSeconds > 0)
            m_UI?.Active = m_Visible && Time.Now < m_LastChange + m_ShownSeconds;
    }

    private void UpdateDead()
    {
        if (!m_HealthBar.Exists())
            return;
        m_HealthBar.SetPercents(0, 0);
        m_DeathTimer -= Time.Step;
        if (m_DeathTimer < 0)
            World.Destroy(m_UI);
    }

    private void BuildBar()
    {
        if (m_UI != null || m_Unit == null || m_HealthBarPrefab == null || WorldUIManager.Get() is not { } layer)
            return;
        m_UI = World.Copy(m_HealthBarPrefab);
        layer.Add(m_UI.Transform);
        m_HealthBar = m_UI.GetBelow<HealthBar2>(inactive: true);
        m_HealthBar?.Setup(m_Unit, new Vector3(0, m_OffsetScale + m_Unit.GetExtents().Y, 0), m_Unit.GetData().m_Level);
        if (m_ShownSeconds > 0)
            m_HealthBar?.Shrink();
        m_SkillBar = m_UI.GetBelow<SkillBar>(inactive: true);
        m_SkillBar?.Object.Active = false;
        m_UI.Active = m_Visible;
    }
}
