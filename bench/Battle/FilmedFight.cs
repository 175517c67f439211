using Ironvale.Bench.Drawing;
using Ironvale.Game.Developer;

namespace Ironvale.Bench.Battle;

/// <summary>A battle that the computer plays and of which pictures are taken. Without a graphics card, most frames are better not drawn.</summary>
internal static class FilmedFight
{
    public const double STEP = 1 / 30.0;

    /// <summary>Begins the fight that the command line asks for.</summary>
    /// <param name="options">The camp, the seed and the quality.</param>
    /// <param name="setup">Everything else.</param>
    public static Fight Begin(Options options, FightOptions setup)
    {
        Fight fight = FightStart.Begin(setup with { Row = options["camp"]!, Seed = options.GetNumber("seed", 1), Auto = true, Sensible = true });
        Display.VerticalSync = false;
        Graphics.Supersampling = options.GetNumber("samples", 1);
        return fight;
    }

    /// <summary>Runs a frame, which shows the world only if it is drawn.</summary>
    public static void Step(bool isDrawn)
    {
        Graphics.ShowsWorld = isDrawn;
        Graphics.IsStill = !isDrawn;
        Host.Step(STEP);
    }
}
