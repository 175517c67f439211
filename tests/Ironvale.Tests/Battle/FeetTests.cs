/*
 * Samples the height of both soles while a fighter shoots at a dummy for three seconds, and fails
 * if they rise or sink by more than a few centimetres.
 */
using System.Numerics;

namespace Ironvale.Tests;

public sealed class FeetTests : RangeTest
{
    /// <summary>Metres from the knee to the sole.</summary>
    private const float SHIN = .2f;

    private static readonly string[] s_Boots = ["bn_shinL01", "bn_shinR01"];

    [Theory]
    [InlineData("Troop_SkarnTrooper05", 4)]
    [InlineData("Troop_Bosun05", 1.5f)]
    public void Who_fights_on_one_spot_lifts_no_foot(string card, float distance)
    {
        Dummy(Team.Defender, At(0, distance));
        // The flag is static, so it is put back right after the spawn and does not stay on for
        // later tests.
        FigureLook.WorksHeadless = true;
        Unit fighter = Spawn(card, Team.Attacker, At(0, 0))[0];
        FigureLook.WorksHeadless = false;
        Step(8);

        int hits = CountHits();
        var heights = new List<float>();
        for (int i = 0; i < 3 * FramesPerSecond; i++)
        {
            Host.Step(1.0 / FramesPerSecond);
            heights.AddRange(s_Boots.Select(boot => fighter.FindJoint(boot)!.ToWorld(new Vector3(0, -SHIN, 0)).Y));
        }

        // New hits must have landed during the sampling, or a fighter who merely stood idle would
        // pass.
        Assert.True(CountHits() > hits);
        Assert.InRange(heights.Max() - heights.Min(), 0, .055f);

        int CountHits() => Hits.Count(hit => hit.Hit.giverID == fighter.GetID());
    }
}
