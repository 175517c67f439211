namespace Ironvale.Game.Core;

/// <summary>Adjusts and measures effects. Copies share their settings with their template, so a changed system gets new ones.</summary>
/// <remarks>Unused: part of the utility library.</remarks>
public static class FXUtil
{
    public static void Scale(SceneObject obj, float factor)
    {
        obj.Transform.LocalScale *= factor;
        foreach (ParticleSystem system in obj.GetAllBelow<ParticleSystem>())
        {
            system.Advance(0, children: true, restart: true);
            ParticleValue size = system.Main.Size;
            DetachMain(system).Size = new ParticleValue(size.Low * factor, size.High * factor) { LowCurve = size.LowCurve, HighCurve = size.HighCurve };
            system.Play();
        }
    }

    public static void SetColor(SceneObject obj, Color color)
    {
        foreach (ParticleMain main in obj.GetAllBelow<ParticleSystem>().Select(DetachMain))
            main.Color = main.OtherColor = color;
        Util.ColorRenderer(obj, color);
    }

    /// <summary>The upper constant, times the highest key of the upper curve if there is one.</summary>
    public static float GetParticleSystemMinMaxCurveDuration(ParticleValue curve) =>
        curve.High * ((curve.HighCurve ?? curve.LowCurve)?.Keys.Select(static key => key.Value).Append(0).Max() ?? 1);

    /// <summary>Seconds until the last particle is gone. With a limit, whatever takes that long or longer is not counted.</summary>
    public static float CalculateParticalSystemLifetime(ParticleSystem system, float limit = -1)
    {
        float life = GetParticleSystemMinMaxCurveDuration(system.Main.Lifetime);
        IEnumerable<float> ends = MathF.Abs(system.Emission.Rate.High) < Util.EPSILON
            ? system.Emission.Bursts.Select(burst => burst.Time + life)
            : [system.Main.Delay + system.Main.Duration + life];
        return ends.Where(end => limit < 0 || end < limit).Append(0).Max();
    }

    private static ParticleMain DetachMain(ParticleSystem system)
    {
        var main = new ParticleMain();
        Fields.CopyPublic(system.Main, main);
        return system.Main = main;
    }
}
