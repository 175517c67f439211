namespace Ironvale.Game;

/// <summary>Reveals the hidden enemies around its unit.</summary>
public sealed class DetectorPassive2 : Passive2
{
    /// <summary>Seconds between two scans.</summary>
    public const float REVEAL_DURATION = 0.5f;

    /// <summary>A reveal outlasts the next scan; hidden for even one frame, a unit would shake off everybody who aims at it.</summary>
    private const float REVEAL_OVERLAP = 0.15f;

    public float t_DetectionRange = 5;

    /// <summary>Shows the detector's reach.</summary>
    [Authored] private Template? m_FXAOEPrefab;

    private FXInstance? m_FXAOEObj;
    private float m_Timer;

    public override bool IsPassiveDone() => false;

    protected override void OnBegin()
    {
        m_Timer = 0;
        m_FXAOEObj = FXManager.Spawn(m_FXAOEPrefab, m_Unit.GetRootTransform(), child: true, autoLifetime: false);
        if (m_FXAOEObj != null)
            FXScaleBehaviour.ForceScale(m_FXAOEObj.GetTransform(), t_DetectionRange + m_Unit.GetHitBoxRadius());
    }

    protected override void OnUpdate()
    {
        m_Timer -= Time.Step;
        if (m_Timer >= 0)
            return;
        m_Timer += REVEAL_DURATION;
        if (m_Unit.IsSwitchedOff())
            return;
        IReadOnlyList<StealthManager.IClient> hidden = StealthManager.GetStealthed();
        for (int i = 0; i < hidden.Count; i++)
        {
            Unit unit = hidden[i].GetUnit();
            if (BraskUtil.IsEnemy(m_Unit, unit) && BraskUtil.UnitsInRange(unit, m_Unit, t_DetectionRange))
                hidden[i].Reveal(REVEAL_DURATION + REVEAL_OVERLAP);
        }
    }

    protected override void OnEnd()
    {
        m_FXAOEObj?.Stop(kill: false);
        m_FXAOEObj = null;
    }
}
