using System.Numerics;

namespace Ironvale.Tests;

public sealed class GunAimTests : RangeTest
{
    /// <summary>
    /// Degrees by which a gun is off its target for half of the time, and for most of it, also while it is loaded. Shots throw it farther for a moment.
    /// </summary>
    private const float USUAL = 6, MOST = 12;

    [Theory]
    [InlineData("Troop_SkarnTrooper05", 60)]
    [InlineData("Troop_SkarnTrooper05", 240)]
    [InlineData("Troop_Sealer05", 60)]
    [InlineData("Troop_Lineman05", 60)]
    public void Guns_are_drawn_pointing_at_their_target(string card, int frames)
    {
        Unit target = Dummy(Team.Defender, At(0, 3.5f));
        FigureLook.WorksHeadless = true;
        Unit fighter = Spawn(card, Team.Attacker, At(0, 0))[0];
        FigureLook.WorksHeadless = false;
        Step(4);

        Transform gun = fighter.FindJoint("bn_gun01")!;
        SkinnedRenderer model = fighter.Object.GetBelow<SkinnedRenderer>()!;
        var errors = new List<float>();
        for (int i = 0; i < 3 * frames; i++)
        {
            Host.Step(1.0 / frames);
            Vector3 way = target.GetDrawnPosition() - fighter.GetDrawnPosition();
            float drawn = ViewerPose.GetHeading(gun) + model.DrawTurn;
            errors.Add(MathF.Abs(MathF.IEEERemainder(drawn - MathF.Atan2(way.X, way.Z), MathF.Tau)));
        }

        errors.Sort();
        Assert.InRange(float.RadiansToDegrees(errors[errors.Count / 2]), 0, USUAL);
        Assert.InRange(float.RadiansToDegrees(errors[errors.Count * 3 / 4]), 0, MOST);
    }
}
