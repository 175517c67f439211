using System.Numerics;

namespace Ironvale.Tests;

public sealed class FeetTests : RangeTest
{
    private static readonly string[] s_Boots = ["bn_shinL01", "bn_shinR01"];

    [Theory]
    [InlineData("Troop_SkarnTrooper05", 4)]
    [InlineData("Troop_Bosun05", 1.5f)]
    [InlineData("Hero_Plumb05", 4)]
    public void Who_fights_on_one_spot_keeps_both_boots_on_it(string card, float distance)
    {
        Dummy(Team.Defender, At(0, distance));
        FigureLook.WorksHeadless = true;
        Unit fighter = Spawn(card, Team.Attacker, At(0, 0))[0];
        FigureLook.WorksHeadless = false;
        Step(6);

        Transform[] boots = [.. s_Boots.Select(boot => fighter.FindJoint(boot)!)];
        Vector3[] places = [.. boots.Select(GetPlace)];
        int hits = CountHits();
        for (int i = 0; i < 3 * FramesPerSecond; i++)
        {
            Host.Step(1.0 / FramesPerSecond);
            Assert.All(boots.Zip(places), boot => Assert.InRange(Vector3.Distance(GetPlace(boot.First), boot.Second), 0, .16f));
        }

        Assert.True(CountHits() > hits);

        Vector3 GetPlace(Transform boot) => boot.Position - fighter.GetPosition();
        int CountHits() => Hits.Count(hit => hit.Hit.giverID == fighter.GetID());
    }
}
