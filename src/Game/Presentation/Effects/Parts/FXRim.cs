namespace Ironvale.Game;

/// <summary>
/// Draws the rim of an area of radius 1, equally thin at every size. A spell's opens in the colour of the player's squads, because only the
/// player casts spells, and then takes its own.
/// </summary>
public sealed class FXRim : FXInterface
{
    private const int POINTS = 56;
    private const float WIDTH = .28f, OPENING = .25f, TURNING = .5f, FADING = .35f;

    /// <summary>
    /// Once everybody has seen it, the rim becomes a faint, thinner line, so that several together stay readable: its opacity and share of the
    /// width then, and the seconds between which it fades.
    /// </summary>
    private const float QUIET = .4f, THIN = .6f, LOUD_SECONDS = .9f, QUIET_SECONDS = 1.8f;

    private static readonly Vector3[] s_Circle =
        [.. Enumerable.Range(0, POINTS + 1).Select(static i => Vector3.Transform(Vector3.UnitX, Maths.AngleAxis(i * 360f / POINTS, Vector3.UnitY)))];

    public Color m_Opening = Color.Parse("#62D2FF"), m_Color = Color.White;

    /// <summary>How long it stays; 0 is until the effect is stopped.</summary>
    public float m_Seconds;

    private float m_Age, m_Left;

    private LineRenderer Line => Get<LineRenderer>()!;

    public override ExecutionOrder FXOrder => ExecutionOrder.Last;

    /// <summary>Hidden with its unit, it can't fade, and must not keep the effect busy for ever.</summary>
    public override bool KeepAlive() => m_Left > 0 && Object.ActiveInTree;

    public override void OnInitialize() => Line.Points = s_Circle;

    protected override void OnPlay(EngineObject? owner)
    {
        m_Age = 0;
        m_Left = m_Seconds > 0 ? m_Seconds : float.PositiveInfinity;
        Line.Enabled = true;
        Draw();
    }

    protected override void OnStop(bool kill)
    {
        m_Left = kill ? 0 : MathF.Min(m_Left, FADING);
        Line.Enabled = m_Left > 0;
    }

    protected override void EachFrame()
    {
        m_Age += Time.Step;
        m_Left -= Time.Step;
        if (m_Left > 0)
            Draw();
        else
            Line.Enabled = false;
    }

    private void Draw()
    {
        float open = Maths.Smooth(0, OPENING, m_Age), quiet = Maths.Smooth(LOUD_SECONDS, QUIET_SECONDS, m_Age);
        Transform.LocalScale = new Vector3(float.Lerp(.4f, 1, open));
        Line.Width = Line.EndWidth = WIDTH * float.Lerp(3, 1, open) * float.Lerp(1, THIN, quiet) / Transform.LossyScale.X;
        Color color = Color.Lerp(m_Opening, m_Color, Maths.Smooth(OPENING, TURNING, m_Age));
        float opacity = float.Lerp(1, QUIET, quiet) * Maths.Clamp01(m_Left / FADING);
        Line.Color = Line.EndColor = color with { A = color.A * opacity };
    }
}
