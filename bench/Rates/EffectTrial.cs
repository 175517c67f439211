using Ironvale.Game.Core;

namespace Ironvale.Bench.Rates;

/// <summary>Plays every visual effect, and measures how long its particles live in all.</summary>
internal static class EffectTrial
{
    /// <summary>Seconds. Nothing is emitted just when the effect stops, or it would be chance whether that still counts.</summary>
    private const double PLAYING = 3.07, FADING = 6;

    public static void Run(RateTrial trial)
    {
        foreach (string name in Resources.NamesOf<Template>().Where(static name => name.StartsWith("FX_", StringComparison.Ordinal)).ToArray())
        {
            FXInstance effect = FXManager.Spawn(Resources.Find<Template>(name), RateTrial.At(0, 0), Quaternion.Identity, null, autoLifetime: false)!;
            ParticleSystem[] systems = [.. effect.GetTransform().Object.GetAllBelow<ParticleSystem>(inactive: true)];
            int before = 0, emitted = 0;
            double lived = 0;
            void Count()
            {
                int count = systems.Where(static system => system.Exists()).Sum(static system => system.Count);
                emitted += Math.Max(count - before, 0);
                before = count;
                lived += count / (double)trial.Rate;
            }

            trial.Run(PLAYING, Count);
            effect.Stop(kill: false);
            trial.Run(FADING, Count);
            effect.Stop(kill: true);
            if (lived > 0)
                trial.Measures[name] = new Measure(lived, emitted * Measure.FRAME);
        }
    }
}
