namespace Ironvale.Game;

/// <summary>A barge that has just reached the shore, bow first. It waits for the squad to jump off, then backs away and vanishes.</summary>
public sealed class LandingBarge : FXInterface, IFXUpdate
{
    /// <summary>Metres that it backs away.</summary>
    public const float RETREAT = 10;

    private const float APPROACH = 2;
    private const float ARRIVAL = .25f, LEAVES_AFTER = 1.1f, DEPARTURE = 2.6f, SHRINK = .4f;

    [Authored] private Transform m_Hull = null!;

    private float m_Time = float.MaxValue;

    public override bool KeepAlive() => m_Time < LEAVES_AFTER + DEPARTURE;

    public void OnUpdate()
    {
        m_Time += Time.Step;
        float arrived = Maths.Clamp01(m_Time / ARRIVAL), left = Maths.Clamp01((m_Time - LEAVES_AFTER) / DEPARTURE);
        float swell = .05f * MathF.Sin(m_Time * 3);
        m_Hull.LocalPosition = new Vector3(0, swell, -APPROACH * (1 - arrived) * (1 - arrived) - RETREAT * left * left);
        m_Hull.LocalScale = new Vector3(Maths.Clamp01((LEAVES_AFTER + DEPARTURE - m_Time) / SHRINK));
        m_Hull.Object.Active = KeepAlive();
    }

    protected override void OnPlay(EngineObject? owner)
    {
        m_Time = 0;
        OnUpdate();
    }

    protected override void OnStop(bool kill)
    {
        m_Time = float.MaxValue;
        m_Hull.Object.Active = false;
    }
}
