/*
 * Kills a building beside a standing unit and follows the unit frame by frame for half a second,
 * at a low and a high frame rate, to check that its body tilts away while its left foot hardly
 * leaves its height.
 */
using System.Numerics;

namespace Ironvale.Tests;

public sealed class BlastTests : RangeTest
{
    /// <summary>Metres from the knee to the sole.</summary>
    private const float SHIN = .2f;

    [Theory]
    [InlineData(30)]
    [InlineData(240)]
    public void Who_stands_beside_a_bursting_building_leans_away_with_both_feet_on_the_ground(int framesPerSecond)
    {
        FramesPerSecond = framesPerSecond;
        Unit building = Spawn("BDef_Cannon01", Team.Defender, At(0, 0))[0];
        // A static switch that outlives the test, so the finally block turns it off even when an
        // assertion throws.
        FigureLook.WorksHeadless = true;
        try
        {
            Unit witness = Dummy(Team.Defender, At(3, 0));
            Transform body = witness.Object.GetBelow<SkinnedRenderer>()!.Joints.First(static joint => joint.Object.Name == "bn_body01");
            Step(2);
            float before = Lean(), most = 0;
            var heights = new List<float>();
            Strike(building, 1e6f);
            for (int i = 0; i < framesPerSecond / 2; i++)
            {
                Host.Step(1.0 / framesPerSecond);
                most = MathF.Max(most, Lean());
                heights.Add(witness.FindJoint("bn_shinL01")!.ToWorld(new Vector3(0, -SHIN, 0)).Y);
            }

            Assert.True(building.GetHealth().IsDead());
            Assert.InRange(most - before, .35f, .7f);
            Assert.InRange(heights.Max() - heights.Min(), 0, .055f);
            Step(1.5);
            Assert.InRange(Lean() - before, -.15f, .15f);

            // Gives the sine of the tilt away from the building: 0 is upright, .35 about 20
            // degrees and .7 about 44.
            float Lean() => Vector3.Dot(body.Up, Vector3.Normalize(witness.GetDrawnPosition() - building.GetPosition()));
        }
        finally
        {
            FigureLook.WorksHeadless = false;
        }
    }
}
