namespace Ironvale.Game;

/// <summary>What a soldier who drops in hangs from. It unfolds with them high above the ground, and the wind takes it as they land.</summary>
public sealed class DropCanopy : FXInterface, IFXUpdate
{
    /// <summary>Seconds. It opens a moment late, as the soldier isn't in a falling pose before.</summary>
    private const float DELAY = .035f, OPENING = .1f, DEPARTURE = .5f;

    /// <summary>Metres that it is blown away, and the degrees by which it tips over then.</summary>
    private const float RISE = 1.6f, DRIFT = 2.2f, TIPPING = 50;

    /// <summary>Degrees to each side, and radians in a second.</summary>
    private const float SWING = 9, PACE = 9;

    [Authored] private Transform m_Cloth = null!;

    private Unit? m_Unit;
    private float m_Time = float.MaxValue;

    public override bool KeepAlive() => m_Time < SquadArrival.DROP_SECONDS + DEPARTURE;

    public void OnUpdate()
    {
        m_Time += Time.Step;
        float open = Maths.Clamp01((m_Time - DELAY) / (OPENING - DELAY)), gone = Maths.Clamp01((m_Time - SquadArrival.DROP_SECONDS) / DEPARTURE);
        float swing = SWING * MathF.Sin(m_Time * PACE + (m_Unit?.GetID() ?? 0));
        m_Cloth.LocalPosition = new Vector3(DRIFT * gone * gone, RISE * gone, 0);
        m_Cloth.LocalRotation = Maths.Euler(0, 0, swing - TIPPING * gone);
        m_Cloth.LocalScale = new Vector3(open * (1 - gone * gone));
        m_Cloth.Object.Active = KeepAlive();
        if (m_Time - Time.Step < OPENING)
            m_Unit?.ShowRemainder(open);
    }

    protected override void OnPlay(EngineObject? owner)
    {
        m_Unit = owner as Unit;
        m_Time = 0;
        OnUpdate();
    }

    protected override void OnStop(bool kill)
    {
        if (m_Time < OPENING)
            m_Unit?.ShowRemainder(1);
        m_Unit = null;
        m_Time = float.MaxValue;
        m_Cloth.Object.Active = false;
    }
}
