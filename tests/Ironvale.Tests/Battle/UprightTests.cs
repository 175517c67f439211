/*
 * Measures the posture of animated figures in a simulated fight: one test bounds how far a
 * shooter's body tilts, the other how far a tripod's foot strays from the height of its unit.
 * FigureLook.WorksHeadless is static, so each test switches it on for the spawn alone. Both let
 * six seconds pass, then sample frame by frame to miss no pose in between.
 */
using System.Numerics;

namespace Ironvale.Tests;

public sealed class UprightTests : RangeTest
{
    [Theory]
    [InlineData("Troop_Stapler05")]
    [InlineData("Troop_SkarnTrooper05")]
    [InlineData("Troop_Surveyor05")]
    [InlineData("Troop_Lineman05")]
    [InlineData("Troop_Sealer05")]
    public void Shooters_never_seem_to_lie_on_the_ground(string card)
    {
        Dummy(Team.Defender, At(0, 3.5f));
        FigureLook.WorksHeadless = true;
        Unit fighter = Spawn(card, Team.Attacker, At(0, 0))[0];
        FigureLook.WorksHeadless = false;
        Step(6);

        Transform body = fighter.FindJoint("bn_body01")!;
        float most = 0;
        for (int i = 0; i < 5 * FramesPerSecond; i++)
        {
            Host.Step(1.0 / FramesPerSecond);
            // The dot product of two unit vectors is the cosine of their angle: upright gives
            // Acos(1) = 0, lying flat about 1.57 radians.
            most = MathF.Max(most, MathF.Acos(Vector3.Dot(body.Up, Vector3.UnitY)));
        }

        // A fighter that never fired would stay upright trivially.
        Assert.Contains(Hits, hit => hit.Hit.giverID == fighter.GetID());
        Assert.InRange(float.RadiansToDegrees(most), 0, 26);
    }

    [Fact]
    public void A_tripod_stands_on_the_ground_while_its_gun_is_aimed()
    {
        Dummy(Team.Defender, At(0, 6));
        FigureLook.WorksHeadless = true;
        Unit surveyor = Spawn("Troop_Surveyor05", Team.Attacker, At(0, 0))[0];
        FigureLook.WorksHeadless = false;
        Step(6);

        SkinnedRenderer model = surveyor.Object.GetBelow<SkinnedRenderer>()!;
        Transform tripod = surveyor.FindJoint("bn_tripod01")!;
        float rest = model.Model!.RestPoses()[model.Joints.ToList().IndexOf(tripod)].Translation.Y;
        for (int i = 0; i < 3 * FramesPerSecond; i++)
        {
            Host.Step(1.0 / FramesPerSecond);
            // The point lies as far below the joint as the joint's rest translation is high.
            Vector3 foot = tripod.ToWorld(new Vector3(0, -rest, 0)) - surveyor.GetPosition();
            Assert.InRange(foot.Y, -.03f, .03f);
        }
    }
}
