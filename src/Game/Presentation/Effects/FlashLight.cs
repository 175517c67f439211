/*
 * Collects the enabled lights in a static list and hands the strongest to the shaders as global
 * values. After each frame a light works out its own strength, and the one at the end of the list
 * then sorts them all and uploads up to four.
 */
namespace Ironvale.Game;

/// <summary>A short-lived light for muzzle flashes, fires and explosions. Only the four strongest near the view are rendered.</summary>
public sealed class FlashLight : FXInterface
{
    private const int MOST = 4;

    private static readonly List<FlashLight> s_All = [];
    private static readonly Comparison<FlashLight> s_ByStrength = static (a, b) => b.Strength.CompareTo(a.Strength);
    private static readonly Vector4[] s_Places = new Vector4[MOST], s_Colors = new Vector4[MOST];

    private double m_Begun;

    static FlashLight() => Host.OnReset(static () => s_All.Clear());

    public override int Order => 200;

    /// <summary>Linear intensity; (7, 3.4, 1.1) suits an explosion.</summary>
    [Authored]
    public Vector3 Color { get; set; } = new(7, 3.4f, 1.1f);

    /// <summary>Falloff with distance.</summary>
    [Authored]
    public float Fade { get; set; } = .35f;

    /// <summary>Lifetime in seconds; 0 is unlimited.</summary>
    [Authored]
    public float Seconds { get; set; }

    /// <summary>Fraction of the brightness that flickers.</summary>
    [Authored]
    public float Flicker { get; set; }

    private float Strength { get; set; }

    protected override void OnPlay(EngineObject? owner) => m_Begun = Time.Now;

    protected override void WhenEnabled()
    {
        m_Begun = Time.Now;
        s_All.Add(this);
    }

    protected override void WhenDisabled()
    {
        // With the list empty no light is left to upload, so the count must be zeroed here or the
        // shaders would keep the last one.
        s_All.Remove(this);
        if (s_All.Count == 0)
            Shader.SetGlobal("_FlashCount", 0f);
    }

    protected override void AfterFrame()
    {
        float age = (float)(Time.Now - m_Begun);
        // With Seconds = 2, a light aged .5 has strength .75.
        Strength = Seconds > 0 ? Maths.Clamp01(1 - age / Seconds) : 1;
        // The sines keep this factor between 1 - Flicker and 1; Id shifts the phase so that lights
        // differ.
        Strength *= 1 - Flicker * (.5f + .5f * MathF.Sin(age * 23 + Id) * MathF.Sin(age * 37));
        if (s_All[^1] == this)
            Show();
    }

    private static void Show()
    {
        // Strongest first, so the loop can stop at the first light without strength. This also
        // changes which light is last and triggers the next upload.
        s_All.Sort(s_ByStrength);
        int count = 0;
        while (count < Math.Min(s_All.Count, MOST) && s_All[count].Strength > 0)
        {
            FlashLight light = s_All[count];
            s_Places[count] = new Vector4(light.Transform.Position, light.Fade);
            s_Colors[count++] = new Vector4(light.Color * light.Strength, 1);
        }

        Shader.SetGlobal("_FlashPlaces", s_Places);
        Shader.SetGlobal("_FlashColors", s_Colors);
        // Entries from count onwards may hold older lights.
        Shader.SetGlobal("_FlashCount", (float)count);
    }
}
