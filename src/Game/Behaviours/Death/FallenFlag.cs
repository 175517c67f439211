namespace Ironvale.Game;

/// <summary>A flag that drops where a hero or a squad has just been beaten, stands there for a moment and slowly falls over.</summary>
public sealed class FallenFlag : FXInterface, IFXUpdate
{
    private const float DROP_SECONDS = .3f, FALL_SECONDS = .8f, SHRINK_SECONDS = .25f;

    /// <summary>Seconds until it drops. Earlier, it would cover the face of whoever leaves it.</summary>
    private const float DELAY = .35f;

    /// <summary>Metres from which it drops.</summary>
    private const float DROP_HEIGHT = 3;

    /// <summary>Metres around it in which others may stand where it would drop.</summary>
    private const float SIGHT = 8;

    /// <summary>Degrees by which it stands crooked, trembles at first and has fallen in the end.</summary>
    private const float CROOKED = -9, TREMOR = 16, FALLEN = -84;

    /// <summary>How fast the trembling goes to and fro, and how fast it dies away, each second.</summary>
    private const float TREMOR_PACE = 26, TREMOR_DECAY = 5;

    [Authored] private Transform m_Flag = null!;
    [Authored] private float m_StandSeconds = 1;

    /// <summary>Factor of the size at which units are drawn.</summary>
    [Authored] private float m_Size = 1;

    private float m_Time;
    private float m_DrawnSize;

    private float End => DROP_SECONDS + m_StandSeconds + FALL_SECONDS + SHRINK_SECONDS;

    public override bool KeepAlive() => m_Flag.Object.Active;

    public void OnUpdate()
    {
        if (!m_Flag.Object.Active)
            return;
        m_Time += Time.Step;
        m_Flag.Object.Active = m_Time < End;
        Place();
    }

    protected override void OnPlay(EngineObject? owner)
    {
        m_Time = -DELAY;
        m_Flag.Object.Active = true;
        m_DrawnSize = m_Size;
        if (owner is Unit unit)
        {
            FigureLook.Dress(m_Flag.Object, unit.Object);
            m_DrawnSize *= unit.GetDrawScale();
            FigureGaps.Look(Transform.Position, SIGHT);
            Transform.Position = FigureGaps.Find(FigureBody.Of(unit), Transform.Position);
        }

        Place();
    }

    protected override void OnStop(bool kill) => m_Flag.Object.Active = false;

    private void Place()
    {
        float stood = MathF.Max(m_Time - DROP_SECONDS, 0), fall = Maths.Clamp01((stood - m_StandSeconds) / FALL_SECONDS);
        float tremor = stood > 0 ? TREMOR * MathF.Exp(-TREMOR_DECAY * stood) * MathF.Cos(TREMOR_PACE * stood) : 0;
        float drop = Maths.Clamp01(m_Time / DROP_SECONDS);
        m_Flag.LocalPosition = new Vector3(0, DROP_HEIGHT * (1 - drop * drop), 0);
        m_Flag.Rotation = Maths.Euler(0, GameView.HEADING + 180, Maths.Lerp(CROOKED, FALLEN, fall * fall * fall) + tremor);
        m_Flag.LocalScale = new Vector3(m_Time < 0 ? 0 : m_DrawnSize * Maths.Clamp01((End - m_Time) / SHRINK_SECONDS));
    }
}
