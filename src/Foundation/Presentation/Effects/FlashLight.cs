namespace Ironvale.Game;

/// <summary>A short-lived point light of a muzzle, a fire or an explosion. Only the four brightest light the scene.</summary>
public sealed class FlashLight : FXInterface
{
    private const int MAX_SHOWN = 4;

    /// <summary>Explosions are brighter, and dazzle whoever is near. Fires don't, or people would flicker beside them.</summary>
    private const float DAZZLING = 5;

    private static readonly List<FlashLight> s_Lit = [];
    private static readonly Comparison<FlashLight> s_BrightestFirst =
        static (a, b) => b.m_Current.LengthSquared().CompareTo(a.m_Current.LengthSquared());
    private static readonly Vector4[] s_Positions = new Vector4[MAX_SHOWN], s_Colors = new Vector4[MAX_SHOWN];
    private static long s_ShownFrame = -1;

    private double m_StartTime;
    private Vector3 m_Current;

    static FlashLight() => Host.OnReset(static () =>
    {
        s_Lit.Clear();
        s_ShownFrame = -1;
    });

    public override int Order => 200;

    /// <summary>Linear light; (7, 3.4, 1.1) is an explosion.</summary>
    [Authored]
    public Vector3 Color { get; set; } = new(7, 3.4f, 1.1f);

    /// <summary>How fast it fades with the distance.</summary>
    [Authored]
    public float Fade { get; set; } = .35f;

    /// <summary>Seconds until it is out; 0 burns until its effect is stopped.</summary>
    [Authored]
    public float Seconds { get; set; }

    /// <summary>Share of its brightness that flickers.</summary>
    [Authored]
    public float Flicker { get; set; }

    private float Age => (float)(Time.Now - m_StartTime);

    protected override void OnPlay(EngineObject? owner)
    {
        m_StartTime = Time.Now;
        Enabled = true;
    }

    protected override void OnStop(bool kill) => Enabled &= Seconds > 0;

    protected override void WhenEnabled()
    {
        m_StartTime = Time.Now;
        s_Lit.Add(this);
    }

    protected override void WhenDisabled()
    {
        s_Lit.Remove(this);
        if (s_Lit.Count == 0)
            ShowBrightest();
    }

    protected override void AfterFrame()
    {
        if (s_ShownFrame != Time.FrameCount)
            ShowBrightest();
        if (Seconds > 0 && Age >= Seconds)
            Enabled = false;
    }

    private static void ShowBrightest()
    {
        s_ShownFrame = Time.FrameCount;
        foreach (FlashLight light in s_Lit)
            light.m_Current = light.Color * light.GetStrength();
        s_Lit.Sort(s_BrightestFirst);
        int count = Math.Min(s_Lit.Count, MAX_SHOWN);
        for (int i = 0; i < count; i++)
        {
            s_Positions[i] = new Vector4(s_Lit[i].Transform.Position, s_Lit[i].Fade);
            s_Colors[i] = new Vector4(s_Lit[i].m_Current, s_Lit[i].GetDazzle());
        }

        s_Colors.AsSpan(count).Clear();

        Shader.SetGlobal("_FlashPlaces", s_Positions);
        Shader.SetGlobal("_FlashColors", s_Colors);
    }

    private float GetDazzle() => Seconds > 0 && Color.Length() > DAZZLING ? GetStrength() : 0;

    private float GetStrength() =>
        (Seconds > 0 ? Maths.Clamp01(1 - Age / Seconds) : 1) * (1 - Flicker * (.5f + .5f * MathF.Sin(Age * 23 + Id) * MathF.Sin(Age * 37)));
}
